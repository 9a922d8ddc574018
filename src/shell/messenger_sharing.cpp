#include "core/utilities.h"
#include "kit/outside.h"
#include "kit/picture.h"
#include "kit/text_table.h"
#include "shell/open.h"

using kit::localized;
using kit::outside::messenger;
using kit::outside::Messenger;
using kit::outside::Sent;

namespace shell {
namespace {

const QUrl mobileSite("https://m.quarvo.example");

/// Says what is missing. The message goes out all the same: the service's app answers for it.
void verifyWXApp() {
  if (!messenger().isInstalled())
    kit::outside::open(messenger().installPage());
  else if (!messenger().canShare())
    ZRUtilities::showMessage(localized("TKN_WEIXIN_VERSION_ALERT"), false);
}

void tellResult(Sent sent) {
  const bool isSent = sent == Sent::Yes;
  ZRUtilities::showMessage(localized(isSent ? "TKN_SHARE_WEIXIN_SUCCESS" : "TKN_SHARE_WEIXIN_FAILED"), isSent);
}

}  // namespace

void sendReqInfo(const QString& info, const QString& title) {
  verifyWXApp();
  messenger().send({.title = title, .text = info, .page = mobileSite}, [](Sent sent) {
    if (sent == Sent::Failed) ZRUtilities::showMessage(localized("TKN_SHARE_WEIXIN_FAILED"), false);
  });
}

void sendImageContentToWeb(const kit::Picture& thumbnail, const QString& title, const QString& info,
                           const QString& url) {
  verifyWXApp();
  messenger().send({.title = title, .text = info, .thumbnail = thumbnail.image, .page = url, .toEveryone = true},
                   tellResult);
}

}  // namespace shell
