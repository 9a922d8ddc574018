#include "signup/picture_code_page.h"

#include "kit/text_table.h"
#include "signup/code_picture.h"
#include "signup/form.h"

void PictureCodePage::viewDidLoad() {
  SetVersion7BgColor();
  signup::endTypingByTap(*view());
  auto card = view()->add<signup::FormCard>(kit::statusBand + 56);
  authcodeTextField_ = card->addField({nullptr, "TKN_ENTERVERIFICATIONCODE"});
  CodePicture::addTo(*view(), *card);
  card->on_done = [this] { finish(); };
  signup::addMainButton(*view(), card->frame().bottom() + 44, "TKN_SEND", [this] { finish(); });
  initBasicTitle(kit::localized("TKN_COPY_THE_CODE"));
  initLeftButton();
}

void PictureCodePage::viewDidAppear(bool animated) {
  ZRController::viewDidAppear(animated);
  authcodeTextField_->becomeFirstResponder();
}

void PictureCodePage::finish() {
  const QString code = authcodeTextField_->text().trimmed();
  if (!signup::isFaultless({{code.isEmpty(), "TKN_CAPT_NULL"}})) return;
  const Typed typed = typed_;
  back();
  typed(code);
}
