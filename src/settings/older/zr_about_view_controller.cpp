#include "settings/older/zr_about_view_controller.h"

#include <QRegularExpression>
#include <QUrl>

#include "kit/outside.h"
#include "kit/text_table.h"
#include "protocol/properties.h"
#include "screens/zr_action_label.h"
#include "settings/about7_view_controller.h"

using kit::localized;

void ZRAboutViewController::viewDidLoad() {
  createBgColor(1);
  const double y = view()->height() >= kit::tallScreen ? 380 : 350;
  addLine({13, 84, 294, 30}, localized("TKN_ABOUTVELLIC"), 17, kit::look::text);
  addLine({13, kit::isEnglish() ? 150.0 : 124.0, 294, 130}, localized("TKN_QUARVOREADME"), 14,
          kit::look::secondText);
  addLink(y - 30, "TKN_ABOUT_HOMEPAGE", QUrl(Properties::getHelpUrl()).host());
  addLine({13, y, 294, 20}, settings::versionText(), 16, kit::look::secondText);
  addLine({13, y + 35, 294, 20}, localized("TKN_COMPANY") + ' ' + localized("TKN_COPYRIGHT"), 12, kit::look::hint);
  addLine({13, y + 60, 294, 20}, localized("TKN_COPYRIGHT_EN"), 12, kit::look::hint);
  initBasicTitle(localized("TKN_MOBILVELLIC"));
  initLeftButton();
}

void ZRAboutViewController::addLine(QRectF frame, const QString& text, double size, QColor color) {
  view()->add<kit::Label>(frame, text, kit::font(size), color)->setLines(0);
}

void ZRAboutViewController::addLink(double y, const char* title, const QString& link) {
  addLine({13, y, 90, 20}, localized(title), 14, kit::look::secondText);
  auto label = view()->add<ZRActionLabel>(QRectF(103, y, 204, 20), link, kit::font(14), kit::look::accent);
  label->labelDidClicked = [](ZRActionLabel& tapped) { kit::outside::open(QUrl(addressOf(tapped.text()))); };
}

QString ZRAboutViewController::addressOf(const QString& link) {
  static const QRegularExpression scheme("^[a-z][a-z0-9+.-]*:", QRegularExpression::CaseInsensitiveOption);
  return scheme.match(link).hasMatch() ? link : "http://" + link;
}
