#pragma once

#include "kit/button.h"
#include "screens/custom_alert_view.h"

/// A question with two answers, or a notice that goes by itself.
class ZRAlertView : public CustomAlertView {
 public:
  ZRAlertView(const QString& title, const QString& message, const QString& cancel, const QString& ok);
  ZRAlertView(const QString& title, const QString& message, double showTime = 2.0);  // seconds
  void show() override;

 private:
  double showTime_ = 0;  // 0: until it is answered
};

/// The camera's notice about a filter, with a cross to close it.
class ZRAlertView_X : public kit::View {
 public:
  explicit ZRAlertView_X(const QString& text);
  void showInView();
  bool key(const QKeyEvent&) override;
};
