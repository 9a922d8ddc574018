#include "messages/outbox.h"

#include <chrono>
#include <map>

#include "core/account.h"
#include "core/session_info.h"
#include "kit/http.h"
#include "kit/tasks.h"
#include "kit/text_table.h"
#include "messages/message_news.h"
#include "messages/said_since.h"
#include "messages/zr_db_manager.h"
#include "protocol/exchange.h"
#include "protocol/json_request.h"
#include "protocol/messages.h"
#include "voice/voice.h"

namespace {

constexpr auto recordingName = "recordAudio.aac";  // as the server knows it
constexpr bool unasked = true;                     // the message itself says when it isn't sent
constexpr double patience = 15;                    // seconds after which nothing is tried once more
constexpr double longestWay = 5;  // seconds in which a message may still arrive after its connection broke

struct Waiting {
  UnsentMessage message;
  bool isKept = false;  // in the database
};

/// Of the signed-in user, by number. The first one is on its way, or will be next.
std::map<qint64, Waiting>& queue() {
  static account::OfUser<std::map<qint64, Waiting>> messages;
  return messages.value;
}
/// Those that have failed without an answer, and to whom they go.
std::map<qint64, QString>& unanswered() {
  static account::OfUser<std::map<qint64, QString>> messages;
  return messages.value;
}
int sendingFor = -1;  // the login; -1: nothing is on its way

qint64 nextNumber() {
  static qint64 last = 0;
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return last = std::max(last + 1, qint64(std::chrono::duration_cast<std::chrono::microseconds>(now).count()));
}

/// One message on its way, on a worker.
struct Delivery {
  QString user;
  int login;
  UnsentMessage message;
  QString envelope;
  std::shared_ptr<ZRDBManager> database;
  double began = kit::now();

  enum class End { Sent, NotSent, Unknown };
  struct Result {
    End end;
    QJsonObject message;
    QString reason;
  };

  Result run();
  bool mayTryAgain() const;
  bool begin();
  Result post() const;
  std::optional<bool> isSaid(const QJsonValue& there) const;  // nothing: it can't be told now
  Result look() const;
  Result lookFrom(double broken) const;
};

/// A little later, as long as there is patience.
bool Delivery::mayTryAgain() const {
  return account::isCurrent(login) && kit::now() - began < patience && kit::pause(0.5);
}

/// From here on an answer may be lost. What is newer than the newest message now, and the user's, may be this one.
bool Delivery::begin() {
  PMUserDB talk = database->getPeopleById(message.receiverId);
  if (talk.uid.isEmpty()) {
    Reply page;
    do page = ZRJsonCenter::vl_v2message_conversation("20", "0", message.receiverId, unasked);
    while (!page.arrived && mayTryAgain());
    message.isRefused = page.arrived && !page.ok();
    if (!page.ok() || !account::isCurrent(login)) return false;
    talk = PMUserDB::ofPage(page.data(), message.receiverId, message.receiverName);
    if (database->insertPage(talk) == ZRDBManager::Page::NotKept) return false;
  }
  message.after = QString::number(talk.content.isEmpty() ? 0 : messages::place(talk.content.last()));
  return database->keepUnsent(message);
}

Delivery::Result Delivery::post() const {
  ZRJSONRequest::Recording recording;
  if (message.audioLength > 0) {
    recording = {recordingName, ZRRecordUtil::readRecordFile(message.fileName)};
    if (recording.data.isEmpty()) return {End::NotSent, {}, {}};
  }
  const Reply reply = ZRJSONRequest().invokeServiceSound("222", recording, envelope);
  if (reply.ok() && reply::text(reply.data(), "is_success") == "success")
    return {End::Sent, reply::object(reply.data(), "message"), {}};
  const bool isAnswer = !reply::text(reply.json, "rsp").isNull();
  return {isAnswer ? End::NotSent : End::Unknown, {}, reply.message()};
}

/// Two that are equally long may come from two devices of the user: the sound tells them apart.
std::optional<bool> Delivery::isSaid(const QJsonValue& there) const {
  const bool isLike = reply::text(there, "sender_id") == user &&
                      !message.others.contains(reply::text(there, "id")) &&
                      reply::text(there, "content", "") == message.content &&
                      reply::integer(there, "audio_length") == message.audioLength;
  if (!isLike || message.audioLength == 0) return isLike;
  const kit::http::Reply sound = kit::http::send({.url = reply::text(there, "audio_path")});
  if (sound.failure != kit::http::Reply::Failure::None) return {};
  return sound.body == ZRRecordUtil::readRecordFile(message.fileName);
}

/// Whether it has arrived although no answer said so.
Delivery::Result Delivery::look() const {
  const auto said = messages::saidSince(message.receiverId, message.after.toLongLong());
  if (!said) return {End::Unknown, {}, {}};
  for (const QJsonValue each : *said) {
    const auto isIt = isSaid(each);
    if (!isIt) return {End::Unknown, {}, {}};
    if (*isIt) return {End::Sent, each.toObject(), {}};
  }
  return {End::NotSent, {}, {}};
}

/// The same, until nothing can come any more of a try whose connection broke at that time.
Delivery::Result Delivery::lookFrom(double broken) const {
  Result result = look();
  while (result.end == End::NotSent && kit::now() - broken < longestWay) {
    if (!account::isCurrent(login) || !kit::pause(0.5)) return {End::Unknown, {}, {}};
    result = look();
  }
  return result;
}

Delivery::Result Delivery::run() {
  double broken = began;  // as late as it can be, if another run of the program sent it
  bool mayBeThere = !message.after.isNull();
  if (!mayBeThere && !begin()) return {message.isRefused ? End::NotSent : End::Unknown, {}, {}};
  do {
    Result result = mayBeThere ? lookFrom(broken) : Result{End::NotSent, {}, {}};
    if (result.end == End::NotSent) {
      result = post();
      broken = kit::now();
    }
    if (result.end == End::Sent &&
        !database->insertMessageWithPeopleId(message.receiverId, result.message, message.number))
      result.end = End::Unknown;
    message.isRefused = result.end == End::NotSent;
    if (message.isRefused) message.after = QString();  // it is known not to be there
    if (result.end != End::Unknown) return result;
    mayBeThere = true;
  } while (mayTryAgain());
  return {End::Unknown, {}, {}};
}

QString envelopeOf(const UnsentMessage& message) {
  const QJsonObject data{{"receiver_id", message.receiverId},
                         {"content", message.content},
                         {"response_id", "222"},
                         {"audio_length", QString::number(message.audioLength)},
                         {"fileName", message.audioLength > 0 ? recordingName : ""}};
  return protocol::jsonText(
      protocol::envelope(protocol::Order::SidHeadersData, "v2_message_sendconversation", protocol::Data(data)));
}

void sendNext();

void ended(const UnsentMessage& message, const Delivery::Result& result) {
  if (result.end == Delivery::End::Unknown) unanswered()[message.number] = message.receiverId;
  sendingFor = -1;
  queue().erase(message.number);
  MessageNews news{.personId = message.receiverId, .number = message.number};
  if (result.end == Delivery::End::Sent) {
    news.messages = {result.message};
    if (!message.fileName.isEmpty()) ZRRecordUtil::deleteRecordFile(message.fileName);
  } else {
    news.failure = result.reason.isEmpty() ? kit::localized("TKN_SENDMESSAGE_FAIL") : result.reason;
  }
  sendNext();
  messageNews().tell(news);
}

void sendNext() {
  const int login = account::generation();
  if (sendingFor == login || queue().empty() || !queue().begin()->second.isKept) return;
  sendingFor = login;
  const UnsentMessage message = queue().begin()->second.message;
  const QString user = session().userID();
  const auto deliver = [user, login, message, envelope = envelopeOf(message)] {
    Delivery delivery{user, login, message, envelope, ZRDBManager::of(user)};
    const Delivery::Result result = delivery.run();
    delivery.message.hasFailed = true;
    if (result.end != Delivery::End::Sent && account::isCurrent(login))
      delivery.database->keepUnsent(delivery.message);
    return result;
  };
  account::work(deliver, [message](const Delivery::Result& result) { ended(message, result); });
}

}  // namespace

