#include "feed/likes.h"

#include <QHash>

#include "core/account.h"
#include "core/cached_lists.h"
#include "core/preference_manager.h"
#include "feed/event_cell_v2.h"
#include "kit/text_table.h"
#include "protocol/once.h"
#include "protocol/posts.h"
#include "records/news.h"
#include "screens/open.h"
#include "screens/questions.h"

namespace feed {
namespace {

using Post = std::shared_ptr<PlaceDataObject>;

void show(const Post& post, bool likes) {
  if ((post->_is_good == "true") == likes) return;
  const int count = std::max(0, post->_good_count.toInt() + (likes ? 1 : -1));
  post->_is_good = likes ? "true" : "false";
  post->_good_count = QString::number(count);
  if (const auto cell = std::dynamic_pointer_cast<EventCellV2>(post->parent.lock())) cell->updateBtnGood();
  tellNews(*post, {.id = post->_placeId, .isLiked = likes, .likes = count});
}

/// The same command likes and unlikes, so no two may be on their way for one post, whichever of its records was
/// tapped. By the post's id: whether the user likes it by now.
QHash<QString, bool>& underWay() {
  static account::OfUser<QHash<QString, bool>> posts;
  return posts.value;
}

/// Without an answer the post itself tells whether the server has it: sent again, it would be taken back.
Reply change(const QString& id, bool likes) {
  return protocol::once([&] { return ZRJsonCenter::vl_eventDetailAddGoodWithPlaceID(id); },
                        [&] {
                          const Reply post = ZRJsonCenter::vl_eventV2DetailWithEventID(id, "1", "0");
                          const QJsonObject detail = reply::object(post.data(), "placedetail");
                          const bool isChanged =
                              reply::has(detail, "is_good") && reply::flag(detail, "is_good") == likes;
                          return isChanged ? post : Reply{post.arrived, {}};
                        });
}

void send(const Post& post, bool likes) {
  underWay()[post->_placeId] = likes;
  account::work([id = post->_placeId, likes] { return change(id, likes); },
                [post, likes](const Reply& reply) {
                  const bool likesNow = underWay().take(post->_placeId);
                  if (reply.ok() && likesNow != likes) return send(post, likesNow);
                  if (reply.ok() || likesNow != likes) return;
                  show(post, !likes);
                  screens::tellFailure(reply, "TKN_GOOD_FAIL");
                });
}

// Whether friends hear of it: "1" and "0" are answers that the server doesn't know yet.

constexpr auto answerKey = "GOOD_SET";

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
  const auto sent = underWay().find(post->_placeId);
  if (sent == underWay().end()) return send(post, likes);
  *sent = likes;
}

void firstClikeGood(const Post& post) {
  const QString answer = preferences().getStringWithKey(answerKey);
  if (answer == "1" || answer == "0") return sendAnswer(post);
  if (!answer.isNull() || lists::linkedServices().isEmpty()) return;
  const auto take = [post](const char* answer) {
    return [post, answer] {
      preferences().setStringWithKey(answer, answerKey);
      sendAnswer(post);
    };
  };
  screens::ask(kit::localized("TKN_GOOD_SET_MESSAGE"), take("1"),
               {.yes = "TKN_OK_GOOD", .no = "TKN_NO_GOOD_BTN", .refused = take("0")});
}

}  // namespace feed
