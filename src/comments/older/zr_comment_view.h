#pragma once

#include "kit/controls.h"
#include "kit/text_input.h"

/// A sheet to write a comment on, which slides down from the top, with ready-made phrases. Its host sends it.
class ZRCommentView : public kit::View {
 public:
  ZRCommentView();

  void showView();  // once it is in another view
  QString getTextViewText() const { return commentTxtV_->text(); }
  void setTextLimit(int characters);

 private:
  void count();
  void append(const QString&);
  void pushAltPage();
  void clickKeyboardBtn();
  void showPhrases(const QStringList&);
  void closePhrases();

  std::shared_ptr<kit::TextView> commentTxtV_;
  std::shared_ptr<kit::Label> charNumL_;
  std::shared_ptr<kit::Button> phrases_;
  int textLimit_ = 140;
  bool beFast_ = false;  // the phrases take the keyboard's place
};
