#pragma once

#include "core/image_download.h"

/// Pictures by their address, from memory, disk or the net. Each address is fetched once, however many ask;
/// ordinary pictures two at a time, small ones and packages without waiting. Decoding, files and the net stay
/// off the main thread. Ask on the main thread; answers come there.
///
/// A view asks so, and keeps what it gets for as long as it wants the picture:
///
///   picture_ = ImageNetManager::want({.url = url, .kind = ImageDownloadItem::Small, .shown = frame().size()},
///                                    [this](const kit::Picture& picture) { face_->setPicture(picture); });
class ImageNetManager {
 public:
  static ImageNetManager& sharedImageNetManager();

  struct Wanted {
    QString url;
    ImageDownloadItem::Kind kind = ImageDownloadItem::Ordinary;
    QSizeF shown;  // in points; empty: decoded as large as it is
    std::function<void(double fraction)> progress = {};
    std::function<void()> failed = {};
  };
  /// Dropping the handle ends the interest. `show` is called before this returns when the picture is at hand.
  [[nodiscard]] static std::shared_ptr<void> want(const Wanted&, std::function<void(const kit::Picture&)> show);

  // The same for delegates. A picture at hand is answered at once and no call follows; else null.
  using Delegate = std::shared_ptr<ImageDownloadDelegate>;
  kit::Picture reqImage(const QString& url, const Delegate&, bool needProcess = false, QSizeF shown = {});
  kit::Picture reqImageEvDetail(const QString& url, const Delegate&, bool needProcess = false, QSizeF shown = {});
  kit::Picture reqImageAll(const QString& url, const Delegate&, bool needProcess = false, QSizeF shown = {});
  void reqFilterImage(const QString& url, const Delegate&);
  bool reqZfile(const QString& url, const Delegate&,
                const BlurMarketData& = {});                        // true: stored, or on its way already
  bool checkZfileUrlAll(const QString& url, const Delegate&);       // false: on its way, and joined
  void checkImageAndDown(const QString& url, bool isWebp = false);  // fetched ahead of need
  void removeDelegate(const ImageDownloadDelegate*);
  void cleanDownBuffer();                    // ends all ordinary downloads without a word
  static bool checkURL(const QString& url);  // whether it was noted before; notes it
  static void cleanUrlArray();

  // What is kept on disk; any thread, reading on workers
  QString imgFilename(const QString& url = {}) const;  // without an address: the folder
  QString imgFilenameAll(const QString& url = {}) const;
  bool checkFileExit(const QString& url) const;
  bool checkFileExitAll(const QString& url) const;
  kit::Picture getImageFromCache(const QString& url);
  kit::Picture getImageFromCacheAll(const QString& url);
  bool saveImageData(const QByteArray&, const QString& url);
  bool saveImage(const kit::Picture&, const QString& url);
  bool checkClearBig() const;  // grown large enough to be emptied
  bool checkClearAll() const;
  void clearImageNetCacheDirectory();  // at once for everybody, then file by file on a worker
  void clearImageNetCacheDirectoryAll();
  void clearImageNetCacheFileName();  // file by file, while everybody goes on using the folder
  void changeBigCache();              // to the other folder, leaving the old one as it is
  void changeAllCache();

 private:
  ImageNetManager();
  struct Parts;
  std::unique_ptr<Parts> parts_;
};

/// Where packages and filter pictures go. The filter catalogue sets it at start; calls come on workers.
struct PackageStore {
  using Url = const QString&;
  std::function<bool(Url)> isStored = [](Url) { return false; };                   // main thread
  std::function<bool(Url, const QByteArray&, const BlurMarketData&)> keepPackage;  // and unpack it
  std::function<void(Url, const QByteArray&)> keepPicture;
  std::function<void(Url, const QString& version)> reportPackage;  // tells the server
};
void setPackageStore(PackageStore);
