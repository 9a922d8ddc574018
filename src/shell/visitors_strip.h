#pragma once

#include <QJsonArray>
#include <array>

#include "kit/view.h"

class ZR7HeadView;

/// The latest visitors of the user's page, with a red dot on those who are new.
class VisitorsStrip : public kit::View {
 public:
  VisitorsStrip();

  std::function<void()> clickVistors;
  void show(const QJsonArray& visitors, int newOnes);  // nobody: the strip hides
  void clearVisitorTips();                             // nobody is new any more

 private:
  struct Visitor {
    std::shared_ptr<ZR7HeadView> head;
    std::shared_ptr<kit::View> dot;
  };
  std::array<Visitor, 5> visitors_;
  std::shared_ptr<kit::View> arrow_;
};
