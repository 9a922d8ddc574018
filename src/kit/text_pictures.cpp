#include "kit/text_pictures.h"

#include <QFontMetricsF>
#include <QQuickTextDocument>

namespace kit {

static QTextCharFormat unseen(QFont font, QChar letter, double width) {
  font.setLetterSpacing(QFont::AbsoluteSpacing, width - QFontMetricsF(font).horizontalAdvance(letter));
  QTextCharFormat format;
  format.setFont(font);
  format.setForeground(QColor(Qt::transparent));
  return format;
}

PictureRoom::PictureRoom(const NativeText& native, TextView::PicturesIn find)
    : QSyntaxHighlighter(native.get("textDocument").value<QQuickTextDocument*>()->textDocument()),
      native_(native),
      find_(std::move(find)) {}

int PictureRoom::outside(int at, bool forward) const {
  for (const TextView::Pictured& each : pictures())
    if (at > each.start && at < each.start + each.length) return each.start + (forward ? each.length : 0);
  return at;
}

double PictureRoom::width(const QFont& font) { return std::ceil(lineHeight(font)); }

/// The first letter is as high as the line and as wide as the picture. The others take no room, so that no line
/// ends between them.
void PictureRoom::highlightBlock(const QString& text) {
  const QFont font = native_.get("font").value<QFont>();
  QFont tiny = font;
  tiny.setPixelSize(1);
  for (const TextView::Pictured& each : find_(text)) {
    setFormat(each.start, 1, unseen(font, text[each.start], width(font)));
    for (int at = each.start + 1; at < each.start + each.length; ++at) setFormat(at, 1, unseen(tiny, text[at], 0));
  }
}

}  // namespace kit
