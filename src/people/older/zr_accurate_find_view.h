#pragma once

#include "kit/text_input.h"

/// Asks for a text to find people by.
class ZRAccurateFindView : public kit::View {
 public:
  explicit ZRAccurateFindView(QRectF frame);
  std::function<void(const QString& keyword)> doAccurateSearch;

 private:
  void search();
  std::shared_ptr<kit::TextField> inputField_;
};
