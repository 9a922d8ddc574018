#include "square/g_search_people_cell_data.h"

#include "core/reply.h"
#include "kit/self.h"
#include "profile/open.h"
#include "records/people_data_object.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"

namespace {

constexpr double step = 79, side = 75, nameHeight = 20;

class PeopleRow : public kit::View {
 public:
  PeopleRow() : View({0, 0, kit::screenWidth, 80}) {
    for (int at = 0; at < GSearchPeopleCellData::perRow; ++at) {
      Slot& slot = slots_[at];
      slot.face = add<GImageView>(QRectF(step * at + 4, 4, side, side));
      slot.face->setFit(kit::ImageView::Fit::Fill);
      auto bar = slot.face->add<kit::View>(QRectF(0, side - nameHeight, side, nameHeight));
      bar->setBackground(kit::rgb(0x000000, 0.6));
      slot.name = bar->add<kit::Label>(QRectF(4, 0, side - 6, nameHeight), QString(), kit::font(11), Qt::white);
      slot.online = slot.face->add<kit::ImageView>(QRectF(2, -2, 15, 15), kit::Picture::named("online_icon.png"));
      screens::buildBlankBtn(*slot.face, [this, at] {
        if (const auto row = row_.lock()) row->clickMe(at);
      });
    }
  }

  void show(const std::shared_ptr<GSearchPeopleCellData>& row) {
    row_ = row;
    for (int at = 0; at < GSearchPeopleCellData::perRow; ++at) {
      const Slot& slot = slots_[at];
      const bool isThere = at < row->dataArray.size();
      slot.face->setHidden(!isThere);
      if (!isThere) continue;
      const QJsonObject told = row->dataArray[at].toObject();
      const PeopleDataObject person(told);
      slot.face->loadImage(person.thumbnailURL, kit::Picture::named("default_fill.png"));
      slot.name->setText(person.disName);
      slot.online->setHidden(!reply::flag(told, "is_online") && !reply::flag(told, "online"));
    }
  }

 private:
  struct Slot {
    std::shared_ptr<GImageView> face;
    std::shared_ptr<kit::Label> name;
    std::shared_ptr<kit::ImageView> online;
  };
  Slot slots_[GSearchPeopleCellData::perRow];
  std::weak_ptr<GSearchPeopleCellData> row_;
};

}  // namespace

std::shared_ptr<kit::View> GSearchPeopleCellData::createCell() {
  auto view = kit::make<PeopleRow>();
  view->show(kit::self(this));
  return view;
}

bool GSearchPeopleCellData::changeSubView(kit::View& content) {
  const auto& views = content.subviews();
  const auto view = views.empty() ? nullptr : std::dynamic_pointer_cast<PeopleRow>(views.front());
  if (view) view->show(kit::self(this));
  return view != nullptr;
}

void GSearchPeopleCellData::clickMe(int person) const {
  profile::openHomePage(PeopleDataObject(dataArray[person].toObject()).userId);
}
