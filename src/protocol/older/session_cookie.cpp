#include "protocol/older/session_cookie.h"

#include <QUrl>
#include <mutex>

#include "core/account.h"
#include "protocol/json_request.h"

namespace protocol {

QString getSessionCookie() {
  static std::mutex lock;
  static QString cookie;
  static int login = -1;
  const std::lock_guard hold(lock);
  if (!account::isCurrent(login)) cookie = QString();
  if (cookie.isNull()) {
    login = account::generation();
    cookie = ZRJSONRequest().getSessionCookie();
  }
  return cookie;
}

QString decodedCookieValue(const QString& text) {
  return QUrl::fromPercentEncoding(text.toUtf8()).replace('+', ' ');
}

}  // namespace protocol
