#pragma once

#include "effects/grip.h"
#include "effects/steps.h"

namespace effects {

/// One tool of the editor: what it shows below the picture, and what taking hold of the picture changes.
struct Tool {
  static constexpr double height = 133;  // of its panel
  const char *picture, *name;
  std::shared_ptr<kit::View> (*makePanel)(const std::shared_ptr<Steps>&);
  void (*grip)(Edits&, const Grip::Change&, QSize original);  // way in shares of the square; null: nothing
  void (*drawGuide)(QPainter&, const Edits&, double side);    // over the picture while it is held; null: none
};
extern const std::array<Tool, 6> tools;

}  // namespace effects
