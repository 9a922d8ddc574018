#include "square/g_img_cell_view_data.h"

#include "kit/self.h"
#include "photo/open.h"
#include "records/img_data_object.h"
#include "screens/g_image_view.h"
#include "screens/open.h"
#include "screens/view_extras.h"

namespace {

constexpr double badgeSide = 20;

/// What lies in the list, and shows one row after another.
class PictureRow : public kit::View {
 public:
  explicit PictureRow(const GImgCellViewData::Shape& shape)
      : View({0, 0, kit::screenWidth, double(shape.height)}), slots_(size_t(shape.perRow)) {
    const double corner = shape.side - badgeSide;
    QRectF place(shape.first, QSizeF(shape.side, shape.side));
    for (int at = 0; at < shape.perRow; ++at, place.translate(shape.step, 0)) {
      Slot& slot = slots_[size_t(at)];
      slot.picture = add<GImageView>(place);
      slot.picture->setFit(kit::ImageView::Fit::Fill);
      slot.badge = slot.picture->add<kit::ImageView>(QRectF(corner, corner, badgeSide, badgeSide));
      screens::buildBlankBtn(*slot.picture, [this, at] {
        if (const auto row = row_.lock()) row->clickMe(at);
      });
    }
  }

  void show(const std::shared_ptr<GImgCellViewData>& row) {
    row_ = row;
    for (int at = 0; at < int(slots_.size()); ++at) {
      const auto& [picture, badge] = slots_[size_t(at)];
      const bool isThere = at < row->dataArray.size();
      picture->setHidden(!isThere);
      if (!isThere) continue;
      const ImgDataObject shown(row->dataArray[at]);
      picture->loadImage(shown.thumbnailURL,
                         kit::Picture::named("default_square_cell_rect.png").stretchable(10, 10));
      const QString badgeName = shown.badge();
      badge->setHidden(badgeName.isEmpty());
      if (!badgeName.isEmpty()) badge->setImage(kit::Picture::named(badgeName));
    }
  }

 private:
  struct Slot {
    std::shared_ptr<GImageView> picture;
    std::shared_ptr<kit::ImageView> badge;
  };
  std::vector<Slot> slots_;
  std::weak_ptr<GImgCellViewData> row_;
};

}  // namespace

std::shared_ptr<kit::View> GImgCellViewData::createCell() {
  auto view = kit::make<PictureRow>(shape);
  view->show(kit::self(this));
  return view;
}

bool GImgCellViewData::changeSubView(kit::View& content) {
  const auto& views = content.subviews();
  const auto view = views.empty() ? nullptr : std::dynamic_pointer_cast<PictureRow>(views.front());
  if (view) view->show(kit::self(this));
  return view != nullptr;
}

void GImgCellViewData::clickMe(int picture) const {
  const ImgDataObject tapped(dataArray[picture]);
  if (!tapped.imgId.isEmpty())
    photo::openPost(tapped.imgId, *allDataArray);
  else if (!tapped.webURLString.isEmpty())
    screens::openPage(tapped.webURLString);
}
