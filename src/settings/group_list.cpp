#include "settings/group_list.h"

#include "screens/zr_controller.h"

namespace {

constexpr double gap = 11;

std::shared_ptr<kit::View> lineAt(double y, double height) {
  auto end = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, height));
  end->add<kit::View>(QRectF(0, y, kit::screenWidth, 0.5))->setBackground(kit::look::hairline);
  return end;
}

}  // namespace

GroupList::GroupList(QRectF page) : TableView(page) {
  setBackground(QColor());
  setInsets({0, ZRController::barBottom, 0, 20});
  rowHeight = 45;
  setHeader(lineAt(gap - 0.5, gap));
  endWith(nullptr);
}

void GroupList::endWith(std::shared_ptr<kit::View> below) {
  auto end = lineAt(-0.5, below ? below->frame().bottom() : 1);  // over the last row's own
  if (below) end->addSubview(std::move(below));
  setFooter(end);
}

void GroupList::explain(const QString& text) {
  const QFont font = kit::font(14);
  const double height = kit::textSize(text, font, {300, 1000}).height();
  auto label = kit::make<kit::Label>(QRectF(10, 12, 300, height), text, font, kit::look::secondText);
  label->setAlignment(Qt::AlignHCenter);
  label->setLines(0);
  endWith(label);
}

std::shared_ptr<kit::TableCell> GroupList::makeRow(const QString& text, const kit::Picture& picture) {
  auto row = kit::make<kit::TableCell>();
  row->text().setText(text);
  if (!picture.isNull()) row->image().setImage(picture);
  return row;
}

std::shared_ptr<kit::Button> GroupList::addSwitch(kit::TableCell& row, std::function<void()> tapped) {
  auto made = kit::make<kit::Button>(QRectF(0, 0, 55, 35), std::move(tapped));
  made->setBackgroundImage(kit::Picture::named("setSwitchOff.png"));
  made->setBackgroundImage(kit::Picture::named("setSwitchOn.png"), kit::Button::State::Selected);
  row.setAccessoryView(made);
  row.setHighlights(false);
  return made;
}
