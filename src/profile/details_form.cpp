#include "profile/details_form.h"

#include "core/reply.h"
#include "kit/text_table.h"
#include "screens/open.h"
#include "screens/service_picture.h"
#include "screens/view_extras.h"

constexpr double margin = 15, textTop = 12;

DetailsForm::DetailsForm(QRectF frame) : ScrollView(frame) { setBounces(true); }

void DetailsForm::addLine(double x) {
  add<View>(QRectF(x, y_, width() - x, 0.5))->setBackground(kit::look::hairline);
}

void DetailsForm::beginBlock() {
  y_ += margin;
  isNewBlock_ = true;
}

DetailsForm::Row DetailsForm::addRow(const QString& caption, double high, double top) {
  const QFont font = kit::font(16);
  auto row = add<View>(QRectF(0, y_, width(), high));
  row->setBackground(kit::look::card);
  const double wide = std::ceil(kit::textSize(caption, font).width()), x = margin + wide + 8;
  row->add<kit::Label>(QRectF(margin, top, wide, 20), caption, font, kit::look::secondText)->setTouchable(false);
  addLine(std::exchange(isNewBlock_, false) ? 0 : margin);
  y_ += high;
  addLine(0);
  setContentSize({width(), y_ + 20});
  return {row, x, width() - x - margin};
}

std::shared_ptr<kit::Label> DetailsForm::addText(const QString& caption, const QString& text) {
  const QFont font = kit::font(16);
  const double wide = width() - 2 * margin - 8 - std::ceil(kit::textSize(caption, font).width());
  const double high = std::max(20.0, std::ceil(kit::textSize(text, font, {wide, 2000}).height()));
  const Row row = addRow(caption, high + 2 * textTop);
  return screens::buildLabel(*row.view, text, QRectF(row.x, textTop, row.width, high), font, kit::look::text);
}

void DetailsForm::addNetworks(const QJsonObject& connection_info) {
  constexpr int most = 5;
  constexpr double side = 50, step = 62;
  int shown = 0;
  for (const QJsonValue network : reply::list(connection_info, "lists")) {
    const kit::Picture logo = screens::servicePicture(reply::text(network, "ntype"));
    if (logo.isNull() || shown == most) continue;
    auto button = add<kit::Button>(QRectF(10 + step * shown++, y_ + margin, side, side),
                                   [page = reply::text(network, "third_link")] { screens::openWebPage(page); });
    button->setImage(logo);
  }
  if (shown == 0) return;
  y_ += margin + side;
  setContentSize({width(), y_ + 20});
}

QString constellation(const QString& birthday) {
  static const struct {
    int firstDay;
    const char* sign;
  } signs[] = {{22, "TKN_CAPRICORN"}, {21, "TKN_AQUARIUS"}, {20, "TKN_PISCES"},  {21, "TKN_ARIES"},
               {21, "TKN_TAURUS"},    {22, "TKN_GEMINI"},   {22, "TKN_CANCER"},  {23, "TKN_LEO"},
               {24, "TKN_VIRGO"},     {24, "TKN_LIBRA"},    {24, "TKN_SCORPIO"}, {23, "TKN_SAGITTARIUS"},
               {22, "TKN_CAPRICORN"}};  // each begins in the month of its number
  const int month = birthday.section('-', 1, 1).toInt(), day = birthday.section('-', 2, 2).toInt();
  if (month < 1 || month > 12) return {};
  return kit::localized(signs[day >= signs[month].firstDay ? month : month - 1].sign);
}
