#include "screens/zr_dialog.h"

#include "kit/image_view.h"
#include "kit/text_table.h"

ZRDialog::ZRDialog(const QString& title, QRectF frame, const QString& message, const QString& cancel,
                   const QString& ok)
    : View(frame) {
  const kit::Picture picture = kit::Picture::named(cancel.isNull() ? "dialog_bg2.png" : "dialog_bg.png");
  auto background = add<kit::ImageView>(QRectF({0, 0}, picture.size()), picture);
  background->setAlpha(0.9);
  double bottom = 0;
  if (!title.isNull()) bottom = addText(title, 18, 10)->frame().bottom();
  if (!message.isNull()) bottom = addText(message, 16, bottom + 10)->frame().bottom();
  const double top = bottom + (kit::isEnglish() ? 10 : 20);
  cancelbt = addButton(cancel, top);
  if (cancelbt) cancelbt->on_tap = [this] { removeFromSuperview(); };
  okbt = addButton(ok, top);
  layoutButons();
  background->setFrame({0, 0, picture.size().width(), top + 38 + 15});
}

std::shared_ptr<kit::Label> ZRDialog::addText(const QString& text, double fontSize, double top) {
  auto label = add<kit::Label>(QRectF(), text, kit::font(fontSize), Qt::white);
  label->setLines(0);
  label->setAlignment(Qt::AlignHCenter);
  const QSizeF size = label->sizeThatFits({width() - 20, 0}).boundedTo({width() - 20, 500});
  label->setFrame({{(width() - size.width()) / 2, top}, size});
  return label;
}

std::shared_ptr<kit::Button> ZRDialog::addButton(const QString& title, double top) {
  if (title.isNull()) return nullptr;
  auto button = add<kit::Button>(QRectF(0, top, 86, 38));
  button->setTitle(title);
  button->setTitleColor(Qt::white);
  button->setBackgroundImage(kit::Picture::named("dialogbt.png"));
  return button;
}

/// Side by side, in the middle.
void ZRDialog::layoutButons() {
  constexpr double gap = 10;
  std::vector<kit::Button*> buttons;
  for (const auto& each : {cancelbt, okbt})
    if (each) buttons.push_back(each.get());
  double x = (width() + gap - double(buttons.size()) * (86 + gap)) / 2;
  for (kit::Button* button : buttons) {
    button->setFrame({x, button->y(), button->width(), button->height()});
    x += button->width() + gap;
  }
}

void ZRDialog::showInView(View& over) { over.addSubview(shared_from_this()); }
