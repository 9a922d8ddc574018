#pragma once

#include "protocol/command.h"

namespace protocol {

/// The cookie that the server gives this login; asked for when there is none yet. Null: it gives none.
QString getSessionCookie();

inline QString encodedCookieValue(const QString& text) { return percentEscaped(text); }
QString decodedCookieValue(const QString&);  // and "+" is a space

}  // namespace protocol
