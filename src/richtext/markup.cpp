#include "richtext/markup.h"

#include <array>
#include <atomic>

namespace richtext {
namespace {

// In the order of their codes, "0001" to "0076"; there is no "0045".
constexpr std::array names = {
    u"哈哈", u"傻笑", u"鼓掌", u"晕",     u"泪",     u"抓狂", u"微笑", u"怒",     u"汗",     u"衰",   u"闭嘴",
    u"哦耶", u"口水", u"大叔", u"无语",   u"猥琐",   u"惊讶", u"脸红", u"左抠鼻", u"右抠鼻", u"嫌弃", u"伤心",
    u"生病", u"可怜", u"憨笑", u"疑惑",   u"鬼脸",   u"思考", u"好色", u"鼻血",   u"撒花",   u"如花", u"沉默",
    u"开心", u"奸笑", u"好吃", u"一颗牙", u"喵",     u"大哭", u"吐",   u"生气",   u"亲亲",   u"热",   u"自恋",
    u"口罩", u"悲伤", u"拜拜", u"充血",   u"巴掌",   u"财迷", u"睡觉", u"怒骂",   u"偷看",   u"呆",   u"尴尬",
    u"嘘",   u"卖萌", u"黑线", u"委屈",   u"打酱油", u"蛋糕", u"炸弹", u"玫瑰",   u"赞",     u"YEAH", u"OK",
    u"蜡烛", u"汪汪", u"宅",   u"汉纸",   u"妹纸",   u"祈祷", u"神兽", u"咖啡",   u"躺枪"};

// What the last text cut on any thread asked for; only the tests of single pieces look at them.
std::atomic_bool topicsOn = true;

bool isLineEnd(QChar c) {
  return (c >= u'\n' && c <= u'\r') || c == u'\x85' || c == QChar::LineSeparator || c == QChar::ParagraphSeparator;
}

bool isAsciiName(QChar c) {
  return (c >= u'a' && c <= u'z') || (c >= u'A' && c <= u'Z') || (c >= u'0' && c <= u'9') || c == u'_' ||
         c == u'-';
}

bool endsName(QChar c) {
  if (isAsciiName(c)) return false;
  const bool script = (c >= u'\x0800' && c <= u'\x9fa5') || (c >= u'\xac00' && c <= u'\xd7a3');
  return !script || c == u'。' || c.isSpace();
}

bool endsLink(QChar c) { return c > u'\xff' || c == u',' || c == u'(' || c == u')' || c.isSpace(); }

bool endsTopic(QChar c) { return c.isSpace() || QStringView(u"@#;；＂“”‘’[],，'\"。").contains(c); }

template <class Ends>
qsizetype find(QStringView text, qsizetype from, Ends ends) {
  while (from < text.size() && !ends(text[from])) ++from;
  return from;
}

bool isEmoji(QStringView piece) {
  return piece.size() > 2 && piece.size() <= 6 && piece.front() == u'[' && piece.back() == u']' &&
         Markup::allEmojis().contains(piece.mid(1, piece.size() - 2).toString());
}

bool isMention(QStringView piece) {
  return piece.size() > 1 && piece.front() == u'@' && find(piece, 1, endsName) == piece.size();
}

bool startsLink(QStringView text) { return text.startsWith(u"http://", Qt::CaseInsensitive); }

bool isLink(QStringView piece) {
  const qsizetype dot = piece.indexOf(u'.');
  return piece.size() >= 10 && startsLink(piece) && dot > 7 && dot < piece.size() - 2;
}

bool isTopic(QStringView piece) {
  if (piece.size() < 2 || piece.front() != u'#') return false;
  const qsizetype end = piece.size() - (piece.back() == u'#' ? 1 : 0);
  return find(piece, 1, endsTopic) >= end;
}

/// A token that starts at a place of the text: its end, and where the text after it goes on. No token: end is 0.
struct Found {
  qsizetype end = 0, next = 0;
};

Found emojiAt(QStringView text, qsizetype at) {
  if (text[at] != u'[') return {};
  const qsizetype close = text.mid(0, std::min(text.size(), at + 6)).indexOf(u']', at);
  return close > 0 && isEmoji(text.mid(at, close + 1 - at)) ? Found{close + 1, close + 1} : Found{};
}

Found mentionAt(QStringView text, qsizetype at) {
  if (text[at] != u'@') return {};
  const qsizetype end = find(text, at + 1, endsName);
  return end > at + 1 ? Found{end, end} : Found{};
}

Found linkAt(QStringView text, qsizetype at) {
  if (!startsLink(text.mid(at, 7))) return {};
  const qsizetype end = find(text, at, endsLink);
  if (!isLink(text.mid(at, end - at))) return {};
  return {end, end < text.size() && text[end] == u' ' ? end + 1 : end};  // the space that ends it goes with it
}

Found topicAt(QStringView text, qsizetype at) {
  if (text[at] != u'#') return {};
  qsizetype end = find(text, at + 1, [](QChar c) { return endsTopic(c) || isLineEnd(c); });
  if (end < text.size() && text[end] == u'#') ++end;
  return end > at + 1 ? Found{end, end} : Found{};
}

Found lineFeedAt(QStringView text, qsizetype at) { return text[at] == u'\n' ? Found{at + 1, at + 1} : Found{}; }

/// Cuts every piece at the tokens of one kind. Tokens found by an earlier kind are pieces like all others, so the
/// order of the kinds decides where two overlap.
template <class TokenAt>
QStringList cut(const QStringList& pieces, TokenAt tokenAt) {
  QStringList all;
  for (const QString& piece : pieces) {
    const QStringView text = piece;
    qsizetype start = 0;
    for (qsizetype at = 0; at < text.size();) {
      const Found found = tokenAt(text, at);
      if (!found.end) {
        ++at;
        continue;
      }
      if (at > start) all << text.mid(start, at - start).toString();
      all << text.mid(at, found.end - at).toString();
      start = at = found.next;
    }
    if (start == 0)
      all << piece;
    else if (start < text.size())
      all << text.mid(start).toString();
  }
  return all;
}

}  // namespace

const QHash<QString, QString>& Markup::allEmojis() {
  static const QHash<QString, QString> codes = [] {
    QHash<QString, QString> made;
    for (int i = 0; i < int(names.size()); ++i)
      made[QString::fromUtf16(names[i])] = QString::number(i < 44 ? i + 1 : i + 2).rightJustified(4, '0');
    return made;
  }();
  return codes;
}

const QStringList& Markup::emojiNames() {
  static const QStringList all = [] {
    QStringList made;
    for (const char16_t* name : names) made << QString::fromUtf16(name);
    return made;
  }();
  return all;
}

kit::Picture Markup::getVEmoji(const QString& token) {
  const QString code = allEmojis().value(token.mid(1, token.size() - 2));
  return code.isEmpty() ? kit::Picture() : kit::Picture::named(code + ".png");
}

bool Markup::validVEmoji(const QString& piece) { return isEmoji(piece); }
bool Markup::validAlt(const QString& piece) { return isMention(piece); }
bool Markup::validUrl(const QString& piece) { return isLink(piece); }
bool Markup::validTag(const QString& piece) { return topicsOn && isTopic(piece); }

QStringList Markup::splitString(const QString& text, bool useTag) {
  topicsOn = useTag;
  QString whole = text;
  whole.remove(QChar::LineSeparator);
  if (whole.isEmpty()) return {};
  QStringList pieces = cut(cut(cut({whole}, emojiAt), mentionAt), linkAt);
  if (useTag) pieces = cut(pieces, topicAt);
  return cut(pieces, lineFeedAt);
}

QStringList Markup::splitEmoji(const QString& text) {
  return text.isEmpty() ? QStringList() : cut(cut({text}, emojiAt), lineFeedAt);
}

Kind kindOf(const QString& piece, bool mentions, bool topics) {
  if (piece == "\n") return Kind::LineFeed;
  if (isEmoji(piece)) return Kind::Emoji;
  if (mentions && isMention(piece)) return Kind::Mention;
  if (isLink(piece)) return Kind::Link;
  if (topics && isTopic(piece)) return Kind::Topic;
  return Kind::Plain;
}

}  // namespace richtext
