#pragma once

#include "kit/button.h"

/// Whether the user agrees to the terms, which at first they do, and the way to read them.
class TermsBox : public kit::View {
 public:
  explicit TermsBox(double top);
  bool isAgreed() const { return agreed_; }

 private:
  void setAgreed(bool);
  void openTerms();

  std::shared_ptr<kit::Button> box_;
  bool agreed_ = true;
};
