#pragma once

#include "kit/dialogs.h"

/// The system's alert in the client's own look. The title is for whoever reads the code: it isn't shown.
class CustomAlertView : public kit::Alert {
 public:
  CustomAlertView(const QString& title, const QString& message, const QStringList& buttons);
  void setBolUILeft(bool);  // the message begins at the left
};

/// The system's action sheet in the client's own look.
class CustomActionSheet : public kit::ActionSheet {
 public:
  CustomActionSheet(const QString& title, Buttons);
};
