#include "screens/older/zr_menu_view.h"

#include "kit/animation.h"
#include "kit/image_view.h"

ZRMenuView::ZRMenuView(QRectF closed, const Views& buttons, const Views& lines)
    : View(closed), rectForClose_(closed) {
  const kit::Picture picture = kit::Picture::named("focus_menu1.png");
  add<kit::ImageView>(QRectF({0, 0}, picture.size()), picture);
  for (size_t at = 0; at < buttons.size(); ++at) {
    buttons[at]->setTag(int(at));
    addSubview(buttons[at]);
    if (at < lines.size()) addSubview(lines[at]);
  }
  setClipsToBounds(true);
}

void ZRMenuView::slide(bool open) {
  open_ = open;
  QRectF place = rectForClose_;
  if (open) place.setHeight(220);
  kit::animate(0.2, 0, kit::Curve::Linear, [&] { setFrame(place); });
}

void ZRMenuView::viewOpen() { slide(true); }
void ZRMenuView::viewClose() { slide(false); }
