#include "profile/zr_personal_home_page_controller.h"

#include "core/session_info.h"
#include "invite/open.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "profile/g_me_image_cell_data.h"
#include "profile/home_page_header.h"
#include "profile/no_photos_row.h"
#include "profile/zr_other_profile_view_controller.h"
#include "protocol/posts.h"
#include "screens/open.h"
#include "screens/questions.h"
#include "screens/view_extras.h"
#include "settings/open.h"
#include "square/open.h"

using kit::localized;

namespace {

constexpr const char* names[] = {"calendar", "photos", "favorites", "liked"};

/// Pictures, or days with pictures, but for one.
QJsonArray without(const QString& id, const QJsonArray& items) {
  QJsonArray left;
  for (const QJsonValue item : items) {
    QJsonObject day = item.toObject(), pictures = reply::object(day, "picture");
    if (pictures.isEmpty()) {
      if (reply::text(item, "id") != id) left.append(item);
      continue;
    }
    pictures["list"] = without(id, reply::list(pictures, "list"));
    day["picture"] = pictures;
    if (!reply::list(pictures, "list").isEmpty()) left.append(day);
  }
  return left;
}

}  // namespace

ZRPersonalHomePageController::ZRPersonalHomePageController() = default;
ZRPersonalHomePageController::~ZRPersonalHomePageController() = default;

// Building

void ZRPersonalHomePageController::viewDidLoad() {
  UserPage::viewDidLoad();
  SetVersion7BgColor();
  header_ = kit::make<HomePageHeader>(isHaveTopView ? 0 : kit::statusBand, isMe());
  header_->on_layout = [this](int layout) { tableChange(layout); };
  header_->on_tap = [this](HomePageHeader::Button button) {
    if (profileData.isEmpty()) return;
    static const std::map<HomePageHeader::Button, void (ZRPersonalHomePageController::*)()> does = {
        {HomePageHeader::Background, &ZRPersonalHomePageController::transformBackPic},
        {HomePageHeader::Avatar, &ZRPersonalHomePageController::transformUserPic},
        {HomePageHeader::Follows, &ZRPersonalHomePageController::goTOFollowers},
        {HomePageHeader::Fans, &ZRPersonalHomePageController::goTOFans},
        {HomePageHeader::Message, &ZRPersonalHomePageController::gotoMessage},
        {HomePageHeader::Follow, &ZRPersonalHomePageController::doFollow}};
    if (button == HomePageHeader::Settings) return settings::openMenu();
    if (button == HomePageHeader::Invite) return invite::openInvitePage();
    (this->*does.at(button))();
  };
  const double bar = isHaveTopView ? barBottom : 0;
  for (const char* name : names) {
    Layout layout{view()->add<GTableViewV2>(view()->bounds().adjusted(0, bar, 0, 0))};
    layout.list->contentType = name;
    own(*layout.list, {}, Unsaid::End);
    layouts_.push_back(layout);
  }
  posts_ = postNews().add([this](const PostNews& news) { hearOfPost(news); });
  tableChange(Calendar);
  isHaveTopView ? buildTopView() : initTopBarIos7();
}

void ZRPersonalHomePageController::buildTopView() {
  constexpr double s = kit::statusBand;
  initBasicTitle({});
  titLabel_ =
      view()->add<kit::Label>(QRectF(50, s + 12.5, 220, 20), display_name, kit::font(18), kit::look::secondText);
  titLabel_->setAlignment(Qt::AlignHCenter);
  initLeftButton();
  moreButton_ = view()->add<kit::Button>(QRectF(275, s, 44, 44), [this] { rightClick(); });
  moreButton_->setImage(kit::Picture::named("ios7_more.png"));
  moreButton_->setHidden(true);
}

// Layouts

/// The header goes along, and stays where it was scrolled to.
void ZRPersonalHomePageController::tableChange(int layout) {
  const double y = layouts_[size_t(selDex_)].list->offset().y();
  selDex_ = layout;
  for (const Layout& each : layouts_) {
    each.list->setHeader(nullptr);
    each.list->setHidden(true);
  }
  const Layout& shown = layouts_[size_t(layout)];
  shown.list->setHidden(false);
  shown.list->setHeader(header_);
  if (y > 0) shown.list->setOffset({0, y});
  header_->showLayout(layout);
  changeNumPhoto();
  if (!shown.isLoaded && shown.list->_loadState() == PagedList::Idle) start(*shown.list);
}

PagedScreen::Job ZRPersonalHomePageController::ask(const Cursor& from, const QString& list) {
  const QString id = userID, name = askedName(), self = session().userID().isNull() ? "" : session().userID();
  if (list == names[Calendar]) {
    if (from.isFirst())
      return [=] { return ZRJsonCenter::vl_v2getPersonalCalenderlist(id, "", name, self, true); };
    return [=] { return ZRJsonCenter::vl_V2newMegetImageListWithUserId(id, from.sinceId); };
  }
  if (list == names[Photos]) {
    if (from.isFirst())
      return [=] {
        return partOfHome("photos", ZRJsonCenter::vl_newV2MePeopleDetailWithPeopleID(id, name, self, true));
      };
    return [=] { return partOfHome("photos", ZRJsonCenter::vl_v2getPersonalList(id, from.sinceId, "16")); };
  }
  const bool isLiked = list == names[Liked];
  const char* command = isLiked ? "v2_user_goodlist" : "v2_user_getfavorites";
  const qsizetype had = from.isFirst() ? 0 : layouts_[isLiked ? Liked : Favorites].all->size();
  const QString offset = QString::number(had), number = from.isFirst() ? "20" : "16";
  return [=] { return ZRJsonCenter::vl_v2_placeGoodList(command, id, offset, number, from.sinceId); };
}

