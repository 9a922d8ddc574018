#include "profile/older/zr_new_me_view_controller.h"

#include "core/session_info.h"
#include "feed/open.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "login/older/open.h"
#include "login/open.h"
#include "messages/older/open.h"
#include "messages/open.h"
#include "profile/g_me_image_cell_data.h"
#include "profile/no_photos_row.h"
#include "profile/older/g_visitor_cell_data.h"
#include "profile/older/older_page_header.h"
#include "profile/zr_other_profile_view_controller.h"
#include "protocol/posts.h"
#include "records/news.h"
#include "screens/open.h"
#include "screens/view_extras.h"
#include "settings/older/open.h"
#include "settings/open.h"
#include "shell/open.h"

using kit::localized;

namespace {

constexpr double actionsHeight = 44;

}  // namespace

ZRNewMeViewController::~ZRNewMeViewController() {
  if (isViewLoaded()) screens::silence();
}

// Building

void ZRNewMeViewController::viewDidLoad() {
  UserPage::viewDidLoad();
  SetVersion7BgColor();
  header_ = kit::make<OlderPageHeader>();
  header_->on_tap = [this](OlderPageHeader::Button button) {
    if (profileData.isEmpty()) return;
    static const std::map<OlderPageHeader::Button, void (ZRNewMeViewController::*)()> does = {
        {OlderPageHeader::Background, &ZRNewMeViewController::transformBackPic},
        {OlderPageHeader::Avatar, &ZRNewMeViewController::touchAvatar},
        {OlderPageHeader::Follow, &ZRNewMeViewController::doFollow},
        {OlderPageHeader::About, &ZRNewMeViewController::modifyProfile},
        {OlderPageHeader::Follows, &ZRNewMeViewController::goTOFollowers},
        {OlderPageHeader::Fans, &ZRNewMeViewController::goTOFans},
        {OlderPageHeader::Liked, &ZRNewMeViewController::openLiked},
        {OlderPageHeader::Kept, &ZRNewMeViewController::openFavourites},
        {OlderPageHeader::Layout, &ZRNewMeViewController::changeModel}};
    (this->*does.at(button))();
  };
  const QRectF place = belowBar();
  peopleTable_ = view()->add<GTableViewV2>(place);
  peopleTable_->setRefreshView = true;
  bigImageModelTableView_ = view()->add<ExtendableTableViewV2>(place);
  bigImageModelTableView_->setRefreshView = true;
  own(*peopleTable_, {}, Unsaid::End);
  bigImageModelTableView_->extendDelegate = kit::self(this);  // both show what one load brings
  showHeader();
  start(*peopleTable_);

  initBasicTitle({});
  initLeftButton(!isMainScreen, {}, kit::Picture::named("me_set.png"));
  initRightButton({}, kit::Picture::named("search_home.png"));
  titLabel_ = view()->add<kit::Label>(QRectF(50, kit::statusBand + 4, 220, 22), display_name, kit::font(17),
                                      kit::look::secondText);
  locationLabel_ = view()->add<kit::Label>(QRectF(60, kit::statusBand + 26, 200, 14), QString(), kit::font(11),
                                           kit::look::hint);
  for (const auto& label : {titLabel_, locationLabel_}) label->setAlignment(Qt::AlignHCenter);
  view()->add<kit::Button>(QRectF(60, kit::statusBand, 200, 44), [this] { goToMapLocation(); });
  news_ = postNews().add([this](const PostNews& news) { hearOfPost(news); });
}

void ZRNewMeViewController::leftClick() { settings::openOlderMenu(); }
void ZRNewMeViewController::rightClick() { shell::go2EventHomeViewController(); }

// Loading

PagedList& ZRNewMeViewController::shown() const {
  return isBig_ ? static_cast<PagedList&>(*bigImageModelTableView_) : *peopleTable_;
}

/// Asked by one list, while the other one may have asked already.
bool ZRNewMeViewController::isLoading() const {
  const PagedList& hidden = isBig_ ? static_cast<PagedList&>(*peopleTable_) : *bigImageModelTableView_;
  return hidden._loadState() != PagedList::Idle;
}

bool ZRNewMeViewController::reloadTableWithData(const QString& list) {
  return !isLoading() && UserPage::reloadTableWithData(list);
}

