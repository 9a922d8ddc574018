#pragma once

#include "kit/text_input.h"

namespace login {

/// A card with a field for the account and one for the password. Return leads from one to the other, and on.
class AccountForm : public kit::View {
 public:
  AccountForm(double top, const QString& accountHint, const QString& passwordHint);

  std::function<void()> on_done;
  std::shared_ptr<kit::TextField> account, password;

 private:
  std::shared_ptr<kit::TextField> addField(double top, const QString& hint);
};

}  // namespace login
