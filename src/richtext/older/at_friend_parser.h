#pragma once

#include <QColor>
#include <QFont>
#include <QList>
#include <QString>

/// Turns a caption into styled text whose mentions are links to their people.
class AtFriendParser {
 public:
  struct Range {
    qsizetype start = 0, length = 0;
    bool operator==(const Range&) const = default;
  };
  struct Link {
    QString url;  // "user://" and the escaped name
    Range range;
    bool operator==(const Link&) const = default;
  };
  struct Styled {
    QString text;
    QFont font;
    QColor color, mentionColor;
    double lineSpacing = 0;
    QList<Link> links;  // these ranges take the mention colour
  };
  static Styled attrStringFromMarkup(const QString& caption);
};