bool ZRNewMeViewController::loadMoreTableFrom(const QString& first, const QString& number, const QString& list) {
  return !isLoading() && UserPage::loadMoreTableFrom(first, number, list);
}

PagedScreen::Job ZRNewMeViewController::ask(const Cursor& from, const QString&) {
  if (!from.isFirst())
    return [from, id = userID] { return ZRJsonCenter::vl_V2newMegetImageListWithUserId(id, from.sinceId); };
  return [id = userID, name = askedName(), self = session().userID()] {
    return partOfHome("calendar",
                      ZRJsonCenter::vl_newV2MePeopleDetailWithPeopleID(id, name, self.isNull() ? "" : self, true));
  };
}

PagedScreen::Reader ZRNewMeViewController::reader(const QString&) {
  return [](const QJsonValue& data) {
    ListRows posts;
    for (const QJsonValue day : reply::list(data, "data"))
      for (const QJsonValue picture : GMeImageCellData::picturesOf(day)) {
        auto post = std::make_shared<PlaceDataObject>(picture.toObject());
        if (post->_placeId.isEmpty() || post->_userData.userId.isEmpty()) continue;
        post->getContentHeight();
        posts.push_back(post);
      }
    return posts;
  };
}

void ZRNewMeViewController::failed(const Reply& reply, PagedList& list) {
  UserPage::failed(reply, list);
  bigImageModelTableView_->resetGetMoreStatus();
  bigImageModelTableView_->loadFailed();
}

void ZRNewMeViewController::show(const Page& page) {
  bigImageModelTableView_->setEndOfTable(peopleTable_->endOfTable());
  if (!page.isFurther) {
    days_ = std::make_shared<QJsonArray>();
    posts_.clear();
    peopleTable_->resetCell();
    if (takeSummary(page.data)) {
      auto strip = std::make_shared<GVisitorCellData>();
      const QJsonObject visitors = reply::object(page.data, "Visitor");
      strip->visitorAll = reply::list(visitors, "list");
      strip->total = reply::integer(visitors, "total");
      header_->showVisitors(isMe() && !strip->visitorAll.isEmpty() ? strip->createCell() : nullptr);
      showHeader();
    }
  }
  for (const QJsonValue day : page.items) {
    days_->append(day);
    auto row = std::make_shared<GMeImageCellData>(day.toObject());
    row->numDic = days_;
    row->userMeId = userID;
    peopleTable_->appendCell(row);
  }
  if (days_->isEmpty())
    peopleTable_->appendCell(isMe() ? std::shared_ptr<GDataObjectV2>(new GmeNoImageData(false))
                                    : std::make_shared<GOtherNoImageData>());
  for (const auto& row : page.rows) {
    posts_.push_back(std::static_pointer_cast<PlaceDataObject>(row));
    posts_.back()->cell_parent = kit::self(this);
  }
  peopleTable_->reloadCell();
  bigImageModelTableView_->refreshExtendTableWithData({posts_.begin(), posts_.end()});
}

// Whole posts

std::optional<double> ZRNewMeViewController::heightForHeaderInSection(int, PagedList& list) {
  return &list == bigImageModelTableView_.get() && !posts_.empty() ? 44 : 0;
}

std::shared_ptr<kit::View> ZRNewMeViewController::viewForHeaderInSection(int section, PagedList& list) {
  const bool isPost = &list == bigImageModelTableView_.get() && section < int(posts_.size());
  return isPost ? feed::makePostHeader(posts_[size_t(section)]) : nullptr;
}

QJsonArray ZRNewMeViewController::allPosts() const {
  QJsonArray all;
  for (const auto& post : posts_) all.append(post->source);
  return all;
}

void ZRNewMeViewController::hearOfPost(const PostNews& news) {
  if (!news.made.isEmpty() && isMe()) return startAnew(*peopleTable_);
  const auto found = std::ranges::find(posts_, news.id, [](const auto& post) { return post->_placeId; });
  if (found == posts_.end()) return;
  if (news.isDeleted) return startAnew(*peopleTable_);
  if (!(*found)->take(news)) return;
  (*found)->getCellHeight();
  bigImageModelTableView_->reloadRow({int(found - posts_.begin()), 0});
}

// What shows of the person

