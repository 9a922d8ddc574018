#include "people/zr_connection_view.h"

#include "core/reply.h"
#include "kit/button.h"
#include "screens/open.h"

ZRConnectionVIew::ZRConnectionVIew(QRectF frame, const QJsonArray& services, int most) : View(frame) {
  for (int i = 0; i < std::min(most, int(services.size())); ++i) {
    const QString link = reply::text(services[i], "third_link");
    auto icon = add<kit::Button>(QRectF(28 * i, 0, height(), height()), [link] { screens::openWebPage(link); });
    icon->setImage(kit::Picture::named("connection_view_" + reply::text(services[i], "ntype") + ".png"));
  }
}
