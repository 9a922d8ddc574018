#pragma once

#include <vector>

#include "kit/forward.h"
#include "screens/zr_controller.h"

/// Greets a user with what has become of their account, and may tell their friends elsewhere. Nothing opens it
/// yet.
class ZRFirstUserGuideController : public ZRController {
 public:
  static QString moreSum(const QString& count);  // "123k", "4m"

 protected:
  void viewDidLoad() override;

 private:
  struct Fact {
    const char* key;
    std::shared_ptr<kit::Label> label;
    std::shared_ptr<kit::Spinner> spinner;  // until it is known
  };
  void addFact(const char* key, QPointF at, double wide);
  void updataUserInfo(const QJsonObject& data);
  void startClike();

  std::vector<Fact> facts_;
  std::shared_ptr<kit::Button> commentBtn_;  // selected: friends shall hear of it
};
