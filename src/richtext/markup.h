#pragma once

#include <QHash>
#include <QString>
#include <QStringList>

#include "kit/picture.h"

namespace richtext {

/// How the network writes its texts: "[哈哈]" is an emoji, "@name" a mention, "#topic" or "#topic#" a topic,
/// and "http://…" a link. A text is cut into pieces once, when its record is made; the pieces travel with it.
/// Any thread. `GEmojiLabel` has these too: `GEmojiLabel::splitString(text)`.
struct Markup {
  /// The pieces in their order: each an emoji, a mention, a link, a topic, a single line feed, or plain text.
  static QStringList splitString(const QString& text, bool useTag = true);
  static QStringList splitEmoji(const QString& text);  // only emoji and line feeds are pieces of their own
  static QString checkText(const QString& text) { return text; }  // every system since 5.0 shows emoji itself

  static const QHash<QString, QString>& allEmojis();  // name to the code its picture is named after
  static const QStringList& emojiNames();             // in the order of their codes
  static kit::Picture getVEmoji(const QString& token);

  static bool validVEmoji(const QString& piece);
  static bool validAlt(const QString& piece);  // a mention
  static bool validUrl(const QString& piece);
  static bool validTag(const QString& piece);  // a topic; never after a text was cut without topics
  static QString getAltContent(const QString& mention) { return mention.mid(1); }
};

enum class Kind { Plain, Emoji, Mention, Link, Topic, LineFeed };
Kind kindOf(const QString& piece, bool mentions = true, bool topics = true);

}  // namespace richtext
