#include "photo/older/event_cell.h"

#include "feed/open.h"
#include "kit/button.h"
#include "kit/text_table.h"
#include "photo/older/event_data_object.h"
#include "photo/older/older_words.h"
#include "profile/open.h"
#include "records/place_data_object.h"
#include "screens/open.h"

void EventCell::loadView(const std::shared_ptr<EventDataObject>& record) {
  constexpr double high = 36;
  record->parent = weak_from_this();
  double y = 0;
  const bool isForward = record->operation == "ADDED_FORWARD";
  if (isForward || record->operation == "ADDED_COMMENT_PLACE") {
    const QString did = kit::localized(isForward ? "TKN_RESEND_" : "TKN_COMMENT_");
    auto deed = add<kit::Button>(QRectF(19, 0, kit::screenWidth - 38, high), [id = record->user_id] {
      screens::silence();
      profile::openHomePage(id);
    });
    deed->setTitle(
        QString("%1 %2 %3%4").arg(record->user_name, did, record->tar_user_name, kit::localized("TKN_S_PHOTO")));
    deed->setFont(kit::font(12));
    deed->setAlignment(Qt::AlignLeft | Qt::AlignVCenter);
    deed->setTitleColor(kit::look::secondText);
    y = high;
  }
  auto post = std::make_shared<PlaceDataObject>(photo::inNewWords(*record));
  post->cell_parent = record->cell_parent;
  const auto shown = feed::makePostPage(post);
  shown->setFrame(shown->bounds().translated(0, y));
  addSubview(shown);
  setFrame({frame().topLeft(), QSizeF(kit::screenWidth, shown->frame().bottom())});
  record->setOldHeight(int(height()));
}
