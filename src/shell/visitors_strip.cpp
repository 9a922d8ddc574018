#include "shell/visitors_strip.h"

#include "kit/text_table.h"
#include "records/user_data_object.h"
#include "screens/view_extras.h"
#include "screens/zr7_head_view.h"

using kit::Picture;

namespace {

constexpr double firstHead = 58, wide = 29, gap = 9, top = 10;

}  // namespace

VisitorsStrip::VisitorsStrip() : View({15, 0, 250, 50}) {
  const bool english = kit::isEnglish();
  add<kit::Label>(QRectF(0, top, 54, 30), kit::localized("TKN_LEFT_VISITOR"), kit::font(english ? 12 : 14, true),
                  kit::rgb(0xFFFFFF, 0.4));
  double x = firstHead;
  for (Visitor& visitor : visitors_) {
    visitor.head = add<ZR7HeadView>(QRectF(x, top, wide, 30));
    visitor.dot = screens::buildImage2(*this, Picture::named("event_top_new_red.png"), {x + wide - 7, top, 8, 8});
    x += wide + gap;
  }
  arrow_ = screens::buildImage2(*this, Picture::named("left_page_arrow.png"), {0, 20, 6, 10});
  screens::buildBlankBtn(*this, [this] { clickVistors(); });
  setHidden(true);
}

void VisitorsStrip::show(const QJsonArray& people, int newOnes) {
  setHidden(people.isEmpty());
  const int shown = std::min(int(people.size()), int(visitors_.size()));
  for (int i = 0; i < int(visitors_.size()); ++i) {
    Visitor& place = visitors_[size_t(i)];
    place.head->setHidden(i >= shown);
    place.dot->setHidden(i >= std::min(shown, newOnes));
    if (i >= shown) continue;
    const UserDataObject visitor(people[i].toObject());
    place.head->setHeadData(visitor.thumbnail_url, Picture::named("left_page_vistor_head.png"), visitor.userId);
  }
  arrow_->setFrame({firstHead + shown * (wide + gap), 20, 6, 10});
}

void VisitorsStrip::clearVisitorTips() {
  for (const Visitor& visitor : visitors_) visitor.dot->setHidden(true);
}
