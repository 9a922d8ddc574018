#include "square/g_star_all_view_data.h"

#include "core/reply.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "photo/open.h"
#include "profile/open.h"
#include "screens/view_extras.h"
#include "square/zr_square_people_header.h"
#include "square/zr_square_pic_view.h"

std::shared_ptr<kit::View> GStarAllViewData::createCell() {
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  const QRectF head(0, 0, row->width(), headerHeight);
  row->add<ZRSquarePeopleHeader>(head, cellData, isStarType);
  screens::buildBlankBtn(*row, head, kit::guard(this, [this] { goHome(); }));
  addFollowButton(*row, {246, 9, 64, 24});

  auto strip = row->add<ZRSquarePicVIew>(row->bounds().adjusted(0, headerHeight, 0, 0));
  strip->itemCicked = kit::guard(this, [this](int picture) { itemCicked(picture); });
  strip->setupViewWithImageURL(reply::list(cellData, "placeList"));
  return row;
}

void GStarAllViewData::dress(kit::Button& button) const {
  FollowRow::dress(button);
  button.setEnabled(!isFollow);
}

void GStarAllViewData::itemCicked(int picture) const {
  if (picture == ZRSquarePicVIew::more) return goHome();
  const QJsonArray posts = reply::list(cellData, "placeList");
  const QString id = reply::text(posts[picture], "id");
  if (!id.isEmpty()) photo::openPost(id, posts);
}

void GStarAllViewData::goHome() const {
  if (!peopleData.userId.isEmpty()) profile::openHomePage(peopleData.userId);
}
