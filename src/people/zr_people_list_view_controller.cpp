#include "people/zr_people_list_view_controller.h"

#include "core/session_info.h"
#include "invite/open.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "people/g_people_cell_data.h"
#include "protocol/people.h"
#include "screens/view_extras.h"
#include "shell/open.h"

using kit::localized;
using kit::Picture;

namespace {

/// By list, and by whose it is.
constexpr struct {
  const char *command, *title[2], *empty[2], *picture;
} words[] = {{"v2_user_getfollows",
              {"TKN_TA_FOLLOW_LIST", "TKN_MY_FOLLOW_LIST"},
              {"TKN_NO_FOLLOW_HE", "TKN_NO_FOLLOW"},
              "follow_no_data.png"},
             {"v2_user_getfans",
              {"TKN_TA_FANS_LIST", "TKN_MY_FANS_LIST"},
              {"TKN_NO_FANS_HE", "TKN_NO_FANS"},
              "fans_nodata.png"}};

}  // namespace

bool ZRPeopleListViewController::isOwn() const { return user_ == session().userID(); }

void ZRPeopleListViewController::viewDidLoad() {
  SetVersion7BgColor();
  addList();
  peopleList_->stepLength = 10;
  own(*peopleList_, {}, Unsaid::End);
  start(*peopleList_);
  initBasicTitle(localized(words[pageType_].title[isOwn()]));
  initLeftButton();
  if (!isOwn()) initRightButton({}, Picture::named("search_home.png"));
  if (isOwn() && pageType_ == Follows)
    listening_ = personNews().add([this](const PersonNews& news) {
      if (news.isFollowed) *news.isFollowed ? insert(news.person) : remove(news.id);
    });
}

void ZRPeopleListViewController::rightClick() { shell::go2EventHomeViewController(); }

PagedScreen::Job ZRPeopleListViewController::ask(const Cursor& from, const QString&) {
  return [command = words[pageType_].command, user = user_, from] {
    return ZRJsonCenter::vl_getPeopleListType(command, user, from.number, from.offset, from.sinceId);
  };
}

void ZRPeopleListViewController::show(const Page& page) {
  if (!page.isFurther) peopleList_->resetCell();
  for (const QJsonValue person : page.items) append(makeRow(person.toObject()));
  showIfNobody();
  peopleList_->reloadCell();
}

std::shared_ptr<PersonRow> ZRPeopleListViewController::makeRow(const QJsonObject& person) const {
  auto row = std::make_shared<GPeopleCellData>(person);
  row->isRemoveCell = isOwn() && pageType_ == Follows;
  return row;
}

void ZRPeopleListViewController::showIfNobody() {
  const auto empty = showNobody(words[pageType_].picture, localized(words[pageType_].empty[isOwn()]));
  if (!empty || !isOwn() || pageType_ != Follows) return;
  auto way = empty->add<kit::Button>(QRectF(10, 253, 300, 48), invite::openAddFriends);
  way->setBackgroundImage(Picture::named("regist_input_back.png"));
  way->setTitle(localized("TKN_EVENT_GO2VELLIC_FRIENDS"));
  way->setTitleColor(kit::look::secondText);
  way->setFont(kit::font(14));
  screens::buildImage2(*way, Picture::named("event_arrow.png"), {280, 16, 10, 16});
}

static auto isPerson(const QString& userId) {
  return [userId](const auto& row) { return static_cast<const PersonRow&>(*row).peopleData.userId == userId; };
}

/// The latest follow comes first.
void ZRPeopleListViewController::insert(QJsonObject person) {
  person["is_follow"] = "true";
  const auto row = makeRow(person);
  if (std::ranges::any_of(peopleList_->dataArray, isPerson(row->peopleData.userId))) return;
  row->screen = kit::self(this);
  peopleList_->insterToFirstCell(row);
  showIfNobody();
  peopleList_->reloadCell();
}

void ZRPeopleListViewController::remove(const QString& userId) {
  if (std::erase_if(peopleList_->dataArray, isPerson(userId)) == 0) return;
  showIfNobody();
  peopleList_->reloadCell();
}