void ZRPersonalHomePageController::show(const Page& page) {
  const Kind kind = Kind(std::ranges::find(names, page.list) - names);
  Layout& layout = layouts_[kind];
  layout.total = reply::integer(page.data, "total");
  if (!page.isFurther) {
    if (kind < Favorites && !takeSummary(page.data)) {
      layout.list->setEmptyText(localized("TKN_VELLIC_NOUSER"));
      return layout.list->reloadCell();
    }
    layout.isLoaded = true;
    layout.all = std::make_shared<QJsonArray>();
    layout.list->resetCell();
  }
  append(kind, page.items);
  changeNumPhoto();
}

void ZRPersonalHomePageController::append(Kind kind, const QJsonArray& items) {
  Layout& layout = layouts_[kind];
  for (const QJsonValue item : items) layout.all->append(item);
  if (kind == Calendar) {
    for (const QJsonValue day : items) {
      auto row = std::make_shared<GMeImageCellData>(day.toObject());
      row->numDic = layout.all;
      row->userMeId = userID;
      layout.list->appendCell(row);
    }
  } else {
    for (const auto& row : square::makePictureRows(items, layout.all, 4)) layout.list->appendCell(row);
  }
  if (layout.all->isEmpty() && layout.list->endOfTable()) {
    layout.list->appendCell(noPhotos(kind));
    const auto interests = std::make_shared<InterestsRow>();
    if (kind < Favorites) isMe() ? layout.list->insterToFirstCell(interests) : layout.list->appendCell(interests);
  }
  layout.list->reloadCell();
}

std::shared_ptr<GDataObjectV2> ZRPersonalHomePageController::noPhotos(Kind kind) const {
  if (!isMe()) return std::make_shared<GOtherNoImageData>();
  return std::make_shared<GmeNoImageData>(kind < Favorites, kind == Liked ? "TKN_ME_NO_ZAN" : "TKN_NO_FAVIROT");
}

/// Only the server knows which day it belongs to, and how many there are now.
void ZRPersonalHomePageController::hearOfNewPost() {
  if (!isMe()) return;
  for (const Kind kind : {Calendar, Photos}) layouts_[kind].isLoaded = false;
  if (selDex_ < Favorites) startAnew(*layouts_[size_t(selDex_)].list);
}

void ZRPersonalHomePageController::hearOfPost(const PostNews& news) {
  if (!news.made.isEmpty()) return hearOfNewPost();
  for (const Kind kind : {Calendar, Photos, Favorites, Liked}) {
    Layout& layout = layouts_[kind];
    const std::optional<bool> isMarked = kind == Favorites ? news.isFavorite
                                         : kind == Liked   ? news.isLiked
                                                           : std::nullopt;
    if (kind != Calendar) takeNews(*layout.all, news);
    if (isMarked == true) layout.isLoaded = false;
    if (!news.isDeleted && isMarked != false) continue;
    const QJsonArray left = without(news.id, *layout.all);
    if (left == *layout.all) continue;
    layout.all = std::make_shared<QJsonArray>();
    layout.list->resetCell();
    --layout.total;
    append(kind, left);
  }
  if (news.isDeleted && isMe()) profileData.add("place_count", -1);
  changeNumPhoto();
}

// What shows of the person

void ZRPersonalHomePageController::updateUserInfo() {
  header_->show(profileData, isMe());
  changeNumPhoto();
  if (!titLabel_) return;
  titLabel_->setText(profileData.text("display_name"));
  moreButton_->setHidden(isMe());
}

void ZRPersonalHomePageController::changeNumPhoto() {
  const int marked = layouts_[size_t(selDex_)].total;
  if (selDex_ < Favorites)
    header_->showNumber(profileData.isEmpty() ? QString() : profileData.count("place_count"));
  else
    header_->showNumber(marked > 0 ? QString::number(marked) : QString());
}

void ZRPersonalHomePageController::hear(const OwnNews& news) {
  if (!news.avatar.isNull()) header_->setAvatar(news.avatar);
  if (!news.name.isNull()) profileData.setText("display_name", news.name);
  if (!news.about.isNull()) profileData.setText("about_me", news.about);
  if (!news.backgroundUrl.isNull()) profileData.setText("original_background_url", news.backgroundUrl);
  if (!news.name.isNull() || !news.about.isNull() || !news.backgroundUrl.isNull()) updateUserInfo();
  if (!news.background) return;
  news.background->isNull() ? header_->show(profileData, true) : header_->setBackground(*news.background);
}

void ZRPersonalHomePageController::rightClick() {
  const auto openDetails = [id = userID] {
    auto details = std::make_shared<ZROtherProfileViewController>();
    details->userIdStr = id;
    screens::push(details);
  };
  const char* block = profileData.isPrevented() ? "TKN_CANCEL_PREVENT" : "TKN_PERSONAL_PREVENT";
  screens::choose({},
                  {{localized("TKN_PERSONAL_INFO"), openDetails},
                   {localized(isAsleep() ? "TKN_ME_WAVEGOD" : "TKN_WAVE"), kit::guard(this, [this] { wave(); })},
                   {localized("TKN_SHOUCANG_LIST"), kit::guard(this, [this] { openFavourites(); })},
                   {localized("TKN_PHOTOS_AROUND"), kit::guard(this, [this] { goToMapLocation(); })},
                   {localized(block), kit::guard(this, [this] { askToPrevent(); }), true}});
}
