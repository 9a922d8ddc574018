#pragma once

#include <QColor>
#include <QPainter>
#include <QRectF>
#include <QStringList>
#include <memory>
#include <vector>

namespace richtext {

struct Style {
  QColor color = Qt::black;
  int lines = 0;  // 0: as many as it takes; a text cut off ends with "..."
  double fontSize = 16;
  bool topics = true;  // coloured and tappable, or plain
  bool mentions = true;
};

/// A caption, comment or message laid out once, as a value: made on any thread, kept in records, shown by
/// `GEmojiLabel`. What it measures is what it draws.
class RichText {
 public:
  RichText() = default;
  RichText(const QString& text, const QStringList& pieces, double width, const Style& = {});
  RichText(const QString& text, double width, const Style& = {});  // cuts the text itself

  bool isNull() const { return !laid_; }
  QSizeF size() const;  // the width asked for, and the height it takes
  double height() const { return size().height(); }
  double usedWidth() const;  // of a single line what it takes, else the whole width
  double lastWidth() const;  // where the last line ends
  const QString& text() const;

  void draw(QPainter&, QPointF at = {}) const;

  /// A mention, link or topic that can be tapped. One cut by a line's end has an area on each line.
  struct Token {
    QRectF area;
    QString piece;
  };
  const std::vector<Token>& tokens() const;

 private:
  friend class Setter;
  struct Laid;
  static void layPlain(Laid&, const Style&);
  std::shared_ptr<const Laid> laid_;
};

}  // namespace richtext
