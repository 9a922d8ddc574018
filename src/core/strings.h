#pragma once

#include <QList>
#include <QRegularExpression>
#include <QString>
#include <QStringList>
#include <optional>

namespace core {

/// How long a text counts against an input limit: a Latin letter is half a unit, a Chinese character one,
/// an emoji one and a half, rounded up to whole units.
int getStringNumber(const QString& text);

/// The form in which an account password is stored and sent to log in. Nothing: it can't be made.
std::optional<QString> encipherPassword(const QString& plain);

/// Operation 0 enciphers to Base64, 1 deciphers. A failure answers a status text such as "PARAM ERROR":
/// whoever stores the result uses `encipherPassword`.
QString TripleDES(const QString& text, unsigned encryptOrDecrypt, const QString& key);

QString MD5Hash(const QString& text);                      // 32 upper-case hexadecimal digits
QString encodeToPercentEscapeString(const QString& text);  // all but letters, digits and "-._~"
QString stringWithPercentEscape(const QString& text);      // leaves "%" alone
QString URLDecodedString(const QString& text);             // null: no UTF-8
QString UnicodeToGB2312(const QString& text);              // "\u4f60" and the like become characters

struct TextRange {
  qsizetype start = 0, length = 0;
};

/// The whole match and its first `count` groups, up to one that took no part; nothing: no match.
/// With a count of -1 the answer is the text itself.
std::optional<QStringList> substringsMatchingRegularExpression(const QString& text, const QString& pattern,
                                                               int count,
                                                               QRegularExpression::PatternOptions options = {},
                                                               QList<TextRange>* ranges = nullptr,
                                                               QString* error = nullptr);
bool grep(const QString& text, const QString& pattern, QRegularExpression::PatternOptions options = {});

}  // namespace core
