#include <QTextLayout>

#include "kit/geometry.h"
#include "measures/measures.h"
#include "richtext/rich_text.h"

/// A caption as posts have it, from the text as it came to what can be drawn.
namespace measures {

constexpr double width = 282;

void measureCaption() {
  const QString caption =
      "爬了四个小时，风景只用一秒就说服了我 🏔️✨ "
      "山顶的茶亭还在，老板说今年的桂花比去年早了一个星期 "
      "🌸 "
      "We sat there until the last light had gone, and nobody said a word 🌅 "
      "下次早点出发，带上热水和好心情，再带上你们 ☕️😊 See you";
  const QFont font = kit::font(14);
  Times ours, reference;
  for (int i = 0; i < 3000; ++i) {
    const QString text = caption + QString::number(1000 + i);  // no two are alike
    ours.push_back(timeOf([&] { richtext::RichText(text, width, {.fontSize = 14}); }));
    reference.push_back(timeOf([&] {
      QTextLayout layout(text, font);
      layout.beginLayout();
      for (QTextLine line = layout.createLine(); line.isValid(); line = layout.createLine())
        line.setLineWidth(width);
      layout.endLayout();
    }));
  }
  report("caption of 140 characters laid out", ours, reference, 1.1);
}

}  // namespace measures
