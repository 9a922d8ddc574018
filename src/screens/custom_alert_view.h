#pragma once

#include "kit/dialogs.h"

/// The system's alert in the client's own look. The title is for whoever reads the code: it isn't shown.
class CustomAlertView : public kit::Alert {
 public:
  using Alert::Alert;
  bool bolUILeft = false;  // the message begins at the left
};

/// The system's action sheet in the client's own look.
class CustomActionSheet : public kit::ActionSheet {
 public:
  using ActionSheet::ActionSheet;
};
