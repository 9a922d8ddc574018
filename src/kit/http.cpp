#include "kit/http.h"

#include "kit/part.h"
#include "kit/tasks.h"

namespace kit::http {

QByteArray Reply::header(const char* name) const {
  for (const auto& [key, value] : headers)
    if (key.compare(name, Qt::CaseInsensitive) == 0) return value;
  return {};
}

QByteArray encodeForm(const QList<std::pair<QByteArray, QByteArray>>& fields) {
  QByteArray form;
  for (const auto& [name, value] : fields) {
    if (!form.isEmpty()) form += '&';
    form += name.toPercentEncoding() + '=' + value.toPercentEncoding();
  }
  return form;
}

Reply send(const Request& request) {
  static const auto* const client = static_cast<const Client*>(part("kit-net", "httpClient"));
  if (!client) return {.failure = Reply::Failure::NoConnection, .reason = "a part of the program is missing"};
  const Waiting waiting;
  Request asked = request;
  if (!asked.form.isEmpty()) asked.body = encodeForm(asked.form);
  return client->send(asked, [&] {
    return (asked.cancelled && *asked.cancelled) || (asked.changes ? isTooLate() : isQuitting());
  });
}

}  // namespace kit::http
