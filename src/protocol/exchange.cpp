#include "protocol/exchange.h"

#include <QElapsedTimer>
#include <QJsonDocument>

#include "core/log.h"
#include "protocol/properties.h"

namespace protocol {

Exchange exchange(const QString& command, const kit::http::Request& request) {
  QElapsedTimer clock;
  clock.start();
  Exchange result{kit::http::send(request), {}};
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
