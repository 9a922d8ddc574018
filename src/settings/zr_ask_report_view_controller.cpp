#include "settings/zr_ask_report_view_controller.h"

#include "kit/image_view.h"
#include "kit/scroll_view.h"
#include "kit/text_table.h"
#include "protocol/posts.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/view_extras.h"

using kit::localized;
using kit::Picture;

namespace {

constexpr const char* reasons[] = {"TKN_FLAG_ONE", "TKN_FLAG_TWO", "TKN_FLAG_THREE"};

}  // namespace

void ZRAskReportViewController::viewDidLoad() {
  SetVersion7BgColor();
  auto page = view()->add<kit::ScrollView>(belowBar());
  page->add<kit::Label>(QRectF(20, 14, 280, 20), localized("TKN_FLAG_ASK"), kit::font(14), kit::look::secondText);
  for (int place = 0; place < int(std::size(reasons)); ++place) addReason(*page, place);
  selectMath(0);
  screens::buildMainButton(*page, {10, 144, 300, 44}, "TKN_SUBMIT", [this] { rightClick(); });
  initBasicTitle(localized("TKN_FLAG_TITLE"));
  initLeftButton();
}

void ZRAskReportViewController::addReason(kit::View& page, int place) {
  const QPointF at(20 + 140 * (place % 2), 52 + 46 * (place / 2));
  auto reason =
      page.add<kit::Button>(QRectF(at - QPointF(5, 12), QSizeF(140, 45)), [this, place] { selectMath(place); });
  auto mark = reason->add<kit::Button>(QRectF(5, 12, 21, 21));
  mark->setImage(Picture::named("askButton.png"));
  mark->setImage(Picture::named("askButtonSel.png"), kit::Button::State::Selected);
  marks_.push_back(mark);
  reason->add<kit::Label>(QRectF(30, 10, 110, 25), localized(reasons[place]));
  for (const auto& part : reason->subviews()) part->setTouchable(false);
}

void ZRAskReportViewController::selectMath(int place) {
  selected_ = place;
  for (int each = 0; each < int(marks_.size()); ++each) marks_[size_t(each)]->setSelected(each == place);
}

void ZRAskReportViewController::rightClick() {
  screens::change(
      *this,
      [id = event_id_str_, reason = localized(reasons[selected_])] {
        return ZRJsonCenter::vl_inappropriateWithEvnetID(id, reason, "");
      },
      [this](const Reply& reply) {
        if (!reply.ok()) return screens::tellFailure(reply);
        screens::showToast(localized("TKN_ASK_NEW_SUCCESS"));
        back();
      });
}
