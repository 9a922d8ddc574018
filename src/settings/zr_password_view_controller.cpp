#include "settings/zr_password_view_controller.h"

#include "core/preference_manager.h"
#include "core/session_info.h"
#include "core/strings.h"
#include "core/utilities.h"
#include "kit/text_input.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "protocol/profile.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "shell/open.h"

using kit::localized;

namespace {

constexpr int shortest = 6, longest = 16;

/// What is wrong with it; null: nothing.
const char* fault(const QString& password, const QString& again) {
  if (password.isEmpty() || again.isEmpty()) return "TKN_PWD_ATLEAST6";
  if (password != again) return "TKN_NOTMATCH";
  if (password.size() < shortest) return "TKN_PWD_ATLEAST6";
  return ZRUtilities::passwordCheck(password) ? nullptr : "TKN_INPUT_INCORRECT";
}

}  // namespace

void ZRPasswordViewController::viewDidLoad() {
  SetVersion7BgColor();
  auto form = view()->add<kit::ScrollView>(view()->bounds());
  form->setInsets({0, barBottom, 0, 0});
  form->setBounces(true);
  createView({0, 13, kit::screenWidth, 89}, kit::look::card, *form);
  for (const QRectF& line : {QRectF(0, 12, 320, 0.5), QRectF(15, 57, 305, 0.5), QRectF(0, 102, 320, 0.5)})
    createView(line, kit::look::hairline, *form);
  npwTF_ = addField(*form, 21, "TKN_ENTERPWD");
  npwTF_->setReturnKey(kit::ReturnKey::Next);
  npwTF_->on_return = [this] { anpwTF_->becomeFirstResponder(); };
  anpwTF_ = addField(*form, 66, "TKN_CONFIRMNEWPWD");
  anpwTF_->setReturnKey(kit::ReturnKey::Done);
  anpwTF_->on_return = [this] { anpwTF_->resignFirstResponder(); };
  auto rule = form->add<kit::Label>(QRectF(0, 115, kit::screenWidth, 20), localized("TKN_PWD_RULE"), kit::font(14),
                                    kit::look::secondText);
  rule->setAlignment(Qt::AlignHCenter);
  form->setContentSize({kit::screenWidth, rule->frame().bottom()});
  initBasicTitle(localized("TKN_PWDSETTING"));
  initLeftButton();
  getRightBtnOnlyWithTitle(localized("TKN_OK_NEW_PASSWORD11"))->takesReturn = true;
}

std::shared_ptr<kit::TextField> ZRPasswordViewController::addField(kit::View& form, double y, const char* hint) {
  auto field = form.add<kit::TextField>(QRectF(15, y, 285, 28));
  field->setSecure(true);
  field->setFont(kit::font(16));
  field->setPlaceholder(localized(hint));
  field->on_change = [field = field.get()] {
    if (field->text().size() > longest) field->setText(field->text().left(longest));
  };
  return field;
}

void ZRPasswordViewController::ok() {
  const QString password = anpwTF_->text();
  if (const char* wrong = fault(npwTF_->text(), password)) return screens::showToast(localized(wrong));
  kit::Window::main()->endEditing();
  screens::change(
      *this, [password] { return ZRJsonCenter::vl_pwChangeWithNewPw(password); },
      [this, password](const Reply& reply) {
        if (!reply.ok() || reply::text(reply.data(), "password") != "SUCCESS") return screens::tellFailure(reply);
        keep(password);
        back();
        screens::showToast(localized("TKN_UPDATESUCCESS"));
      });
}

/// For the logins to come.
void ZRPasswordViewController::keep(const QString& password) {
  const QString enciphered = core::encipherPassword(password).value_or(QString());
  session().password = enciphered;
  preferences().setPassword(enciphered);
  shell::saveAccountInfo();
}
