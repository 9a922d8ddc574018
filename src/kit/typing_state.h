#pragma once

#include <QPointer>

#include "kit/native_text.h"
#include "kit/text_input.h"
#include "kit/window.h"

namespace kit {

/// What a text input keeps.
struct TextInput::Native : NativeText {
  using NativeText::NativeText;
  std::shared_ptr<Label> placeholder;
  std::shared_ptr<View> panel;
  std::weak_ptr<View> menu;   // over the text, for no longer than it is typed into
  QPointer<Window> typingIn;  // set while this is the first responder
  bool wanted = false;        // asked to become it before there was a window
  bool byPage = false;        // has become it so, and the user hasn't touched it yet
  QMarginsF insets;
  Keyboard keyboard = Keyboard::Text;
  int anchor = 0;      // where a selection by dragging began
  bool quiet = false;  // the change comes from code
};

}  // namespace kit
