#pragma once

#include "kit/button.h"

/// A strip that keeps a voice comment which couldn't be sent.
class UnsentVoice : public kit::View {
 public:
  static constexpr double high = 40;
  UnsentVoice(int seconds, std::function<void()> again, std::function<void()> drop);
};
