#include "richtext/rich_text.h"

#include <QTextLayout>
#include <algorithm>
#include <cmath>

#include "core/utilities.h"
#include "kit/geometry.h"
#include "kit/text_layout.h"
#include "kit/text_table.h"
#include "richtext/markup.h"

namespace richtext {
namespace {

constexpr double top = 4, pitch = 20;
constexpr double pictureWidth = 22, linkWidth = 69;
constexpr QRectF pictureBox(1, -2, 20, 20), linkBox(2, 0, 65, 18);
constexpr QColor tokenColor = kit::rgb(0x40B3D9), linkColor = kit::rgb(0x476E96);

bool isLetter(QChar c) { return (c >= u'a' && c <= u'z') || (c >= u'A' && c <= u'Z'); }

bool isDrawn(QChar c) {
  return c >= u' ' && c != QChar::LineSeparator && c != QChar::ParagraphSeparator &&
         c != QChar::ObjectReplacementCharacter;
}

}  // namespace

/// Everything there is to draw.
struct RichText::Laid {
  QString text;
  QSizeF size;
  double usedWidth = 0, lastWidth = 0;
  QColor color;
  std::vector<Token> tokens;

  struct Run {
    kit::Glyphs glyphs;
    QColor color;
  };
  std::vector<Run> runs;

  struct Placed {
    kit::Picture picture;
    QRectF box;
  };
  std::vector<Placed> pictures;

  kit::TextLayout plain;  // "..." behind a text cut off, or the whole of a text without pieces
  QPointF plainAt;
};

/// Puts pieces one after the other into lines. All letters are one layout, shaped once; each run of them is a
/// "line" of that layout, put wherever the pictures and buttons between the runs leave it.
class Setter {
 public:
  Setter(RichText::Laid& laid, const QStringList& pieces, const Style& style)
      : laid_(laid), style_(style), width_(laid.size.width()), font_(kit::font(style.fontSize)) {
    for (const QString& piece : pieces) add(piece);
  }

  void run() {
    joinLetters();
    letters_.beginLayout();
    for (const Item& item : items_) {
      place(item);
      if (stopped_) break;
    }
    if (stopped_) placeEnding();
    letters_.endLayout();
    for (const Run& run : runs_) laid_.runs.push_back({{run.line.glyphRuns(), font_}, run.color});
    laid_.usedWidth = lines_ == 1 ? x_ : width_;
    laid_.lastWidth = x_;
    laid_.size.setHeight(y_ + pitch);
  }

 private:
  struct Item {
    QString piece;
    Kind kind;
  };

  /// Spaces in front are an item of their own: a run never ends behind spaces alone, and would take the beginning
  /// of the word after them along.
  void add(const QString& piece) {
    const auto word = std::ranges::find_if(piece, [](QChar c) { return c != u' '; });
    const qsizetype spaces = word - piece.begin();
    if (spaces > 0) items_.push_back({piece.left(spaces), Kind::Plain});
    if (spaces < piece.size())
      items_.push_back({piece.mid(spaces), kindOf(piece, style_.mentions, style_.topics)});
  }

  bool hasLetters(const Item& item) const {
    return item.kind != Kind::Emoji && item.kind != Kind::LineFeed &&
           (item.kind != Kind::Link || width_ < linkWidth);
  }

  /// A separator keeps the pieces apart: it ends a line of the layout and has no width.
  void joinLetters() {
    QString all;
    for (const Item& item : items_) {
      if (!hasLetters(item)) continue;
      for (QChar c : item.piece) all += isDrawn(c) ? c : QChar(u' ');
      all += QChar::LineSeparator;
    }
    QTextOption option;
    option.setWrapMode(QTextOption::WrapAnywhere);
    letters_.setText(all);
    letters_.setFont(font_);
    letters_.setTextOption(option);
    letters_.setCacheEnabled(true);
  }

