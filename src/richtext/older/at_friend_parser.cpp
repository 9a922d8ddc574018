#include "richtext/older/at_friend_parser.h"

#include <QUrl>

#include "kit/geometry.h"
#include "richtext/older/softbank.h"

namespace {

/// Where the name after an "@" ends. A character right behind the "@" never ends it.
qsizetype nameEnd(const QString& text, qsizetype start) {
  const QString terminators = " ,.!?@。，+";
  qsizetype end = text.size();
  for (QChar terminator : terminators) {
    const qsizetype first = text.indexOf(terminator, start);
    if (first > start) end = std::min(end, first);
  }
  return end;
}

}  // namespace

AtFriendParser::Styled AtFriendParser::attrStringFromMarkup(const QString& caption) {
  const bool hasEmoji = richtext::hasUniCode6(caption) || richtext::hasSoftBank(caption);
  Styled styled{caption, kit::font(14), kit::rgb(0x555555), kit::rgb(0x12A8DD), hasEmoji ? 2.0 : 4.0, {}};
  for (qsizetype at = caption.indexOf('@'); at >= 0; at = caption.indexOf('@', at + 1)) {
    const qsizetype end = nameEnd(caption, at + 1);
    const QByteArray name = QUrl::toPercentEncoding(caption.mid(at + 1, end - at - 1), "@:/?#&=+$,;!*'()");
    styled.links << Link{"user://" + name, {at, end - at}};
  }
  return styled;
}
