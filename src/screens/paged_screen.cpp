#include "screens/paged_screen.h"

#include "core/location_finder.h"
#include "kit/self.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/page_cache.h"

void PagedScreen::own(PagedList& list, const QString& savedAs, Unsaid unsaid) {
  lists_[list.contentType] = {.list = &list, .savedAs = savedAs, .unsaid = unsaid};
  list.extendDelegate = kit::self(this);
}

void PagedScreen::refreshPage() {
  for (const Owned& owned : lists_)
    if (!owned.list->isHidden()) return owned.list->refreshTable(true);
}

void PagedScreen::start(PagedList& list) {
  const QString name = lists_[list.contentType].savedAs;
  if (name.isNull()) return list.refreshTable(false);
  screens::work(
      *this,
      [name, type = list.contentType, reader = reader(list.contentType)] {
        const auto saved = page_cache::read(name);
        return saved ? read(type, saved->value("data"), reader) : Page();
      },
      [this, &list](Page page) {
        Owned& owned = lists_[list.contentType];
        page.isKept = true;
        if (!owned.isFilled && !page.items.isEmpty()) take(owned, page);
        list.refreshTable(false);
      });
}

void PagedScreen::startAnew(PagedList& list) {
  list.set_loadState(PagedList::Idle);
  list.refreshTable(true);
}

void PagedScreen::takeFirst(PagedList& list, const QJsonValue& data) {
  Owned& owned = lists_[list.contentType];
  ++owned.turn;
  owned.isUnderWay = false;
  list.set_loadState(PagedList::Idle);
  take(owned, read(list.contentType, data, reader(list.contentType)));
}

// Asking

bool PagedScreen::reloadTableWithData(const QString& list) {
  if (isNearby(list))
    lists_[list].watching =
        ZRLocationFinder::sharedZRLocationFinder().watch(kit::guard(this, [this, list] { askElsewhere(list); }));
  askForFirst(list);
  return true;
}

void PagedScreen::askElsewhere(const QString& list) {
  const Owned& owned = lists_[list];
  if (owned.list->offset().y() > std::max(0.0, owned.list->range().top())) return;
  placeChanged();
  askForFirst(list);
}

void PagedScreen::askForFirst(const QString& list) {
  hideFreshButton(true);
  Owned& owned = lists_[list];
  owned.isUnderWay = true;
  QJsonObject request{{"refresh", "yes"}, {"list", list}, {"turn", ++owned.turn}};
  request["num"] = QString::number(owned.list->stepLength);
  if (!owned.savedAs.isNull()) request["saveid"] = owned.savedAs;
  getContent(request);
}

bool PagedScreen::loadMoreTableFrom(const QString& first, const QString& number, const QString& list) {
  Owned& owned = lists_[list];
  if (std::exchange(owned.isUnderWay, true)) return true;  // rows were taken away meanwhile
  getContent({{"append", "yes"}, {"list", list}, {"turn", owned.turn}, {"index", first}, {"num", number}});
  return true;
}

PagedScreen::Job PagedScreen::getDataFromWeb(const QJsonObject& request) {
  const QString list = request["list"].toString(), number = request["num"].toString();
  if (!request.contains("append")) return ask({.number = number}, list);
  return ask({lists_[list].sinceId, request["index"].toString(), number}, list);
}

// Taking in

PagedScreen::Page PagedScreen::read(const QString& list, const QJsonValue& data, const Reader& reader) {
  Page page{.list = list, .data = data, .items = {}, .rows = reader ? reader(data) : ListRows()};
  for (const char* name : {"list", "data", "peoplearray"})
    if (page.items.isEmpty()) page.items = reply::list(data, name);
  return page;
}

bool PagedScreen::dataLoadFinished(const Reply& reply, const QJsonObject& request) {
  const QString list = request["list"].toString();
  const int turn = request["turn"].toInt();
  Owned& owned = lists_[list];
  if (turn != owned.turn) return false;
  hideFreshButton(false);
  if (!reply.ok()) {
    owned.isUnderWay = false;
    failed(reply, *owned.list);
    return false;
  }
  const auto arrived = [this, list, turn, isFurther = request.contains("append")](Page page) {
    page.isFurther = isFurther;
    const auto put = [this, list, turn, page] {
      Owned& owned = lists_[list];
      if (turn != owned.turn) return;
      owned.isUnderWay = false;
      take(owned, page);
    };
    isFurther ? put() : onceLetGo(put);  // further rows come below
  };
  const Reader reader = this->reader(list);
  if (!reader)
    arrived(read(list, reply.data(), {}));
  else
    screens::work(
        *this, [=, data = reply.data()] { return read(list, data, reader); }, arrived);
  return false;
}

void PagedScreen::take(Owned& owned, const Page& page) {
  owned.isFilled = true;
  owned.sinceId = reply::text(page.data, "since_id", "");
  owned.list->setEndOfTable(isLast(page));
  show(page);
}

bool PagedScreen::isLast(const Page& page) const {
  if (page.items.isEmpty()) return true;
  const auto any = [&](auto says) { return says("havenextpage") || says("has_next"); };
  if (lists_[page.list].unsaid == Unsaid::End)
    return !any([&](const char* key) { return reply::flag(page.data, key); });
  return any([&](const char* key) { return reply::text(page.data, key) == "false"; });
}

void PagedScreen::failed(const Reply& reply, PagedList& list) {
  list.loadFailed(reply.message());
  if (!list.saysState()) screens::tellFailure(reply, "TKN_APPLICATION_NETWORKDISCONNECTED");
}
