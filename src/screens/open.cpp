#include "screens/open.h"

#include "core/reply.h"
#include "kit/tasks.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "screens/above.h"
#include "screens/custom_alert_view.h"
#include "screens/pw_web_view_controller.h"
#include "screens/zr_normal_dialog_static.h"
#include "screens/zr_popup_view.h"
#include "voice/voice.h"

namespace screens {

void showToast(const QString& text) {
  if (!kit::isMainThread()) return kit::onMain([text] { showToast(text); });
  static std::weak_ptr<ZRNormalDialogStatic> shown;  // the window holds it
  auto toast = shown.lock();
  if (!toast) shown = toast = kit::make<ZRNormalDialogStatic>();
  toast->show(text);
}

std::shared_ptr<kit::View> showQuestion(const Question& question, std::function<void(int)> answered) {
  auto popup = kit::make<ZRPopupView>(question, std::move(answered));
  popup->showInWindow();
  return popup;
}

void showShareQuestion(const QString& content, bool askForFriends, std::function<void(int, bool)> answered) {
  kit::make<ZRPopShareView>(content, askForFriends, std::move(answered))->showInWindow();
}

void tellFailure(const Reply& reply, const char* otherwise) {
  const QString why = reply.message();
  showToast(why.isEmpty() ? kit::localized(otherwise) : why);
}

void silence() {
  voice::stop();
  above.stopVideo();
}

void showAlert(const QString& title, const QString& text, const QString& button) {
  std::make_shared<CustomAlertView>(title, text, QStringList{button})->show();
}

void openPage(const QString& url) {
  const QUrl page(url);
  if (!PWWebViewController::handOver(page, true)) push(std::make_shared<PWWebViewController>(page));
}

void openWebPage(const QString& url) {
  const QString scheme = QUrl(url).scheme();
  if (scheme == "http" || scheme == "https") openPage(url);
}

kit::Navigation* navController() {
  kit::Window* window = kit::Window::main();
  return window ? dynamic_cast<kit::Navigation*>(window->root()) : nullptr;
}

void push(std::shared_ptr<kit::Screen> screen, bool animated) {
  if (kit::Navigation* stack = navController()) stack->push(std::move(screen), animated);
}

}  // namespace screens
