#include "protocol/exchange.h"

#include <QElapsedTimer>
#include <QJsonDocument>

#include "core/account.h"
#include "core/log.h"
#include "protocol/properties.h"

namespace protocol {
namespace {

/// Commands that only ask. Nobody misses them when the program quits; all others have something to bring.
bool onlyAsks(const QString& command) {
  static const QStringList questions =
      QString(
          "adv_list badge_detail badge_list canwhitereg location_locdesc message_havenewmsg "
          "people_allquickwrite people_calendar people_category people_connectsns people_getnearlist "
          "place_customizedsquare place_customizedsquaredetail place_detail place_getfilter place_hot "
          "place_square place_uploadstatus relation_getrelationfollowee search_advusersearch search_effect "
          "search_getcity search_getcountry search_getprovince search_lookup search_nearbyplace "
          "search_nearbyuser search_nearpoi search_place search_searchuser security_authlogin "
          "security_getsetting security_login security_ssologin security_terms security_thirdlogin "
          "support_help v2_adv_advlist v2_adv_getflashadv v2_effect_getinfo v2_event_list "
          "v2_event_topicphotos v2_location_city v2_message_contactlist v2_message_conversation "
          "v2_message_newconversation v2_message_newmsg v2_message_remindlist v2_place_commentlist "
          "v2_place_customizedsquaredetail v2_place_detail v2_place_getgoods v2_place_getnewfilter "
          "v2_place_nearbyinfo v2_place_thirdcommentslist v2_relation_followlist "
          "v2_relation_getcommunityfriends v2_user_calendarlist v2_user_getfans v2_user_getfollows "
          "v2_user_getsquaretag v2_user_getsyspreviewbg v2_user_getuser v2_user_home v2_user_nearbyuser "
          "v2_user_photoinsingleday v2_user_photos v2_user_recommend web_searchmy")
          .split(' ');
  return questions.contains(command);
}

kit::http::Reply send(const QString& command, kit::http::Request request) {
  using Failure = kit::http::Reply::Failure;
  if (account::isPast()) return {.failure = Failure::Cancelled, .reason = "asked by the user before"};
  request.changes = !onlyAsks(command);
  return kit::http::send(request);
}

}  // namespace

Exchange exchange(const QString& command, const kit::http::Request& request) {
  QElapsedTimer clock;
  clock.start();
  Exchange result{send(command, request), {}};
  const QByteArray& body = result.http.body;
  const QJsonDocument answer = QJsonDocument::fromJson(processResponse(body));
  if (!result.failed() && answer.isObject()) result.answer = {true, answer.object()};

  const QString outcome = result.failed() ? result.http.reason
                          : result.answer.arrived
                              ? "rsp " + QString::number(reply::integer(result.answer.json, "rsp"))
                              : "no answer to read";
  core::log(QString("%1: %2, %3 bytes, %4 ms").arg(command, outcome).arg(body.size()).arg(clock.elapsed()));
  return result;
}

QByteArray processResponse(const QByteArray& answer) {
  const qsizetype start = answer.indexOf('{');
  if (start < 0) return answer;
  return start == answer.size() - 1 ? QByteArray() : answer.mid(start);
}

QByteArray jsonText(const QJsonObject& object) { return QJsonDocument(object).toJson(QJsonDocument::Compact); }

kit::http::Request post(const QByteArray& json) {
  return {
      .url = Properties::getJsonServerUrl(), .headers = {{"Connection", "keep-alive"}}, .form = {{"json", json}}};
}

}  // namespace protocol
