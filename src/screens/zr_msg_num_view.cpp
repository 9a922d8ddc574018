#include "screens/zr_msg_num_view.h"

ZRMsgNumView::ZRMsgNumView(QPointF at) : View({at, QSizeF(18, 18)}) {
  setBackground(kit::Picture::named("left_page_redtip.png"));
  label_ = add<kit::Label>(bounds(), "", kit::font(12), Qt::white);
  label_->setAlignment(Qt::AlignHCenter);
  setTouchable(false);
  setHidden(true);
}

void ZRMsgNumView::LoadView(const QString& count) {
  count_ = count;
  setHidden(count.isEmpty() || count == "0");
  if (isHidden()) return;
  const double width = count.size() == 1 ? 18 : count.size() == 2 ? 25 : 31;
  setFrame({frame().topLeft(), QSizeF(width, 18)});
  label_->setFrame(bounds());
  label_->setText(count.size() > 2 ? "99+" : count);
}
