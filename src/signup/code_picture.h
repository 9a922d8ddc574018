#pragma once

#include "kit/button.h"

namespace signup {
class FormCard;
}

/// A code that only people can read, at the end of the card's last row. A tap brings another, and so does the link
/// below the card.
class CodePicture : public kit::Button {
 public:
  static void addTo(kit::View& page, signup::FormCard&);
  using Button::Button;

 private:
  void refreshAuthCode();
};
