#pragma once

#include <QString>

namespace standin {

/// What is stored in a password's place: salted and slow to guess.
QString sealed(const QString& password);
bool opens(const QString& password, const QString& secret);

/// Hexadecimal digits that nobody can guess, for session ids and tokens.
QString randomText(int bytes);

/// Clients send passwords as Base64 of Triple-DES (ECB). Null: not one of theirs.
QString deciphered(const QString& sent, const QString& key);

}  // namespace standin
