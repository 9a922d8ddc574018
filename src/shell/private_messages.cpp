#include "shell/private_messages.h"

#include "core/account.h"
#include "core/session_info.h"
#include "core/strings.h"
#include "kit/files.h"
#include "kit/screen.h"
#include "kit/text_table.h"
#include "messages/open.h"
#include "protocol/exchange.h"
#include "protocol/json_request.h"
#include "protocol/messages.h"
#include "screens/open.h"

namespace {

/// What is remembered of a user between two runs: their own record as the server words it, where the last poll
/// ended ("sinceid"), and how many messages were unread then ("privatemsg").
QString summaryFile(const QString& userId) {
  return kit::cachesFolder() + '/' + core::encodeToPercentEscapeString(userId) + "mysummarypathname.plist";
}

std::shared_ptr<ConversationScreen> conversationOnScreen() {
  kit::Navigation* stack = screens::navController();
  return stack ? std::dynamic_pointer_cast<ConversationScreen>(stack->top()) : nullptr;
}

bool isSent(const Reply& reply) { return reply.ok() && reply::text(reply.data(), "is_success") == "success"; }

}  // namespace

// Polling

void PrivateMessages::startLoopGetPM() {
  next_.cancel();
  pmsinceid_ = QString();
  const auto remember = [user = session().userID()] {
    const QString since = kit::readPropertyList(summaryFile(user)).toMap()["sinceid"].toString();
    return std::pair(since.isEmpty() ? "0" : since, messages::countUnread(user));
  };
  account::work(remember, [weak = weak_from_this()](const std::pair<QString, int>& last) {
    const auto held = weak.lock();
    if (!held) return;
    held->pmsinceid_ = last.first;
    held->on_count(last.second);
    held->sendLoopReq();
  });
}

void PrivateMessages::setLoopTime(int seconds) {
  loopSeconds_ = seconds;
  if (next_.isWaiting()) wait();
}

void PrivateMessages::wait() {
  next_.cancel();
  next_ = kit::after(loopSeconds_, [weak = weak_from_this()] {
    if (const auto held = weak.lock()) held->sendLoopReq();
  });
}

void PrivateMessages::sendLoopReq() {
  const int login = account::generation();
  const QString user = session().userID();
  if (pollingFor_ == login || pmsinceid_.isNull() || user.isNull()) return;
  pollingFor_ = login;
  next_.cancel();
  account::work([user, since = pmsinceid_, login] { return poll(user, since, login); },
                [weak = weak_from_this()](const std::optional<News>& news) {
                  const auto held = weak.lock();
                  if (!held) return;
                  held->pollingFor_ = -1;
                  if (news) held->apply(*news);
                  held->wait();
                });
}

/// On a worker. What has arrived is in the database before the next poll is told to leave it out.
std::optional<PrivateMessages::News> PrivateMessages::poll(const QString& userId, const QString& sinceId,
                                                           int login) {
  const Reply reply = ZRJsonCenter::vl_getMessageConversationNew(sinceId);
  const QString next = reply::text(reply.data(), "since_id");
  if (!reply.ok() || !reply::has(reply.data(), "since_id") || next == sinceId) return {};
  if (!account::isCurrent(login)) return {};  // it may have been asked in the next user's name

  if (!messages::keepNews(userId, reply::list(reply.data(), "list"))) return {};
  const News news{next.isNull() ? sinceId : next, messages::countUnread(userId), reply.json};

  QVariantMap summary = reply::object(reply.data(), "my_summary").toVariantMap();
  summary["sinceid"] = news.sinceId;
  if (news.unread > 0) summary["privatemsg"] = QString::number(news.unread);
  kit::writePropertyList(summaryFile(userId), summary);
  return news;
}

void PrivateMessages::apply(const News& news) {
  pmsinceid_ = news.sinceId;
  on_count(news.unread);
  if (const auto conversation = conversationOnScreen()) return conversation->updatePMDetailPage(news.reply);
  on_news();
}

// Sending

void PrivateMessages::sendPM(const Message& message) {
  const QJsonObject data{{"receiver_id", message.receiverId},
                         {"content", message.content},
                         {"response_id", "222"},
                         {"audio_length", QString::number(message.audioLength)},
                         {"fileName", message.fileName}};
  const auto envelope =
      protocol::envelope(protocol::Order::SidHeadersData, "v2_message_sendconversation", protocol::Data(data));
  // Read here and now: the next recording takes the place of this one.
  const auto recording = ZRJSONRequest::Recording::read(message.fileName);

  const auto send = [=, user = session().userID()] {
    const Reply reply = ZRJSONRequest().invokeServiceSound("222", recording, protocol::jsonText(envelope));
    if (isSent(reply))
      messages::keepSent(user, {message.receiverId, message.receiverName}, reply::object(reply.data(), "message"));
    return reply;
  };
  account::work(send, [isVoice = message.audioLength > 0](const Reply& reply) {
    const auto conversation = conversationOnScreen();
    if (!conversation) return;
    if (!isSent(reply))
      conversation->showMessage(reply.message().isEmpty() ? kit::localized("TKN_SENDMESSAGE_FAIL")
                                                          : reply.message());
    else if (isVoice)
      conversation->addAudioMsgToList(reply::object(reply.data(), "message"));
  });
}
