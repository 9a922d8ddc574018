#pragma once

#include <QVariantMap>

#include "kit/label.h"
#include "kit/tasks.h"

class ZR7HeadView;

/// Says who is the newest fan, beside the button that leads to them, for a while. A tap opens the fan's home page.
class FanPopView : public kit::View {
 public:
  explicit FanPopView(QPointF at);
  void show(const QVariantMap& fan);

 private:
  void clikePoView();

  QVariantMap fansDic_;
  kit::Delayed going_;
  std::shared_ptr<ZR7HeadView> avatar_;
  std::shared_ptr<kit::Label> name_, joined_;
};
