#include "core/strings.h"

#include <QUrl>

#include "kit/crypto.h"
#include "resources/embedded.h"

namespace core {

int getStringNumber(const QString& text) {
  qsizetype halves = text.size();
  for (const char32_t c : text.toUcs4()) halves += c > 0xff;
  return int((halves + 1) / 2);
}

namespace {

/// Servers and stored accounts rely on this one key.
const QString& passwordKey() {
  static const QString key = resources::embedded::rows("settings.json")["passwordKey"].toString();
  return key;
}

std::optional<QByteArray> tripleDes(const QByteArray& text, unsigned operation, const QString& key) {
  const QByteArray bytes = key.toUtf8().left(24);
  const QByteArray result =
      operation == 0 ? kit::tripleDesEncrypt(text, bytes) : kit::tripleDesDecrypt(text, bytes);
  return result.isNull() ? std::nullopt : std::optional(result);
}

QString percentEscaped(const QString& text, auto isPlain) {
  QString escaped;
  for (const char byte : text.toUtf8())
    escaped += isPlain(byte) ? QString(QLatin1Char(byte)) : QString::asprintf("%%%02X", uchar(byte));
  return escaped;
}

}  // namespace

std::optional<QString> encipherPassword(const QString& plain) {
  const auto cipher = tripleDes(plain.toUtf8(), 0, passwordKey());
  return cipher ? std::optional(QString::fromLatin1(cipher->toBase64())) : std::nullopt;
}

QString TripleDES(const QString& text, unsigned operation, const QString& key) {
  if (operation > 1 || key.toUtf8().size() < 24) return "PARAM ERROR";
  if (operation == 0)
    return QString::fromLatin1(tripleDes(text.toUtf8(), 0, key).value_or(QByteArray()).toBase64());
  const QByteArray cipher = QByteArray::fromBase64(text.toUtf8());
  if (cipher.size() % 8 != 0) return "ALIGNMENT";
  const auto plain = tripleDes(cipher, 1, key);
  if (!plain) return "DECODE ERROR";
  return plain->isValidUtf8() ? QString::fromUtf8(*plain) : QString();
}

QString MD5Hash(const QString& text) {
  return kit::md5(text.toUtf8().constData()).toUpper();  // up to a zero, as names on disk were always made
}

QString encodeToPercentEscapeString(const QString& text) {
  return QString::fromLatin1(QUrl::toPercentEncoding(text));
}

QString stringWithPercentEscape(const QString& text) {
  return percentEscaped(text,
                        [](char c) { return c > ' ' && c < 0x7f && !strchr("=,!$&'()*+;@?\"<>#:/[]\\^`{|}", c); });
}

QString URLDecodedString(const QString& text) {
  const QByteArray bytes = QByteArray::fromPercentEncoding(text.toUtf8());
  return bytes.isValidUtf8() ? QString::fromUtf8(bytes) : QString();
}

QString UnicodeToGB2312(const QString& text) {
  QString plain;
  for (qsizetype i = 0; i < text.size(); ++i) {
    bool isCode = false;
    const ushort code = QStringView(text).mid(i).startsWith(u"\\u") ? text.mid(i + 2, 4).toUShort(&isCode, 16) : 0;
    plain += isCode ? QChar(code) : text[i];
    if (isCode) i += 5;
  }
  return plain;
}

std::optional<QStringList> substringsMatchingRegularExpression(const QString& text, const QString& pattern,
                                                               int count,
                                                               QRegularExpression::PatternOptions options,
                                                               QList<TextRange>* ranges, QString* error) {
  const QRegularExpression expression(pattern, options);
  const auto match = expression.match(text);
  if (error) *error = expression.isValid() ? QString() : expression.errorString();
  if (!match.hasMatch()) return std::nullopt;
  if (count < 0) return QStringList{text};

  QStringList found;
  if (ranges) ranges->clear();
  for (int group = 0; group <= count && match.capturedStart(group) >= 0; ++group) {
    found.append(match.captured(group));
    if (ranges) ranges->append({match.capturedStart(group), match.capturedLength(group)});
  }
  return found;
}

bool grep(const QString& text, const QString& pattern, QRegularExpression::PatternOptions options) {
  return substringsMatchingRegularExpression(text, pattern, -1, options).has_value();
}

}  // namespace core
