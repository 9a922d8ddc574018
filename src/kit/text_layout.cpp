#include "kit/text_layout.h"

#include <fontconfig/fontconfig.h>

#include <QRawFont>
#include <QTextLayout>
#include <algorithm>
#include <cmath>
#include <mutex>

#include "kit/geometry.h"

namespace kit {

Glyphs::Glyphs(const QList<QGlyphRun>& runs, const QFont& asked) {
  for (QGlyphRun glyphs : runs) {
    QFont font = asked;
    const QString family = glyphs.rawFont().familyName();
    if (family != asked.families().value(0)) font.setFamilies({family});
    // A font's engine belongs to its thread: whoever draws looks up its own.
    glyphs.setRawFont({});
    runs_.push_back({std::move(glyphs), std::move(font)});
  }
}

void Glyphs::draw(QPainter& painter, QPointF at, QColor color) const {
  painter.setPen(color);
  for (const Run& run : runs_) {
    QGlyphRun glyphs = run.glyphs;
    glyphs.setRawFont(QRawFont::fromFont(run.font));
    painter.drawGlyphRun(at, glyphs);
  }
}

void findFonts() {
  static std::once_flag once;
  std::call_once(once, FcInit);
}

struct TextLayout::Laid {
  std::vector<Glyphs> parts;
  QRectF area;
  int lines = 0;
};

namespace {

constexpr double endless = 1e6;
constexpr double longestLine = 1e4;  // of a text that nothing bounds; the screen has 320 points
const QString ellipsis = QStringLiteral("...");

QTextOption optionFor(const TextStyle& style, bool endsInDots) {
  QTextOption option(style.alignment & Qt::AlignHorizontal_Mask);
  const bool anywhere = endsInDots || style.lineBreak == LineBreak::Character;
  option.setWrapMode(anywhere ? QTextOption::WrapAnywhere : QTextOption::WrapAtWordBoundaryOrAnywhere);
  return option;
}

/// Lays lines one below the other and collects their glyphs.
class Setter {
 public:
  Setter(const TextStyle& style, QSizeF box) : style_(style), height_(lineHeight(style.font)) {
    width_ = box.width() > 0 ? std::min(box.width(), endless) : endless;
    most_ = style.lines > 0 ? style.lines : INT_MAX;
    // A box made for a slightly lower font still shows its last line.
    if (box.height() > 0 && box.height() < endless)
      most_ = std::min(most_, std::max(1, int(box.height() / height_ + 0.3)));
    const QFontMetricsF metrics(style.font);
    baseline_ = (height_ - metrics.ascent() - metrics.descent()) / 2 + metrics.ascent();
  }

  void set(QString text) {
    // What lies far behind the last line is not even looked at.
    const double perLine = 200 + 20 * std::min(width_, longestLine) / std::max(1, style_.font.pixelSize());
    if (text.size() > most_ * perLine) text.truncate(qsizetype(most_ * perLine));
    if (text.contains('\n') || text.contains('\r'))
      text.replace("\r\n", "\n").replace('\r', '\n').replace('\n', QChar::LineSeparator);
    QTextLayout layout(text, style_.font);
    layout.setTextOption(optionFor(style_, false));
    layout.setCacheEnabled(true);
    layout.beginLayout();
    int cutFrom = -1;
    while (true) {
      QTextLine line = layout.createLine();
      if (!line.isValid()) break;
      line.setLineWidth(width_);
      const int end = line.textStart() + line.textLength();
      const bool last = lines_ + 1 == most_;
      if (last && end < text.size() && style_.lineBreak == LineBreak::Tail) {
        cutFrom = line.textStart();
        line.setNumColumns(0);
        break;
      }
      place(line);
      if (last) break;
    }
    layout.endLayout();
    collect(layout, 0, cutFrom < 0 ? text.size() : cutFrom);
    if (cutFrom >= 0) setCut(text.mid(cutFrom));
  }

  std::vector<Glyphs> parts;
  QRectF area;
  int lines() const { return lines_; }

 private:
  void place(QTextLine& line) {
    line.setPosition({0, lines_ * height_ + baseline_ - line.ascent()});
    const QRectF natural(line.naturalTextRect().x(), lines_ * height_, line.naturalTextWidth(), height_);
    area = lines_++ ? area.united(natural) : natural;
  }

  /// As much of the text as fits one line with dots behind it.
  void setCut(QString text) {
    if (const auto end = text.indexOf(QChar::LineSeparator); end >= 0) text.truncate(end);
    const double room = width_ - QFontMetricsF(style_.font).horizontalAdvance(ellipsis);
    int fits = 0;
    {
      QTextLayout trial(text, style_.font);
      trial.setTextOption(optionFor(style_, true));
      trial.beginLayout();
      QTextLine line = trial.createLine();
      if (line.isValid()) {
        line.setLineWidth(std::max(room, 1.0));
        if (line.naturalTextWidth() <= room + 0.01) fits = line.textLength();
      }
      trial.endLayout();
    }
    text.truncate(fits);
    while (!text.isEmpty() && text.back().isSpace()) text.chop(1);
    QTextLayout layout(text + ellipsis, style_.font);
    layout.setTextOption(optionFor(style_, false));
    layout.beginLayout();
    QTextLine line = layout.createLine();
    line.setLineWidth(std::max(width_, room));
    place(line);
    layout.endLayout();
    collect(layout, 0, text.size() + ellipsis.size());
  }

  void collect(const QTextLayout& layout, int from, int length) {
    if (length > 0) parts.emplace_back(layout.glyphRuns(from, length), style_.font);
  }

  const TextStyle& style_;
  double width_, height_, baseline_;
  int most_, lines_ = 0;
};

}  // namespace

TextLayout::TextLayout(const QString& text, const TextStyle& style, QSizeF box) {
  auto laid = std::make_shared<Laid>();
  if (!text.isEmpty()) {
    Setter setter(style, box);
    setter.set(text);
    laid->parts = std::move(setter.parts);
    laid->area = setter.area;
    laid->lines = setter.lines();
  }
  laid_ = std::move(laid);
}

QSizeF TextLayout::size() const {
  return laid_ ? QSizeF(std::ceil(laid_->area.width() - 0.01), std::ceil(laid_->area.height() - 0.01)) : QSizeF();
}

QRectF TextLayout::area() const { return laid_ ? laid_->area : QRectF(); }

int TextLayout::lineCount() const { return laid_ ? laid_->lines : 0; }

void TextLayout::draw(QPainter& painter, QPointF at, QColor color) const {
  if (!laid_) return;
  for (const Glyphs& part : laid_->parts) part.draw(painter, at, color);
}

double lineHeight(const QFont& font) { return std::ceil(font.pixelSize() * 1.193 * 2) / 2; }

QSizeF textSize(const QString& text, const QFont& font, QSizeF box, LineBreak lineBreak) {
  return TextLayout(text, {font, lineBreak, Qt::AlignLeft, 0}, box).size();
}

QSizeF textSize(const QString& text, const QFont& font) {
  return TextLayout(text, {font, LineBreak::Clip, Qt::AlignLeft, 1}, {}).size();
}

}  // namespace kit