UnsentMessage Outbox::send(UnsentMessage message) {
  goOn();
  message.number = nextNumber();
  if (message.audioLength > 0) {
    const QString copy = QString("message-%1.aac").arg(message.number);
    ZRRecordUtil::writeRecordFileWithString(message.fileName, copy);
    message.fileName = copy;
  }
  queue()[message.number] = {message};
  account::work([user = session().userID(), message] { ZRDBManager::of(user)->keepUnsent(message); },
                [number = message.number] {
                  if (const auto found = queue().find(number); found != queue().end()) found->second.isKept = true;
                  sendNext();
                });
  return message;
}

/// What the database says of it counts: an earlier try may have arrived.
static void take(std::function<bool(const UnsentMessage&)> isMeant, std::function<void()> noneThere = {}) {
  const auto find = [user = session().userID(), isMeant] {
    std::vector<UnsentMessage> found = ZRDBManager::of(user)->getUnsent();
    std::erase_if(found, [&](const UnsentMessage& each) { return !isMeant(each); });
    for (UnsentMessage& each : found) {
      each.hasFailed = each.isRefused = false;
      ZRDBManager::of(user)->forgetFailure(each.number);
    }
    return found;
  };
  account::work(find, [noneThere](const std::vector<UnsentMessage>& found) {
    if (found.empty() && noneThere) noneThere();
    for (const UnsentMessage& message : found) queue().try_emplace(message.number, Waiting{message, true});
    sendNext();
  });
}

void Outbox::sendAgain(const QString& receiverId, qint64 number) {
  unanswered().erase(number);
  take([number](const UnsentMessage& message) { return message.number == number; },
       [=] {  // the disk was full, say
         messageNews().tell(
             {.personId = receiverId, .number = number, .failure = kit::localized("TKN_SENDMESSAGE_FAIL")});
       });
}

void Outbox::tryAgain() {
  const auto again = std::exchange(unanswered(), {});
  if (again.empty()) return;
  for (const auto& [number, receiver] : again)
    messageNews().tell({.personId = receiver, .number = number, .isTriedAgain = true});
  take([again](const UnsentMessage& message) { return again.contains(message.number); });
}

void Outbox::drop(qint64 number) {
  unanswered().erase(number);
  account::work([user = session().userID(), number] { return ZRDBManager::of(user)->dropUnsent(number); },
                [](const QString& recording) {
                  if (!recording.isEmpty()) ZRRecordUtil::deleteRecordFile(recording);
                });
}

void Outbox::forget(const QString& receiverId) {
  std::erase_if(queue(), [&](const auto& each) { return each.second.message.receiverId == receiverId; });
  std::erase_if(unanswered(), [&](const auto& each) { return each.second == receiverId; });
}

void Outbox::goOn() {
  static int login = -1;
  if (std::exchange(login, account::generation()) == account::generation()) return;
  take([before = nextNumber()](const UnsentMessage& message) {
    return message.number < before && !message.isRefused;
  });
}