void ZRNewMeViewController::changeModel() {
  if (!isSignedIn()) return;
  isBig_ = !isBig_;
  header_->showBigPictures(isBig_);
  showHeader();
}

void ZRNewMeViewController::showHeader() {
  peopleTable_->setHidden(isBig_);
  bigImageModelTableView_->setHidden(!isBig_);
  (isBig_ ? static_cast<PagedList&>(*peopleTable_) : *bigImageModelTableView_).setHeader(nullptr);
  shown().setHeader(header_);
}

void ZRNewMeViewController::extScrollViewDidScroll(PagedList& list) {
  if (&list == &shown()) header_->pull(list.offset().y());
}

void ZRNewMeViewController::updateUserInfo() {
  header_->show(profileData, isMe());
  titLabel_->setText(profileData.text("display_name"));
  locationLabel_->setText(profileData.text("locdesc"));
  buildActionBar();
}

void ZRNewMeViewController::hear(const OwnNews& news) {
  if (!news.avatar.isNull()) header_->setAvatar(news.avatar);
  if (news.background && !news.background->isNull()) header_->setBackground(*news.background);
  if (!news.name.isNull() || (news.background && news.background->isNull())) startAnew(*peopleTable_);
}

// What one does with the person

/// At the bottom of others' pages: wave, write, block. Visitors are invited to come in.
void ZRNewMeViewController::buildActionBar() {
  if (actionBar_) std::exchange(actionBar_, nullptr)->removeFromSuperview();
  const bool isVisitor = session().userID().isEmpty();
  const double high = isVisitor ? 100 : isMe() ? 0 : actionsHeight;
  for (const std::shared_ptr<PagedList>& list :
       {std::shared_ptr<PagedList>(peopleTable_), std::shared_ptr<PagedList>(bigImageModelTableView_)})
    screens::setHeight(*list, view()->height() - barBottom - high);
  if (high == 0) return;
  const QRectF place(0, view()->height() - high, view()->width(), high);
  if (isVisitor) {
    actionBar_ = login::makeVisitorBar();
    actionBar_->setFrame(place);
    return view()->addSubview(actionBar_);
  }
  actionBar_ = view()->add<kit::View>(place);
  actionBar_->setBackground(kit::look::card);
  const bool mayWrite = profileData.mayGetMessages(), isPrevented = profileData.isPrevented();
  const struct {
    const char *title, *picture;
    bool isOn;
    void (ZRNewMeViewController::*tapped)();
  } actions[] = {{isAsleep() ? "TKN_ME_WAVEGOD" : "TKN_WAVE", "me-new-wave-unselec.png", isAsleep() || mayWrite,
                  &ZRNewMeViewController::wave},
                 {"TKN_ME_MESSAGE", "me-new-message-unselect.png", mayWrite, &ZRNewMeViewController::sendMessage},
                 {isPrevented ? "TKN_CANCEL_PREVENT" : "TKN_PERSONAL_PREVENT", "me-new-prevent-unselect.png", true,
                  &ZRNewMeViewController::askToPrevent}};
  QRectF column(0, 0, place.width() / std::size(actions), actionsHeight);
  for (const auto& action : actions) {
    auto button = actionBar_->add<kit::Button>(column, [this, does = action.tapped] { (this->*does)(); });
    button->setImage(kit::Picture::named(action.picture));
    button->setTitle(localized(action.title));
    button->setTitleColor(kit::look::accent);
    button->setFont(kit::font(13));
    button->setTitleInsets({6, 0, 0, 0});
    button->setEnabled(action.isOn);
    column.translate(column.width(), 0);
  }
  actionBar_->add<kit::View>(QRectF(0, 0, place.width(), 0.5))->setBackground(kit::look::hairline);
}

void ZRNewMeViewController::sendMessage() {
  messages::openOlderConversation(userID, profileData.text("display_name"));
}

void ZRNewMeViewController::touchAvatar() {
  if (!profileData.isSet("is_zombie")) return transformUserPic();
  screens::showToast(localized(isMe() ? "TKN_ME_TOUCHZOMBIE_ME" : "TKN_ME_TOUCHZOMBIE_OTHERS"));
}

void ZRNewMeViewController::modifyProfile() {
  if (isMe()) return profile::openEditor();
  auto details = std::make_shared<ZROtherProfileViewController>();
  details->userIdStr = userID;
  screens::push(details);
}
