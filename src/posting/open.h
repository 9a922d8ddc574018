#pragma once

#include <QImage>
#include <QVariantMap>
#include <functional>
#include <memory>

#include "kit/listeners.h"

struct ZREventCellDelegate;

/// Composing posts, and the queue in which they travel to the server.
namespace posting {

/// What the camera or the editor has finished, and the user now writes something for. The picture waits in the
/// upload cache under the number it was saved by, a voice note in the recordings folder under the same; a clip
/// waits as "finalMovie.mov" in `kit::temporaryFolder()`.
struct NewPost {
  QImage okImage;    // square; null: it is a clip
  QImage clipImage;  // a picture of the clip
  QImage saveImage;  // for the photo album, if the user keeps pictures there
  QString effectID = "100";
  bool isHaveRect = false;   // it has a frame
  bool isIncrease = false;   // the camera held an effect picture for it
  QString exifLat, exifLon;  // where a picture of the album was taken; null: unknown
  QVariantMap exifInfo;
  int recordSeconds = 0;       // of the voice note
  int video_length = 0;        // seconds of the clip
  QString selTagString;        // chosen on the camera
  std::function<void()> sent;  // it waits in the queue; until then the original may be all there is
};
void openCompose(const NewPost&);

// What was composed for a picture stays until that is sent or not wanted, also if the program ends
void openUnsent(const QString& picture);  // its file, say; what was composed for another one goes
bool hasUnsent();
QString unsentVoice();  // the name of the recording that goes with it, if there is one
void dropUnsent();      // the picture isn't wanted any more

// The upload queue, for posts on their way

struct Uploads {  // that the server hasn't accepted yet, or just now
  enum State { None, Waiting, Uploading, Posted, Failed };
  State state = None;
  QImage picture;  // of the post that this is true of; null: there is none at hand
};
Uploads uploads();
kit::Listeners<>& uploadsChanged();
void openUploadQueue();
void addQueueData(const QVariantMap& entry);  // a finished post; it waits there for its turn

/// The user's tags: those offered for new posts, or those of the square. They are changed on the server, and in
/// the lists kept here; `closed` reads them again.
enum class Tags { Own, Square };
void openTagManager(Tags, std::function<void()> closed);

/// Passes a post on to the user's own followers, and to outside services if they like.
struct Forward {
  QString placeId, picture, text, shortLink;
  std::weak_ptr<ZREventCellDelegate> screen;  // hears of the post's new counts
};
void openForward(const Forward&);

// Whether friends on linked services hear of what the user does
void openLikesSharing();
void openCommonSharing();

/// People and pictures around a position, given as decimal texts; null: around the user.
void openNearMap(const QString& latitude = {}, const QString& longitude = {});

}  // namespace posting
