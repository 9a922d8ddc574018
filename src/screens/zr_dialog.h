#pragma once

#include "kit/button.h"

/// A card with a question, laid into a view. Cancel closes it; what OK does is the owner's to say.
class ZRDialog : public kit::View {
 public:
  ZRDialog(const QString& title, QRectF frame, const QString& message, const QString& cancel, const QString& ok);

  std::shared_ptr<kit::Button> cancelbt, okbt;  // null without a title
  void showInView(kit::View&);

 private:
  std::shared_ptr<kit::Label> addText(const QString&, double fontSize, double top);
  std::shared_ptr<kit::Button> addButton(const QString& title, double top);
  void layoutButons();
};
