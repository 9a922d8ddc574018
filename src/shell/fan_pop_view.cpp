#include "shell/fan_pop_view.h"

#include "kit/self.h"
#include "kit/text_table.h"
#include "profile/open.h"
#include "screens/view_extras.h"
#include "screens/zr7_head_view.h"

static constexpr double stays = 10;  // seconds

FanPopView::FanPopView(QPointF at) : View({at, QSizeF(155, 42)}) {
  setBackground(kit::Picture::named("people_push_bg.png"));
  avatar_ = add<ZR7HeadView>(QRectF(4, 4, 28, 28));
  name_ = add<kit::Label>(QRectF(38, 10, 0, 16), "", kit::font(12), Qt::white);
  joined_ = add<kit::Label>(QRectF(38, 10, 0, 16), "", kit::font(12), Qt::white);
  screens::buildBlankBtn(*this, [this] { clikePoView(); });
}

/// Every poll tells of the newest fan again, who has been seen by then.
void FanPopView::show(const QVariantMap& fan) {
  if (!fan.isEmpty() && fan["user_id"] == fansDic_["user_id"]) return;
  fansDic_ = fan;
  setHidden(fan.isEmpty());
  if (fan.isEmpty()) return;
  going_.cancel();
  going_ = kit::after(stays, kit::guard(this, [this] { setHidden(true); }));
  avatar_->setHeadData(fan["thumbnail_url"].toString(), kit::Picture::named("push_people_rect.png"),
                       fan["user_id"].toString());
  const int type = fan["type"].toInt();
  if (type == 1) joined_->setText(kit::localized("TKN_JOIN_FAN"));
  if (type == 2) joined_->setText(kit::localized("TKN_JOIN_VELLIC"));

  // What happened is told whole; a long name gives way.
  name_->setText(fan["display_name"].toString());
  constexpr double right = 150, gap = 4;
  const double room = right - name_->x(), said = joined_->sizeThatFits({room, 16}).width();
  const double name = std::min(name_->sizeThatFits({room, 16}).width(), room - said - gap);
  name_->setFrame({name_->x(), name_->y(), name, 16});
  joined_->setFrame({name_->x() + name + gap, name_->y(), said, 16});
}

void FanPopView::clikePoView() {
  const QString user = fansDic_["user_id"].toString();
  if (user.isEmpty()) return;
  setHidden(true);
  profile::openHomePage(user);
}
