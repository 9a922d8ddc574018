#pragma once

#include <QByteArray>
#include <QString>

namespace kit {

/// Three-key Triple-DES, ECB, PKCS#7 padding. The key has 24 bytes; null: wrong key, or no such text.
QByteArray tripleDesEncrypt(const QByteArray& plain, const QByteArray& key);
QByteArray tripleDesDecrypt(const QByteArray& cipher, const QByteArray& key);
QString md5(const QByteArray&);  // 32 lower-case hexadecimal digits
QString uuid();                  // "8-4-4-4-12", upper case, without braces

}  // namespace kit
