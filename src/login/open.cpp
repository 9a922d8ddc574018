#include "login/open.h"

#include "kit/screen.h"
#include "kit/text_table.h"
#include "screens/open.h"
#include "screens/zr_dialog.h"

namespace login {

void askToLogIn(double top) {
  static std::weak_ptr<ZRDialog> shown;
  if (auto last = shown.lock()) last->removeFromSuperview();
  kit::Navigation* stack = screens::navController();
  if (!stack) return;
  auto dialog = kit::make<ZRDialog>(kit::localized("TKN_LOGIN_TITLE"), QRectF(20, top, 282, 200),
                                    kit::localized("TKN_LOGIN_CONTENT"), kit::localized("TKN_LOGIN_NO"),
                                    kit::localized("TKN_LOGIN_OK"));
  dialog->okbt->on_tap = [card = dialog.get()] {
    card->removeFromSuperview();
    openLoginMethods();
  };
  dialog->showInView(*stack->view());
  shown = dialog;
}

void openLoginMethods() { screens::notBuiltYet(); }
void openFirstFollows() { screens::notBuiltYet(); }
void openLink(const Link& link, std::weak_ptr<ZRLinkDelegate>) { screens::notBuiltYet(link.name); }

}  // namespace login
