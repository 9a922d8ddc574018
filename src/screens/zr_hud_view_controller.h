#pragma once

#include "kit/controls.h"

/// The one progress overlay: a spinner and a line of text over a screen. Unless told otherwise it takes all
/// touches of the window but those that go back, for as long as it is in one.
class ZRHudViewController : public kit::View {
 public:
  ZRHudViewController();
  ~ZRHudViewController() override;

  bool needBlock = true;  // set before it is shown
  void presentHUD(const QString& text, kit::View& over);
  void killHUD();  // takes it away

 protected:
  void didMoveToWindow() override;

 private:
  void unblock();

  std::shared_ptr<kit::Spinner> spinner_;
  std::shared_ptr<kit::Label> textLabel_;
  std::shared_ptr<kit::View> blockView_;
};
