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

/// Where the service's app is missing, the user can paste the message anywhere else.
void send(const Messenger::Message& message, std::function<void(Sent)> told) {
  if (!messenger().isInstalled()) {
    kit::outside::setClipboard(message.text + ' ' + message.page.toString());
    return screens::showAlert(localized("TKN_ALERT_TIP"), localized("TKN_NO_WEIXIN"), localized("TKN_OK"));
  }
  if (!messenger().canShare()) screens::showToast(localized("TKN_WEIXIN_VERSION_ALERT"));
  messenger().send(message, std::move(told));
}

void tellResult(Sent sent) {
  const bool isSent = sent == Sent::Yes;
  screens::showToast(localized(isSent ? "TKN_SHARE_WEIXIN_SUCCESS" : "TKN_SHARE_WEIXIN_FAILED"));
}

}  // namespace

void sendReqInfo(const QString& info, const QString& title) {
  send({.title = title, .text = info, .page = mobileSite}, [](Sent sent) {
    if (sent == Sent::Failed) screens::showToast(localized("TKN_SHARE_WEIXIN_FAILED"));
  });
}

void sendImageContentToWeb(const kit::Picture& thumbnail, const QString& title, const QString& info,
                           const QString& url) {
  send({.title = title, .text = info, .thumbnail = thumbnail.image, .page = url, .toEveryone = true}, tellResult);
}

}  // namespace shell
