#pragma once

#include <QString>

namespace protocol {

/// The cookie that the server gives this login; asked for when there is none yet. Null: it gives none.
QString getSessionCookie();

QString encodedCookieValue(const QString&);  // percent-escaped where a URL needs it
QString decodedCookieValue(const QString&);  // and "+" is a space

}  // namespace protocol
