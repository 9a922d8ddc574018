#pragma once

#include <map>

#include "kit/scroll_view.h"

namespace photo {

/// Pages side by side, of which one shows. A drag, the wheel or an arrow key turns them. Those beside it are made
/// ahead, so that no turn waits, and lie as far down as it does.
class PostPages : public kit::ScrollView {
 public:
  explicit PostPages(QRectF frame);

  std::function<std::shared_ptr<kit::View>(int page)> make_page;  // as high as it needs
  std::function<void(int page)> on_turn;

  void show(int count, int page);
  void remake(int page);          // what it shows has changed; one that isn't there is made when its turn comes
  void fit(int page);             // its height has changed
  kit::View* at(int page) const;  // null: not there

 protected:
  void didScroll() override;

 private:
  struct Page {
    std::shared_ptr<kit::ScrollView> scroller;
    std::shared_ptr<kit::View> content;
  };
  void arrange();
  void add(int page);
  void align();

  std::map<int, Page> pages_;
  int count_ = 0, shown_ = -1;
};

}  // namespace photo
