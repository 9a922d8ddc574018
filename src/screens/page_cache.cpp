#include "screens/page_cache.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <mutex>

#include "core/account.h"
#include "core/preference_manager.h"
#include "core/session_info.h"

namespace page_cache {
namespace {

constexpr auto listKey = "CachedPages";
constexpr double delay = 3.5;  // by then the screen that has just loaded has been laid out

std::mutex lock;
struct Order {
  int number = 0;
  QJsonObject page;
};
QHash<QString, Order> waiting;  // the latest for each page that is to be written
int orders = 0;

/// Whose pages there are, and their names.
struct Pages {
  QString user;
  QStringList names;

  static Pages stored() {
    const QVariantMap list = preferences().getValue(listKey).toMap();
    return {list["user"].toString(), list["names"].toStringList()};
  }
  void save() const { preferences().setStringWithKey(QVariantMap{{"user", user}, {"names", names}}, listKey); }
  void remove() const {
    for (const QString& name : names) preferences().removeStringWithKey(name);
    preferences().removeStringWithKey(listKey);
  }
};

void store(const QString& name, const QJsonObject& page) {
  Pages pages = Pages::stored();
  if (pages.user != session().userID()) {
    pages.remove();
    pages = {session().userID(), {}};
  }
  const QByteArray text = QJsonDocument(QJsonArray{page}).toJson(QJsonDocument::Compact);
  preferences().setStringWithKey(QString::fromUtf8(text), name);
  if (pages.names.contains(name)) return;
  pages.names.append(name);
  pages.save();
}

std::optional<QJsonObject> stored(const QString& name) {
  if (Pages::stored().user != session().userID()) return {};
  const QJsonValue page = QJsonDocument::fromJson(preferences().getStringWithKey(name).toUtf8()).array().first();
  return page.isObject() ? std::optional(page.toObject()) : std::nullopt;
}

}  // namespace

std::optional<QJsonObject> read(const QString& name) {
  std::lock_guard hold(lock);
  return stored(name);
}

void write(const QString& name, const QJsonObject& reply, int asked) {
  std::lock_guard hold(lock);
  if (!account::isCurrent(asked)) return;
  const int number = ++orders;
  waiting[name] = {number, reply};
  kit::after(delay, [=] {
    kit::work([=] {
      std::lock_guard hold(lock);
      if (waiting.value(name).number != number) return;
      const Order order = waiting.take(name);
      if (account::isCurrent(asked)) store(name, order.page);
    });
  });
}

void change(const QString& name, const std::function<void(QJsonObject& reply)>& how, int asked) {
  std::lock_guard hold(lock);
  if (!account::isCurrent(asked)) return;
  if (const auto order = waiting.find(name); order != waiting.end()) return how(order->page);
  auto page = stored(name);
  if (!page) return;
  how(*page);
  store(name, *page);
}

void remove(const QString& name) {
  std::lock_guard hold(lock);
  waiting.remove(name);
  preferences().removeStringWithKey(name);
}

void removeAll() {
  std::lock_guard hold(lock);
  waiting.clear();
  Pages::stored().remove();
}

void forgetWithUser() {
  static const bool once = [] {
    account::onChange([] {
      if (!session().userID().isEmpty()) removeAll();  // else the program has just begun, and the user comes back
    });
    return true;
  }();
  (void)once;
}

}  // namespace page_cache
