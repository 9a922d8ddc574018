#pragma once

#include "kit/button.h"
#include "screens/open.h"

/// A question with a picture, over everything. `screens::showQuestion` shows it.
class ZRPopupView : public kit::View {
 public:
  ZRPopupView(const screens::Question&, std::function<void(int button)> answered);
  void showInWindow();
};

/// The question before a service is linked. `screens::showShareQuestion` shows it.
class ZRPopShareView : public kit::View {
 public:
  ZRPopShareView(const QString& content, bool askForFriends,
                 std::function<void(int button, bool shareWithFriends)> answered);
  void showInWindow();

 private:
  void addCheckBox(double top);

  std::shared_ptr<kit::View> card_;
  std::shared_ptr<kit::Button> checkBox_;
};
