#include "login/account_form.h"

#include "kit/image_view.h"

namespace login {

constexpr double rowHeight = 40;

AccountForm::AccountForm(double top, const QString& accountHint, const QString& passwordHint)
    : View({10, top, 300, 2 * rowHeight}) {
  add<kit::ImageView>(bounds(), kit::Picture::named("regist_input_back.png"));
  add<View>(QRectF(10, rowHeight, 290, 0.5))->setBackground(kit::look::hairline);
  account = addField(0, accountHint);
  account->setKeyboard(kit::Keyboard::Email);
  account->setReturnKey(kit::ReturnKey::Next);
  account->on_return = [this] { password->becomeFirstResponder(); };
  password = addField(rowHeight, passwordHint);
  password->setSecure(true);
  password->setReturnKey(kit::ReturnKey::Done);
  password->on_return = [this] { on_done(); };
}

std::shared_ptr<kit::TextField> AccountForm::addField(double top, const QString& hint) {
  auto field = add<kit::TextField>(QRectF(10, top, 280, rowHeight));
  field->setFont(kit::font(16));
  field->setPlaceholder(hint);
  return field;
}

}  // namespace login
