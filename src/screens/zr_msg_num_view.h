#pragma once

#include "kit/image_view.h"
#include "kit/label.h"

/// The red badge with a number of unread things.
class ZRMsgNumView : public kit::View {
 public:
  explicit ZRMsgNumView(QPointF at);

  void LoadView(const QString& count);  // none, "" and "0" hide it; from 100 on it says "99+"
  const QString& count() const { return count_; }

 private:
  QString count_;
  std::shared_ptr<kit::Label> label_;
};
