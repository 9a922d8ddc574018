#pragma once

#include <QFont>
#include <QGlyphRun>
#include <QPainter>
#include <QString>
#include <memory>
#include <vector>

namespace kit {

enum class LineBreak { Word, Character, Clip, Tail };

struct TextStyle {
  QFont font;
  LineBreak lineBreak = LineBreak::Tail;  // Tail wraps by word and ends the last line with dots
  Qt::Alignment alignment = Qt::AlignLeft;
  int lines = 1;  // 0: as many as it takes
};

/// Letters as a QTextLayout has placed them, free of the thread that did: the layout itself must not be drawn on
/// another one, and crashes once its own has ended.
class Glyphs {
 public:
  Glyphs() = default;
  Glyphs(const QList<QGlyphRun>&, const QFont& asked);
  void draw(QPainter&, QPointF at, QColor) const;

 private:
  struct Run {
    QGlyphRun glyphs;
    QFont font;
  };
  std::vector<Run> runs_;
};

/// Has the system look for its fonts, which takes a while: any thread, also before the application is there.
/// Whoever calls it meanwhile waits; to lay out a text meanwhile would do all of it once more.
void findFonts();

/// A text laid out once, as a value: made on any thread, drawn on any, never changed.
class TextLayout {
 public:
  TextLayout() = default;
  TextLayout(const QString& text, const TextStyle&, QSizeF box);

  bool isNull() const { return !laid_; }
  QSizeF size() const;  // what the text really takes, rounded up to whole points
  QRectF area() const;  // where in the box it lies, as its alignment says
  int lineCount() const;
  void draw(QPainter&, QPointF at, QColor) const;  // `at`: the box's top-left corner

  struct Laid;

 private:
  std::shared_ptr<const Laid> laid_;
};

/// The size of a text wrapped by word in a box, and of one line of it.
QSizeF textSize(const QString& text, const QFont&, QSizeF box, LineBreak = LineBreak::Word);
QSizeF textSize(const QString& text, const QFont&);
double lineHeight(const QFont&);

}  // namespace kit
