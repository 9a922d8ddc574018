#include "settings/older/open.h"

#include "screens/open.h"
#include "settings/older/zr_me_setting_view_controller.h"

namespace settings {

void openOlderMenu() { screens::push(std::make_shared<ZRMeSettingViewController>()); }

}  // namespace settings
