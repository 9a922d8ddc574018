#pragma once

#include "kit/button.h"
#include "kit/scroll_view.h"

namespace kit {

/// Dims the screen, holds all touches and keys, and carries a dialog's card with its texts and buttons.
class DialogLayer : public View {
 public:
  enum class Place { Middle, Bottom };
  explicit DialogLayer(Place);

  void addText(const QString&, const QFont&, QColor);
  void addButton(const QString& title, QColor, bool bold = false);
  void setContent(std::shared_ptr<View>);  // between texts and buttons

  std::function<void(int button)> on_press;
  int cancel = -1, proposed = -1;  // what Escape and Return press
  std::shared_ptr<View> card;

  void enter();
  void leave(bool animated, std::function<void()> gone);
  void endLeaving();  // at once, if it is on its way out

  View* hitTest(QPointF) override;
  bool touch(const Touch&) override;
  bool key(const QKeyEvent&) override;

 protected:
  void layoutSubviews() override;

  virtual void mark(Button&, bool on);  // the one that keys have chosen

  // For a layout of one's own.
  std::shared_ptr<View> panel_;
  std::shared_ptr<ScrollView> texts_;  // as much as fits; the rest scrolls
  std::shared_ptr<View> content_;
  std::vector<std::shared_ptr<Button>> buttons_;

 private:
  double fillPanel(View& panel, double wide, std::vector<int> buttons);
  void placeButtons(View& panel, double wide, const std::vector<int>& buttons, double& y);
  void highlight(int button);
  void slide(bool in);

  Place place_;
  std::function<void()> gone_;         // set while it leaves
  std::shared_ptr<View> cancelPanel_;  // a sheet's cancel button lies apart
  std::vector<std::shared_ptr<View>> lines_;
  int highlighted_ = -1;
};

}  // namespace kit
