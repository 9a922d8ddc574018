#pragma once

#include "kit/button.h"
#include "kit/image_view.h"
#include "kit/tasks.h"

/// The toast: a card with a short text over everything, gone after 2 seconds or a tap. Show it with
/// `screens::showToast`.
class ZRNormalDialogStatic : public kit::View {
 public:
  ZRNormalDialogStatic();
  void show(const QString& text);
  const QString& text() const { return titlab_->text(); }
  View* hitTest(QPointF) override;      // beside the card one goes on with what lies below
  bool key(const QKeyEvent&) override;  // Escape puts it away

 private:
  std::shared_ptr<kit::View> card_;
  std::shared_ptr<kit::ImageView> background_;
  std::shared_ptr<kit::Label> titlab_;
  std::shared_ptr<kit::Button> tapArea_;
  kit::Delayed fade_;
};
