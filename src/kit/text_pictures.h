#pragma once

#include <QSyntaxHighlighter>
#include <QTextDocument>

#include "kit/native_text.h"
#include "kit/text_input.h"

namespace kit {

/// Makes room in a native text for the pictures that some parts of it show as, without changing the text.
/// It belongs to that.
class PictureRoom : public QSyntaxHighlighter {
 public:
  PictureRoom(const NativeText&, TextView::PicturesIn);
  std::vector<TextView::Pictured> pictures() const { return find_(document()->toPlainText()); }
  int outside(int at, bool forward) const;  // of the picture around that place
  static double width(const QFont&);        // of each picture

 protected:
  void highlightBlock(const QString&) override;

 private:
  const NativeText& native_;
  const TextView::PicturesIn find_;
};

}  // namespace kit
