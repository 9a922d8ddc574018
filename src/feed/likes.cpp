#include "feed/likes.h"

#include <set>

#include "core/account.h"
#include "core/preference_manager.h"
#include "core/utilities.h"
#include "feed/event_cell_v2.h"
#include "kit/text_table.h"
#include "protocol/posts.h"
#include "screens/custom_alert_view.h"
#include "shell/cached_lists.h"

namespace feed {
namespace {

using Post = std::shared_ptr<PlaceDataObject>;

void show(const Post& post, bool likes) {
  if ((post->_is_good == "true") == likes) return;
  const int count = std::max(0, post->_good_count.toInt() + (likes ? 1 : -1));
  post->_is_good = likes ? "true" : "false";
  post->_good_count = QString::number(count);
  if (const auto cell = std::dynamic_pointer_cast<EventCellV2>(post->parent.lock())) cell->updateBtnGood();
  if (const auto listener = post->controlDelete.lock())
    listener->uploadEventViewData(post->_placeId, likes, count);
}

std::set<Post>& underWay() {
  static std::set<Post> posts;
  return posts;
}

/// The same command likes and unlikes, so no two may be on their way for one post.
void send(const Post& post) {
  underWay().insert(post);
  kit::work([id = post->_placeId] { return ZRJsonCenter::vl_eventDetailAddGoodWithPlaceID(id); },
            [post, sent = post->_is_good, since = account::generation()](const Reply& reply) {
              underWay().erase(post);
              if (!account::isCurrent(since)) return;
              const bool hasChanged = post->_is_good != sent;
              if (reply.ok() && hasChanged) return send(post);
              if (reply.ok() || hasChanged) return;
              show(post, sent != "true");
              const QString why = reply.message();
              ZRUtilities::showToast(why.isEmpty() ? kit::localized("TKN_GOOD_FAIL") : why);
            });
}

// Whether friends hear of it: "1" and "0" are answers that the server doesn't know yet.

constexpr auto answerKey = "GOOD_SET";

bool hasLinkedService() {
  for (const QVariant& service : shell::lists::read(shell::lists::services).toList())
    if (service.toMap()["is_connected"].toInt() != 0) return true;
  return false;
}

void sendAnswer(const Post& post) {
  const QString answer = preferences().getStringWithKey(answerKey);
  account::work([id = post->_placeId, answer] { return ZRJsonCenter::vl_setGood_Place_Id(id, answer); },
                [](const Reply& reply) {
                  if (reply.ok()) preferences().setStringWithKey("SUCCESS", answerKey);
                });
}

}  // namespace

void like(const Post& post, bool likes) {
  show(post, likes);
  if (!underWay().contains(post)) send(post);
}

void firstClikeGood(const Post& post) {
  const QString answer = preferences().getStringWithKey(answerKey);
  if (answer == "1" || answer == "0") return sendAnswer(post);
  if (!answer.isNull() || !hasLinkedService()) return;
  auto question = std::make_shared<CustomAlertView>(
      QString(), kit::localized("TKN_GOOD_SET_MESSAGE"),
      QStringList{kit::localized("TKN_NO_GOOD_BTN"), kit::localized("TKN_OK_GOOD")});
  question->on_click = [post](int button) {
    preferences().setStringWithKey(button == 1 ? "1" : "0", answerKey);
    sendAnswer(post);
  };
  question->show();
}

}  // namespace feed
