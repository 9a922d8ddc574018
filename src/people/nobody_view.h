#pragma once

#include "kit/view.h"

/// What a list of people shows in place of rows: a picture, and a text below it.
class NobodyView : public kit::View {
 public:
  NobodyView(double top, const char* picture, const QString& text);
};
