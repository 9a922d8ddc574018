#include "login/older/open.h"

#include "login/older/zr_reg_login_bar_view.h"

namespace login {

std::shared_ptr<kit::View> makeVisitorBar() { return kit::make<ZRRegLoginBarView>(QRectF(0, 0, 320, 100)); }

}  // namespace login
