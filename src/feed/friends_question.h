#pragma once

#include <memory>

#include "kit/forward.h"

namespace feed {

/// Suggests to everybody once, in the first feed they see here, to look for friends. Who first comes through a
/// microblog hears that friends from there may be here, too.
class FriendsQuestion {
 public:
  ~FriendsQuestion() { withdraw(); }
  void ask();       // if it is due
  void withdraw();  // it is asked another time, unless it was answered

 private:
  std::weak_ptr<kit::View> shown_;
};

}  // namespace feed