  void place(const Item& item) {
    if (item.kind == Kind::LineFeed) {
      breakLine();
    } else if (hasLetters(item)) {
      placeLetters(item);
    } else if (item.kind == Kind::Link) {
      const bool english = kit::isEnglish();
      placePicture(kit::Picture::named(english ? "emoji_webBtn_en.png" : "emoji_webBtn.png"), linkBox, linkWidth,
                   linkWidth, item.piece);
    } else if (const kit::Picture picture = Markup::getVEmoji(item.piece); !picture.isNull()) {
      placePicture(picture, pictureBox, pictureBox.width(), pictureWidth, {});
    }
  }

  void placePicture(const kit::Picture& picture, QRectF box, double needed, double advance, const QString& token) {
    if (x_ + needed > width_ && x_ > 0) breakLine();
    if (stopped_) return;
    box.translate(x_, y_);
    laid_.pictures.push_back({picture, box});
    put(box, advance, token, false);
  }

  void placeLetters(const Item& item) {
    for (qsizetype left = item.piece.size(); left > 0;) {
      if (x_ >= width_ && x_ > 0) breakLine();
      if (stopped_) return;
      QTextLine line = nextLine();
      qsizetype taken = fill(line, left);
      if (taken == 0) {  // nothing fits behind what the line already holds
        breakLine();
        if (stopped_) return;
        taken = fill(line, left);
      }
      left -= taken;
      placeRun(line, item);
      if (left > 0) breakLine();
    }
  }

  QTextLine nextLine() {
    QTextLine line = letters_.createLine();
    if (letters_.text()[line.textStart()] != QChar::LineSeparator) return line;
    line.setLineWidth(1);
    return letters_.createLine();
  }

  /// Takes as much as fits of the `left` units still to come, and at least one character on an empty line.
  /// Answers how many units it took.
  qsizetype fill(QTextLine& line, qsizetype left) {
    const double room = std::max(width_ - x_, 1.0);
    line.setLineWidth(room);
    const qsizetype start = line.textStart(), taken = std::min<qsizetype>(line.textLength(), left);
    if (x_ > 0 && line.naturalTextWidth() > room) return 0;
    if (taken == left) return taken;

    const QString text = letters_.text();
    qsizetype cut = start + taken;
    if (!isLetter(text[cut])) return taken;
    while (cut > start && isLetter(text[cut - 1])) --cut;  // not in the middle of a word
    if (cut == start + taken) return taken;
    if (cut == start) return x_ > 0 ? 0 : taken;
    const double word = std::abs(line.cursorToX(int(start + taken)) - line.cursorToX(int(cut)));
    line.setLineWidth(line.horizontalAdvance() - word + 0.05);
    return line.textLength();
  }

  void placeRun(QTextLine& line, const Item& item) {
    const double withSpaces =
        std::max(line.horizontalAdvance(), line.cursorToX(line.textStart() + line.textLength()));
    const double advance = std::ceil(std::min(withSpaces, std::max(width_ - x_, 1.0)));
    line.setPosition({x_, y_ + raise_ + metrics_.ascent() - line.ascent()});  // one baseline for all fonts
    const QColor color = item.kind == Kind::Plain  ? style_.color
                         : item.kind == Kind::Link ? linkColor
                                                   : tokenColor;
    runs_.push_back({line, color});
    put({x_, y_ + raise_, advance, metrics_.height()}, advance, item.kind == Kind::Plain ? QString() : item.piece,
        true);
  }

  void put(QRectF area, double advance, const QString& token, bool letters) {
    if (!token.isNull()) laid_.tokens.push_back({area, token});
    onLine_.push_back({x_, letters, !token.isNull()});
    x_ += advance;
  }

  void breakLine() {
    if (style_.lines > 0 && lines_ >= style_.lines) {
      stopped_ = true;
      return;
    }
    ++lines_;
    onLine_.clear();
    x_ = 0;
    y_ += pitch;
  }

