#include "core/account.h"
#include "kit/text_table.h"
#include "protocol/json_center.h"
#include "records/news.h"
#include "records/post_delegates.h"
#include "shell/open.h"

namespace shell {
namespace {

struct Kind {
  const char *command, *success, *failure;
};

Kind kindOf(Send cmd) {
  switch (cmd) {
    case Send::Forward:
      return {"v2_event_addforward", "TKN_FORWARD", "TKN_FORWARD_FAIL"};
    case Send::PrivateMessage:
      return {"message_write", "TKN_PRIVATE", "TKN_PRIVATE_FAIL"};
    case Send::Answer:
      return {"place_replycomment", "TKN_ADDCOMMENT_SUCCESS", "TKN_ADDCOMMENT_FAIL"};
    case Send::Comment:
      return {"place_addcomment", "TKN_SEND_COMMENT", "TKN_SEND_COMMENTFAIL"};
    case Send::Reply:
      return {"place_replycomment", "TKN_REPLY", "TKN_REPLY_FAIL"};
    case Send::MicroblogReply:
      return {"v2_place_replysinacomment", "TKN_REPLY", "TKN_REPLY_FAIL"};
  }
  return {};
}

/// Forwards answer with the post's counts in one place, comments in another, and the rest with none.
void tellCounts(const Job& job, const QJsonValue& data) {
  const bool isForward = job.cmd == Send::Forward;
  if (!isForward && job.cmd != Send::Comment && job.cmd != Send::Reply) return;
  const QJsonObject counts = isForward ? data.toObject() : reply::object(data, "comments");
  const QJsonValue comments = isForward ? reply::object(data, "Comments")["list"] : counts["commentarray"];
  if (!comments.isArray()) return;
  const auto count = [&](const char* key) {
    return reply::has(counts, key) ? std::optional(reply::integer(counts, key)) : std::nullopt;
  };
  const PostNews news{.id = job.placeid,
                      .likes = count("good_count"),
                      .comments = count("comment_count"),
                      .forwards = count("forward_count"),
                      .latest = comments.toArray()};
  postNews().tell(news);
  if (const auto obj = job.obj.lock())
    obj->updateComments(news.id, *news.latest, news.comments.value_or(-1), news.forwards.value_or(-1),
                        news.likes.value_or(-1));
}

void sendEnd(const Job& job, const Reply& reply) {
  const Kind kind = kindOf(job.cmd);
  if (job.ended) job.ended(reply.ok());
  if (reply.ok()) {
    asynchronousOperationStatusBar(Strip::Success, kit::localized(kind.success));
    return tellCounts(job, reply.data());
  }
  const QString why = job.cmd == Send::PrivateMessage ? reply.message() : QString();
  asynchronousOperationStatusBar(Strip::Failure, why.isEmpty() ? kit::localized(kind.failure) : why);
}

}  // namespace

void sendReqSyn(const Job& job) {
  account::work([job] { return ZRJsonCenter::getJsonRequest(kindOf(job.cmd).command, job.data); },
                [job](const Reply& reply) { sendEnd(job, reply); });
}

}  // namespace shell
