#pragma once

#include <QStringList>

#include "kit/scroll_view.h"

/// Ready-made phrases to comment with, in place of the keyboard.
class PhrasePanel : public kit::ScrollView {
 public:
  static QStringList phrases();  // the server's; any thread

  PhrasePanel(const QStringList& phrases, const std::function<void(const QString&)>& choose);
};
