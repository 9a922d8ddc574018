#include "kit/outside.h"
#include "kit/picture.h"
#include "kit/text_table.h"
#include "screens/open.h"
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
    screens::showToast(localized("TKN_WEIXIN_VERSION_ALERT"));
}

void tellResult(Sent sent) {
  const bool isSent = sent == Sent::Yes;
  screens::showToast(localized(isSent ? "TKN_SHARE_WEIXIN_SUCCESS" : "TKN_SHARE_WEIXIN_FAILED"));
}

}  // namespace

void sendReqInfo(const QString& info, const QString& title) {
  verifyWXApp();
  messenger().send({.title = title, .text = info, .page = mobileSite}, [](Sent sent) {
    if (sent == Sent::Failed) screens::showToast(localized("TKN_SHARE_WEIXIN_FAILED"));
  });
}

void sendImageContentToWeb(const kit::Picture& thumbnail, const QString& title, const QString& info,
                           const QString& url) {
  verifyWXApp();
  messenger().send({.title = title, .text = info, .thumbnail = thumbnail.image, .page = url, .toEveryone = true},
                   tellResult);
}

}  // namespace shell
