#include "signup/terms_box.h"

#include "core/utilities.h"
#include "kit/text_table.h"
#include "protocol/account.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "signup/form.h"
#include "signup/zr_terms_of_service_controller.h"

using kit::localized;

TermsBox::TermsBox(double top) : View({0, top, kit::screenWidth, 30}) {
  const QString text = localized("TKN_REGISTER_AGREE");
  const double width = 22 + ZRUtilities::getTxtLength(text, 12, 0);
  box_ = add<kit::Button>(QRectF(12, 0, width, 30), [this] { setAgreed(!agreed_); });
  box_->setTitle(text);
  box_->setTitleColor(kit::look::secondText);
  box_->setTitleInsets({5, 0, 0, 0});
  box_->setFont(kit::font(12));
  box_->setAlignment(Qt::AlignLeft | Qt::AlignVCenter);
  signup::addLink(*this, {10 + width, 0}, "TKN_REGISTER_XIEYI", [this] { openTerms(); });
  setAgreed(true);
}

void TermsBox::setAgreed(bool agreed) {
  agreed_ = agreed;
  box_->setImage(kit::Picture::named(agreed ? "regist_blue_gou.png" : "regist_gray_gou.png"));
}

void TermsBox::openTerms() {
  screens::busy(*this, ZRJsonCenter::vl_getTermsOfServiceURL, [](const Reply& reply) {
    screens::push(std::make_shared<ZRTermsOfServiceController>(reply::text(reply.data(), "url")));
  });
}
