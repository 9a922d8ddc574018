#pragma once

#include <functional>

#include "kit/view.h"
#include "richtext/markup.h"
#include "richtext/rich_text.h"

namespace richtext {

/// Where a tapped link, topic or mention leads. Handed down once at start.
inline std::function<void(const QString& token)> openToken;

}  // namespace richtext

/// Shows a caption, comment or message. A tapped mention opens that person's page, a link the browser, a topic
/// the search for its pictures; whoever isn't signed in is asked to log in. All other touches fall through.
class GEmojiLabel : public kit::View, public richtext::Markup {
 public:
  explicit GEmojiLabel(QRectF frame = {}, const richtext::Style& = {});
  GEmojiLabel(QPointF at, richtext::RichText);  // takes the size of a text laid out elsewhere

  /// The width is rounded up, the height follows the text.
  static std::shared_ptr<GEmojiLabel> createVEmojiLabel(const QString& text, const QStringList& pieces,
                                                        QRectF frame, QColor color, int linenum, double fontSize,
                                                        bool canTag = true, bool canAt = true);

  void setText(const QString&);
  void setText2(const QString&);  // emoji are all there is to find in it
  void setTexts(const QStringList& pieces, const QString& text);
  void setRichText(richtext::RichText);
  const richtext::RichText& richText() const { return text_; }
  const QString& rowtext() const { return text_.text(); }
  double lastWidth() const { return text_.lastWidth(); }

  kit::View* hitTest(QPointF) override;

 protected:
  void draw(QPainter& painter) override { text_.draw(painter); }
  bool drawsContent() const override { return true; }

 private:
  void addLinks();

  richtext::Style style_;
  richtext::RichText text_;
};
