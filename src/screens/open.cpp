#include "screens/open.h"

#include "kit/dialogs.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "screens/zr_normal_dialog_static.h"

namespace screens {

void showToast(const QString& text) {
  static std::weak_ptr<ZRNormalDialogStatic> shown;  // the window holds it
  auto toast = shown.lock();
  if (!toast) shown = toast = kit::make<ZRNormalDialogStatic>();
  toast->show(text);
}

void showQuestion(const Question& question, std::function<void(int)> answered) {
  kit::ask(question.title, question.content, question.left, question.right,
           [answered](bool yes) { answered(yes ? 1 : 0); });
}

void showShareQuestion(const QString& content, bool askForFriends, std::function<void(int, bool)> answered) {
  kit::ask({}, content, kit::localized("TKN_CANCEL"), kit::localized("TKN_OK"),
           [=](bool yes) { answered(yes ? 1 : 0, askForFriends); });
}

void showAlert(const QString& title, const QString& text, const QString& button) {
  std::make_shared<kit::Alert>(title, text, QStringList{button})->show();
}

void openPage(const QString&) { notBuiltYet(); }

kit::Navigation* navController() {
  kit::Window* window = kit::Window::main();
  return window ? dynamic_cast<kit::Navigation*>(window->root()) : nullptr;
}

void push(std::shared_ptr<kit::Screen> screen, bool animated) {
  if (kit::Navigation* stack = navController()) stack->push(std::move(screen), animated);
}

std::shared_ptr<kit::View> makeOlderPostHeader(std::shared_ptr<EventDataObject>) {
  return kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 44));
}

void notBuiltYet(const QString& what) {
  const QString text = kit::localized("TKN_NOT_BUILT_YET");
  showToast(what.isEmpty() ? text : what + "\n" + text);
}

}  // namespace screens
