#include "settings/open.h"

#include "screens/open.h"
#include "settings/zr_ask_report_view_controller.h"
#include "settings/zr_choose_back_view_controller.h"
#include "settings/zr_new_user_guide_controller.h"
#include "settings/zr_seting_view_controller.h"

namespace settings {

void openMenu() { screens::push(std::make_shared<ZRSetingViewController>()); }
void openBackgrounds() { screens::push(std::make_shared<ZRChooseBackViewController>()); }
std::shared_ptr<kit::Screen> makeNewUserGuide() { return std::make_shared<ZRNewUserGuideController>(); }

void openReport(const QString& placeId) {
  screens::silence();
  screens::push(std::make_shared<ZRAskReportViewController>(placeId));
}

}  // namespace settings
