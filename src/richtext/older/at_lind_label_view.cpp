#include "richtext/older/at_lind_label_view.h"

#include <functional>

#include "kit/button.h"

namespace {

const QString marker = "LINK_USER";
const QString afterLink = " ,!@。，", afterMention = " ,.!?@。，+ ", afterMarked = " ,.!?@。，+";

bool isLink(const QString& piece) {
  return piece.contains('@') || piece.contains("http:") || piece.contains(marker);
}

/// Where a link or mention ends: the first of the terminators, taken in their order. One right at the start
/// counts only until a later terminator is found.
qsizetype linkEnd(const QString& rest, const QString& terminators) {
  qsizetype end = -1;
  for (QChar terminator : terminators) {
    const qsizetype first = rest.indexOf(terminator);
    if (first >= 0) end = first == 0 || end <= 0 ? first : std::min(end, first);
  }
  return end < 0 ? rest.size() : end;
}

qsizetype markedEnd(const QString& rest) {
  qsizetype end = rest.size();
  for (QChar terminator : afterMarked)
    if (const qsizetype first = rest.indexOf(terminator); first > 0) end = std::min(end, first);
  return end;
}

QStringList split(QString rest, const QString& mentionTerminators) {
  QStringList pieces;
  const auto take = [&](qsizetype count) {
    pieces << rest.left(count);
    rest = rest.mid(count);
  };
  for (;;) {
    const qsizetype mention = rest.indexOf('@'), link = rest.indexOf("http:"), marked = rest.indexOf(marker);
    if (link >= 0 && (mention < 0 || link < mention)) {
      take(link);
      take(1 + linkEnd(rest.mid(1), afterLink));
    } else if (mention >= 0) {
      take(mention);
      take(1 + linkEnd(rest.mid(1), mentionTerminators));
    } else if (marked >= 0) {
      take(marked);
      take(markedEnd(rest));
    } else {
      return pieces << rest;
    }
  }
}

bool isIdeograph(QChar c) { return c > QChar(0x4E00) && c < QChar(0x9FFF); }

/// Breaks a plain piece that is wider than the rest of its line, which begins at `x`.
QStringList breakLines(QString rest, const QFont& font, int width, double x) {
  QStringList parts;
  for (qsizetype count = 1; count <= rest.size(); ++count) {
    if (kit::textSize(rest.left(count), font).width() < width - x) continue;
    count -= isIdeograph(rest[count - 1]) ? 1 : 2;
    count = std::max<qsizetype>(count, x > 0 ? 0 : 1);  // an empty line takes at least one character
    if (count > 0 && rest[count - 1].isHighSurrogate()) ++count;
    if (count > 0) parts << rest.left(count);
    rest = rest.mid(count);
    count = 0;
    x = 0;
  }
  if (!rest.isEmpty()) parts << rest;
  return parts;
}

struct Part {
  QString text;
  QRectF frame;
  bool link;
};

/// Puts the parts into lines in the order they are read.
void flow(const QStringList& pieces, const QFont& font, int width, const std::function<void(const Part&)>& place) {
  int x = 0;
  double y = 0;
  for (QString piece : pieces) {
    const bool link = isLink(piece);
    if (piece.contains(marker)) piece = piece.mid(marker.size());
    const QSizeF whole = kit::textSize(piece, font);
    const bool breaks = !link && whole.width() > width - x;
    for (const QString& text : breaks ? breakLines(piece, font, width, x) : QStringList{piece}) {
      const double height = kit::textSize(text, font, {double(width), 400}).height();
      const double advance = kit::textSize(text, font).width();
      if (advance >= width - x) {
        x = 0;
        y += whole.height();
      }
      place({text, {double(x), y, whole.width(), height}, link});
      x = int(x + advance);
      if (x > width) {
        x = 0;
        y += height;
      }
    }
  }
}

}  // namespace

bool AtLindLabelView::IsNeedAddLink(const QString& text) {
  return text.contains('@') || text.contains("http") || text.contains(marker);
}

void AtLindLabelView::SetLableText(const QString& text) {
  setBackground(QColor());
  const auto addLabel = [this](const QString& words, QRectF frame) {
    auto label = add<kit::Label>(frame, words, font, textColor);
    label->setLines(0);
  };
  if (!IsNeedAddLink(text)) return addLabel(text, bounds());

  flow(split(text, afterMention), font, int(width()), [&](const Part& part) {
    if (!part.link) return addLabel(part.text, part.frame);
    auto button = add<kit::Button>(part.frame, [this, title = part.text] {
      if (auto listener = delegate.lock(); listener && !title.isEmpty()) listener->clickButton(title);
    });
    button->setFont(font);
    button->setTitleColor(linkColor);
    button->setTitle(part.text);
  });
}

int AtLindLabelView::GetTextHeight(const QString& text, int width, const QFont& font) {
  if (!IsNeedAddLink(text)) return int(kit::textSize(text, font, {double(width), 400}).height());
  double bottom = 200;
  flow(split(text, afterMarked), font, width, [&](const Part& part) {
    if (part.frame.height() > 0) bottom = part.frame.y() + kit::textSize(part.text, font).height();
  });
  return int(bottom);
}
