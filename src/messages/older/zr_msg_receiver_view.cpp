#include "messages/older/zr_msg_receiver_view.h"

#include "core/reply.h"
#include "core/utilities.h"

ZRMsgReceiverView::ZRMsgReceiverView(const QJsonObject& receiver) : recid(reply::text(receiver, "number")) {
  const QString name = reply::text(receiver, "name");
  if (recid.isNull() || name.isNull()) return;
  const double width = ZRUtilities::getTxtLength(' ' + name + ' ', 13, 150) + 10;
  setFrame({0, 0, width, 30});
  auto button = add<kit::Button>(QRectF(0, 0, width, 29));
  button->setBackgroundImage(kit::Picture::named("message_btbg.png"));
  button->setTitle(name);
  button->setTitleColor(kit::look::text);
  button->setFont(kit::font(13));
  button->setTouchable(false);
}
