#pragma once

#include <QByteArray>
#include <QString>
#include <mutex>

#include "kit/picture.h"

/// Pictures that the client makes itself: the editor's working pictures, kept under the names it gives, and what
/// waits to be uploaded, kept under a number. Any thread; writing and reading belong on workers.
class ImageFileManager {
 public:
  static ImageFileManager& sharedImageFileManager();

  // Working pictures
  QString makeTmpImagePathWithFileName(const QString& name) const;
  void writeToDocumentDirWithName(const QString& name, const kit::Picture&);
  kit::Picture getImageFromDocDirByName(const QString& name) const;  // null: not there
  bool isFileExist(const QString& name) const;
  void clearBGImage();
  void clearProcessedImageBuffer();

  // What waits to be uploaded. A number is never 0, nor one whose picture, clip or voice note is still there.
  QString imageDataFilePath() const;
  QString recordingPath(
      const QString& name) const;  // in the folder of recordings; a post's has its picture's name
  /// Keeps a picture under the next number and answers it; null: it couldn't be kept, and nothing may be posted.
  QString keepForUpload(const kit::Picture&);
  int saveImageToUploadCache(const kit::Picture&);  // 1: kept, under the number that is then the current one
  QString getCurrentUploadImageIndex() const;       // the number taken last; null: none yet
  QString getNextVideoPath();                       // takes the next number for a clip
  kit::Picture getNamedImageFromImageDirectory(const QString& name) const;
  QByteArray getImageAsDataFromImageDirectory(const QString& name) const;  // null: not there
  QByteArray getVideoAsDataFromImageDirectory(const QString& name) const;
  bool deleteImageFromImageDirectoryByName(const QString& name);  // and the clip and voice note of that name
  void clearImageDirectory();  // of what was never posted; not what may still be composed

  // Pictures of a caller's own, numbered or under a name, apart from the uploads' numbers
  int addImageToImageDirectory(const kit::Picture&);  // its number; 0: not kept
  kit::Picture getImageFromImageDirectory(int number) const;
  bool deleteImageFromImageDirectory(int number);
  int getCountOfStoredImages() const;
  bool deleteVideoFromVideoDirectory(int number);
  QString imageCacheFolderPath() const;
  void clearImageCacheDirectory();
  QString addImageToImageCacheDir(const kit::Picture&);  // its path; null: not kept
  bool saveImageToImageCacheDir(const kit::Picture&, const QString& path);

  static kit::Picture scaleAndRotateImage(const kit::Picture&);  // at most 600 points on its longer side

 private:
  int takeNumber();
  std::mutex numbers_;
};
