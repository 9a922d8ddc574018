#pragma once

#include "kit/view.h"

/// The outside services with which a newcomer may log in instead.
class OtherWays : public kit::View {
 public:
  explicit OtherWays(double top);
};
