#include "people/zr_search_result_controller.h"

#include "core/session_info.h"
#include "kit/text_table.h"
#include "people/friend_util.h"
#include "people/g_people_list_view_data.h"
#include "protocol/people.h"
#include "screens/empty_state.h"
#include "screens/open.h"
#include "screens/view_extras.h"
#include "square/open.h"

namespace {

constexpr double headHeight = 68;

}  // namespace

void ZRSearchResultController::viewDidLoad() {
  searchLat_ = session().getLat();
  searchLon_ = session().getLon();
  SetVersion7BgColor();
  addList();
  addSearch();
  own(*peopleList_);
  start(*peopleList_);
  initBasicTitle(wanted_);
  initLeftButton();
  searchB_->field().becomeFirstResponder();
}

void ZRSearchResultController::addSearch() {
  head_ = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, headHeight));
  searchB_ = head_->add<kit::SearchBar>(QRectF(0, 0, kit::screenWidth, 44));
  head_->add<kit::Label>(QRectF(10, 46, 300, 20), kit::localized("TKN_SEARCHRESULTLIST"), kit::font(12),
                         kit::look::secondText);
  peopleList_->replaceHeaderWithView(head_);
  kit::TextField& field = searchB_->field();
  field.setPlaceholder(kit::localized("TKN_AT_FRIEND_SEARCHTEXT"));
  searchB_->showCancelWhileTyping();
  searchB_->on_search = [this] { searchAnew(); };
  searchB_->on_cancel = [this] {
    searchB_->field().resignFirstResponder();
    searchB_->field().setText("");
  };
}

void ZRSearchResultController::searchAnew() {
  searchB_->field().resignFirstResponder();
  const QString keyword = searchB_->field().text().trimmed();
  if (keyword.isEmpty()) return screens::showToast(kit::localized("TKN_MSGCOMPOSE_TIP"));
  wanted_ = keyword;
  startAnew(*peopleList_);
}

PagedScreen::Job ZRSearchResultController::ask(const Cursor& from, const QString&) {
  const ZRJsonCenter::UserSearch search{.keyword = from.isFirst() ? wanted_ : keyword_,
                                        .fromQuarvo = "true",
                                        .latitude = searchLat_,
                                        .longitude = searchLon_,
                                        .searchFriend = "FALSE",
                                        .number = from.isFirst() ? "10" : from.number,
                                        .offset = from.offset,
                                        .selfId = session().userID(),
                                        .distance = "10"};
  return [search] { return ZRJsonCenter::vl_searchUserWithKeyword(search); };
}

void ZRSearchResultController::show(const Page& page) {
  if (!page.isFurther) {
    keyword_ = wanted_;
    showTitle(keyword_);
    peopleList_->resetCell();
  }
  for (const QJsonValue person : page.items) {
    auto row = std::make_shared<GPeopleListViewData>(person.toObject());
    row->bolHaveFollowButton = !on_pick;
    append(row);
  }
  if (nobody_) std::exchange(nobody_, nullptr)->removeFromSuperview();
  if (peopleList_->getDataLength() == 0) {
    nobody_ = screens::makeEmptyState("atFriend_no.png", kit::localized("TKN_SEARCH_NORESULT"), 85);
    head_->addSubview(nobody_);
  }
  peopleList_->setEmptyText("");
  screens::setHeight(*head_, nobody_ ? nobody_->frame().bottom() : headHeight);
  peopleList_->replaceHeaderWithView(head_);
  peopleList_->reloadCell();
}

void ZRSearchResultController::didSelectRow(int row, PagedList&) {
  const auto person = std::static_pointer_cast<PersonRow>(peopleList_->dataArray[size_t(row)]);
  if (on_pick) return on_pick(person->peopleData.disName);
  square::rememberPerson(FriendUtil::record(person->cellData));
  person->open();
}
