#include "core/log.h"

#include <QDebug>
#include <QRegularExpression>
#include <algorithm>

namespace core {
namespace {

#define SECRET R"((?:\w*(?:password|pwd|token)|sid|session_?id|device_identity|authcode|captcha))"

QRegularExpression pattern(const char* text) {
  return QRegularExpression(text, QRegularExpression::CaseInsensitiveOption);
}

/// Where a text in quotes ends. Inside another text its quotes are escaped, and what it holds once more.
qsizetype endOfText(const QString& text, qsizetype from, qsizetype escapes) {
  for (qsizetype quote = text.indexOf('"', from); quote >= 0; quote = text.indexOf('"', quote + 1)) {
    qsizetype before = 0;
    while (quote - before > from && text[quote - before - 1] == u'\\') ++before;
    if (before < escapes || before % (2 * escapes + 2) == escapes) return quote - qMin(before, escapes);
  }
  return text.size();
}

}  // namespace

void log(const QString& line) { qInfo().noquote() << redacted(line); }

QString redacted(const QString& text) {
  static const QRegularExpression member = pattern(R"re((\\*)"()re" SECRET R"re()\1"\s*:\s*(\1")?)re");
  static const QRegularExpression bare = pattern(R"re(\G(?:\[[^\]]*|[^\s,}\]"\\]+))re");
  static const QRegularExpression assigned = pattern(R"re(\b()re" SECRET R"re(|GID)=[^&\s"\\,;)]+)re");

  QString safe;
  qsizetype done = 0;
  for (auto found = member.match(text); found.hasMatch(); found = member.match(text, done)) {
    const qsizetype value = found.capturedEnd();
    const QString quote = found.captured(1) + '"';
    const bool quoted = found.hasCaptured(3);
    safe += text.mid(done, value - done) + (quoted ? "***" : quote + "***" + quote);
    done =
        quoted ? endOfText(text, value, quote.size() - 1) : std::max(value, bare.match(text, value).capturedEnd());
  }
  safe += text.mid(done);
  return safe.replace(assigned, R"(\1=***)");
}

}  // namespace core
