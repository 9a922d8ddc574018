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
QHash<QString, int> waiting;  // pages to be written, with the number of the latest order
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

void store(const QString& name, const QByteArray& page) {
  Pages pages = Pages::stored();
  if (pages.user != session().userID()) {
    pages.remove();
    pages = {session().userID(), {}};
  }
  preferences().setStringWithKey(QString::fromUtf8(page), name);
  if (pages.names.contains(name)) return;
  pages.names.append(name);
  pages.save();
}

}  // namespace

std::optional<QJsonObject> read(const QString& name) {
  std::lock_guard hold(lock);
  if (Pages::stored().user != session().userID()) return {};
  const QJsonValue page = QJsonDocument::fromJson(preferences().getStringWithKey(name).toUtf8()).array().first();
  return page.isObject() ? std::optional(page.toObject()) : std::nullopt;
}

void write(const QString& name, const QJsonObject& reply, int asked) {
  std::lock_guard hold(lock);
  if (!account::isCurrent(asked)) return;
  const int order = waiting[name] = ++orders;
  kit::after(delay, [=] {
    kit::work([=] {
      const QByteArray page = QJsonDocument(QJsonArray{reply}).toJson(QJsonDocument::Compact);
      std::lock_guard hold(lock);
      if (waiting.value(name) != order) return;
      waiting.remove(name);
      if (account::isCurrent(asked)) store(name, page);
    });
  });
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
