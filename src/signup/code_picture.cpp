#include "signup/code_picture.h"

#include "core/picture_decoder.h"
#include "kit/http.h"
#include "protocol/properties.h"
#include "screens/busy.h"
#include "signup/form.h"

static kit::Picture fetch() {
  constexpr qint64 largest = 1 << 20;
  const kit::http::Reply reply = kit::http::send({.url = Properties::getAuthCodeUrl(), .limit = largest});
  return reply.ok() ? core::decodePicture(reply.body) : kit::Picture();
}

void CodePicture::addTo(kit::View& page, signup::FormCard& card) {
  auto picture = card.add<CodePicture>(QRectF(card.width() - 73, card.height() - 38.5, 65, 31));
  picture->on_tap = [picture = picture.get()] { picture->refreshAuthCode(); };
  picture->refreshAuthCode();
  auto link = signup::addLink(page, {0, card.frame().bottom() + 8}, "TKN_REGISTER_REFRESHCODE", picture->on_tap);
  link->setFrame(link->frame().translated(314 - link->width(), 0));
}

void CodePicture::refreshAuthCode() {
  setBackgroundImage({});
  screens::work(*this, fetch, [this](const kit::Picture& code) { setBackgroundImage(code); });
}
