#pragma once

#include "kit/scroll_view.h"

namespace kit {

/// The thin bar that says where in its content a scroll view is, while it moves. It lies beside the content and
/// is none of the view's subviews.
class ScrollIndicator : public QQuickItem {
 public:
  explicit ScrollIndicator(ScrollView&);
  void show();
  void place(double gone, double way, Qt::Orientation);

 protected:
  QSGNode* updatePaintNode(QSGNode*, UpdatePaintNodeData*) override;

 private:
  ScrollView& view_;
  double rested_ = 0;  // seconds since the last movement
  bool shown_ = false;
};

}  // namespace kit