  /// Says that the text goes on, right behind what was placed last; that makes room where it has to.
  void placeEnding() {
    const double needed = std::ceil(metrics_.horizontalAdvance("..."));
    while (!onLine_.empty() && x_ + needed > width_) {
      const Put last = onLine_.back();
      const double room = width_ - needed - last.x;
      if (last.letters && room >= style_.fontSize) {
        QTextLine& line = runs_.back().line;
        line.setLineWidth(room);
        x_ = last.x + std::ceil(std::min(line.horizontalAdvance(), room));
        if (last.token) laid_.tokens.back().area.setRight(x_);
        break;
      }
      last.letters ? runs_.pop_back() : laid_.pictures.pop_back();
      if (last.token) laid_.tokens.pop_back();
      x_ = last.x;
      onLine_.pop_back();
    }
    kit::TextStyle style;
    style.font = font_;
    laid_.plain = kit::TextLayout("...", style, {width_, pitch});
    laid_.plainAt = {x_, y_ + raise_};
  }

  struct Put {
    double x;
    bool letters, token;
  };

  struct Run {
    QTextLine line;
    QColor color;
  };

  RichText::Laid& laid_;
  const Style& style_;
  const double width_;
  const QFont font_;
  const QFontMetricsF metrics_{font_};
  const double raise_ = std::round(pictureBox.center().y() - metrics_.ascent() + metrics_.capHeight() / 2);
  QTextLayout letters_;
  std::vector<Run> runs_;
  std::vector<Item> items_;
  std::vector<Put> onLine_;
  double x_ = 0, y_ = top;
  int lines_ = 1;
  bool stopped_ = false;
};

RichText::RichText(const QString& text, const QStringList& pieces, double width, const Style& style) {
  auto laid = std::make_shared<Laid>();
  laid->text = text;
  laid->size = {width, 0};
  laid->color = style.color;
  if (pieces.isEmpty())
    layPlain(*laid, style);
  else
    Setter(*laid, pieces, style).run();
  laid_ = laid;
}

RichText::RichText(const QString& text, double width, const Style& style)
    : RichText(text, Markup::splitString(text, style.topics), width, style) {}

void RichText::layPlain(Laid& laid, const Style& style) {
  const double width = laid.size.width();
  const kit::TextStyle plain{.font = kit::font(style.fontSize), .lines = std::max(0, style.lines)};
  laid.plain = kit::TextLayout(laid.text, plain, {width, 9000000});
  const double height = laid.text.isEmpty() ? 0 : laid.plain.size().height();
  laid.size.setHeight(style.lines > 0 ? 2 * top + std::min(height, pitch * style.lines) : top + height);
  laid.usedWidth = laid.plain.size().width();
  laid.lastWidth = ZRUtilities::getLastStringPoint(laid.text, plain.font, int(width)).x();
}

QSizeF RichText::size() const { return laid_ ? laid_->size : QSizeF(); }
double RichText::usedWidth() const { return laid_ ? laid_->usedWidth : 0; }
double RichText::lastWidth() const { return laid_ ? laid_->lastWidth : 0; }

const QString& RichText::text() const {
  static const QString none;
  return laid_ ? laid_->text : none;
}

const std::vector<RichText::Token>& RichText::tokens() const {
  static const std::vector<Token> none;
  return laid_ ? laid_->tokens : none;
}

void RichText::draw(QPainter& painter, QPointF at) const {
  if (!laid_) return;
  painter.setRenderHint(QPainter::SmoothPixmapTransform);
  for (const auto& run : laid_->runs) run.glyphs.draw(painter, at, run.color);
  for (const auto& placed : laid_->pictures) placed.picture.draw(painter, placed.box.translated(at));
  if (!laid_->plain.isNull()) laid_->plain.draw(painter, at + laid_->plainAt, laid_->color);
}

}  // namespace richtext
