#include "screens/older/utility_messages.h"

#include "kit/tasks.h"
#include "kit/text_table.h"
#include "screens/open.h"

namespace ZRUtilities {

void showMessage(const QString& text, bool success) {
  if (text.isEmpty() && success) return;  // what went well is no unknown error
  screens::showToast(text.isEmpty() ? kit::localized("TKN_UNKNOWN_ERROR") : text);
}

void showMessage(const QString& text) { showMessage(text, false); }
void showToast(const QString& text) { showMessage(text, false); }

void showRegistMsg(const kit::Picture& titlePicture, const QString& title, const QString& content,
                   const QString& leftBtn, const QString& rightBtn, std::function<void(int)> answered) {
  kit::onMain([question = screens::Question{titlePicture, title, content, leftBtn, rightBtn},
               answered = std::move(answered)] { screens::showQuestion(question, answered); });
}

void showShareMsg(const QString& content, bool isShareButton, std::function<void(int, bool)> answered) {
  kit::onMain([content, isShareButton, answered = std::move(answered)] {
    screens::showShareQuestion(content, isShareButton, answered);
  });
}

void showAlert(const QString& text) {
  kit::onMain([text] { screens::showAlert(kit::localized("TKN_ALERT_TIP"), text, kit::localized("TKN_OK")); });
}

}  // namespace ZRUtilities
