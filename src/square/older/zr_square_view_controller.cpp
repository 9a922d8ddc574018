#include "square/older/zr_square_view_controller.h"

#include "core/session_info.h"
#include "kit/text_table.h"
#include "square/open.h"

constexpr double tabsHeight = 50;

void ZRSquareViewController::loadView() {
  const double height = ZRAppState::getScreenHeight() - tabsHeight;
  setView(kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, height)));
}

void ZRSquareViewController::viewDidLoad() {
  session().lastLaunch = QDateTime::currentDateTime();
  SquarePage::viewDidLoad();
  list_->setFrame(belowBar());
  initBasicTitle(kit::localized("TKN_FOCUS"));
  initLeftButton(false, {}, kit::Picture::named("square_find.png"));
  initRightFresh();
}

void ZRSquareViewController::leftClick() { square::openFind(); }
