#include "signup/zr_choose_interest_view_controller.h"

#include "core/session_info.h"
#include "kit/text_layout.h"
#include "kit/text_table.h"
#include "login/open.h"
#include "protocol/account.h"
#include "screens/busy.h"
#include "screens/open.h"

namespace {

struct Line {
  double size, top, height;
};
/// Interests take these places in the order the server sends them.
struct Bubble {
  const char* picture;
  QRectF frame;
  Line name, subtitle;
};
constexpr Bubble bubbles[] = {
    {"interest_beauty_icon.png", {22, 317, 56, 57}, {13, 14, 15}, {10, 32, 12}},
    {"interest_cate_icon.png", {107.5, 382.5, 78, 79}, {18, 21, 20}, {12, 43, 14}},
    {"interest_journey_icon.png", {89, 208.5, 142, 142}, {33, 38, 35}, {21, 83, 23}},
    {"interest_pet_icon.png", {225, 328, 81, 82}, {18, 22, 20}, {13, 47, 15}},
    {"interest_handsome_icon.png", {28.5, 132, 81, 82}, {18, 23, 20}, {11, 46, 13}},
    {"interest_star_icon.png", {232, 172, 63, 64}, {15, 17, 17}, {10, 35, 12}},
};

void addLine(kit::View& bubble, const Line& line, const QString& text) {
  auto label = bubble.add<kit::Label>(QRectF(0, line.top, bubble.width(), line.height), text, kit::font(line.size),
                                      Qt::white);
  label->setAlignment(Qt::AlignHCenter);
  label->setTouchable(false);
}

}  // namespace

void ZRChooseInterestViewController::viewDidLoad() {
  leavable = false;
  SetVersion7BgColor();
  initBasicTitle(kit::localized("TKN_INTERESTS_CHOOSE_INTEREST"));
  createTipView();
  createInterestItems();
}

/// A line of text between two rules.
void ZRChooseInterestViewController::createTipView() {
  const QString text = kit::localized("TKN_INTERESTS_CHOOSE_INTEREST_TIP");
  const QSizeF size = kit::textSize(text, kit::font(14), {280, 60});
  const QRectF place((kit::screenWidth - size.width()) / 2, 94, size.width(), size.height());
  auto tip = view()->add<kit::Label>(place, text, kit::font(14), kit::look::secondText);
  tip->setLines(0);
  tip->setAlignment(Qt::AlignHCenter);
  const double length = (kit::screenWidth - size.width() - 30) / 2;
  for (const double left : {10.0, 310 - length})
    createView({left, place.center().y(), length, 0.5}, kit::look::hint, *view());
}

void ZRChooseInterestViewController::createInterestItems() {
  const double offset = view()->height() > kit::shortScreen ? kit::statusBand : kit::statusBand - 8;
  for (int i = 0; i < std::min(int(interests_.size()), int(std::size(bubbles))); ++i) {
    const Bubble& place = bubbles[i];
    const QJsonValue interest = interests_[i];
    auto bubble = view()->add<kit::Button>(place.frame.translated(0, offset),
                                           [this, id = reply::text(interest, "id")] { action_clickItem(id); });
    bubble->setBackgroundImage(kit::Picture::named(place.picture));
    const QString chinese = reply::text(interest, "interest_name_cn"),
                  english = reply::text(interest, "interest_name_en");
    addLine(*bubble, place.name, kit::isEnglish() ? english : chinese);
    addLine(*bubble, place.subtitle, kit::isEnglish() ? chinese : english);
  }
}

void ZRChooseInterestViewController::action_clickItem(const QString& interest) {
  screens::busy(
      *this,
      [interest, user = session().userID()] { return ZRJsonCenter::vl_v2_user_setinterest(user, interest); },
      [](const Reply& reply) {
        if (!reply.ok()) return screens::tellFailure(reply, "TKN_INTERESTS_CHOOSE_INTEREST_FAILED");
        login::openFirstFollows();
      });
}
