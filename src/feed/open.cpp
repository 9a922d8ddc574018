#include "feed/open.h"

#include "kit/label.h"
#include "kit/screen.h"
#include "records/place_data_object.h"
#include "richtext/emoji_label.h"
#include "screens/g_image_view.h"
#include "shell/base_view_controller.h"

namespace feed {

std::shared_ptr<kit::View> makePostView(std::shared_ptr<PlaceDataObject> post) {
  auto view = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, post->rowHeight()));
  view->setBackground(kit::look::card);
  auto picture = view->add<GImageView>(QRectF(10, 10, 300, 250));
  picture->setFit(kit::ImageView::Fit::Fill);
  picture->loadImage(post->pictureUrl(), kit::Picture::named("default_fill.png"));
  double y = 270;
  if (!post->desLab.isNull()) y = view->add<GEmojiLabel>(QPointF(19, y), post->desLab)->frame().bottom();
  for (const auto& comment : post->commentLabs)
    y = view->add<GEmojiLabel>(QPointF(60, y), comment)->frame().bottom();
  return view;
}

std::shared_ptr<kit::View> makePostHeader(std::shared_ptr<PlaceDataObject> post) {
  auto view = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 44));
  view->setBackground(kit::look::card);
  view->add<kit::Label>(QRectF(19, 0, 280, 44), post->_userData.display_name, kit::font(14, true));
  return view;
}

void stopVideo() {}

std::shared_ptr<kit::Screen> makeHome() { return std::make_shared<BaseViewController>(); }
QString eventid() { return {}; }
void showNewEventIcon() {}
void freshNewEvent() {}
void go2FollowedView() {}
void go2TopicWithClickUrl(const QString&) {}
void deleteOldUpload() {}
void showGotoQueue(const QVariantMap&) {}
void removeUploadCellVesion() {}

}  // namespace feed
