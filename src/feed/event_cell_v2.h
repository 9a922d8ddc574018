#pragma once

#include "kit/forward.h"
#include "kit/tasks.h"
#include "records/place_data_object.h"
#include "screens/zr_view.h"

namespace feed {
class PostPhoto;
class VoiceNoteView;
}  // namespace feed

/// One post: photograph or film, what can be done with it, caption, tags, voice note and the latest comments. In
/// lists it is as high as the record says, and its header is the list's.
class EventCellV2 : public ZRView, public EventCellPlayBtnDelegate {
 public:
  using ZRView::ZRView;
  ~EventCellV2() override;

  /// On a page of its own: with the header, a large photograph whatever the user's choice, and as high as it
  /// needs.
  bool isimagedetail = false;

  void loadView(const std::shared_ptr<PlaceDataObject>&);                 // once
  void loadNearby(const QJsonArray& pictures, const QJsonArray& people);  // below it, once
  const std::shared_ptr<PlaceDataObject>& celldata() const { return celldata_; }

  void updateBtnGood();  // the record is liked now, or no longer
  void changePlayBtnState(int state) override;
  void updatePlayAudioCount() override;

 private:
  // From top to bottom: each begins at a height and answers where it ends.
  double addHeader();
  double addPhoto(double y);
  double addActions(double y);
  double addCounts(double y);
  double addCaption(double y);
  double addTags(double y);
  double addVoiceNote(double y);
  double addComments(double y);
  double addServiceComments(double y, const QString& count, const char* service, const char* title);
  std::shared_ptr<kit::Button> addAction(double x, double y, const char* picture, std::function<void()>);

  void endAt(double y);

  void doClickBtnGood();
  void doClickImage();  // twice
  void openPhoto();     // once

  std::shared_ptr<PlaceDataObject> celldata_;
  std::shared_ptr<feed::PostPhoto> imageBig_;
  std::shared_ptr<feed::VoiceNoteView> voiceNote_;
  std::shared_ptr<kit::View> card_;
  std::shared_ptr<kit::View> words_;  // all between photograph and voice note, drawn as one
  std::shared_ptr<kit::Label> playCount_;
  std::shared_ptr<kit::Button> good_, goodCount_, commentCount_;
  kit::Delayed opening_;  // a second tap may follow, and likes the post instead
};
