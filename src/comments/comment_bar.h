#pragma once

#include "comments/open.h"
#include "kit/forward.h"
#include "kit/text_input.h"

namespace comments {

/// A field above the keyboard for one comment, over whatever is on the screen. It goes once the comment has been
/// sent, or when the user taps beside it.
class CommentBar : public kit::View {
 public:
  static void show(kit::Window&, const About&);
  explicit CommentBar(const About& about) : about_(about) {}

 private:
  void build(kit::Window&);
  void place(double seconds);
  void send();
  void close();

  About about_;
  std::shared_ptr<kit::View> bar_;
  std::shared_ptr<kit::GrowingTextView> field_;
  std::shared_ptr<kit::Button> send_;
  std::shared_ptr<void> listening_;
  double keyboardHeight_ = 0, fieldHeight_ = 34;
};

}  // namespace comments
