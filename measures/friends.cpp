#include <QCoreApplication>
#include <QJsonArray>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickWindow>

#include "core/session_info.h"
#include "kit/files.h"
#include "kit/window.h"
#include "measures/measures.h"
#include "people/zr_message_choose_user_controller.h"

/// Choosing among 3,000 friends, beside a stock ListView that filters an array.
namespace measures {
namespace {

constexpr int friends = 3000;
const QStringList letters = {"z", "zh", "zha", "zhang", "zhang1", "li", "林", "x1", "9", "nobody"};

QJsonObject friendAt(int i) {
  const std::pair<const char*, const char*> families[] = {{"张", "zhang"},    {"李", "li"}, {"林小", "linxiao"},
                                                          {"Anna ", "anna "}, {"徐", "xu"}, {"🌙", ""}};
  const auto& [name, pinyin] = families[i % 6];
  return {{"userid", QString::number(i)},
          {"vellic_display_name", name + QString::number(i)},
          {"display_name_pinyin", pinyin + QString::number(i)},
          {"thumbnail_url", ""},
          {"is_vip", "false"},
          {"is_organization", "false"},
          {"is_super_star", "false"}};
}

void keepFriends() {
  session().userID = QString("7");
  QVariantMap all;
  for (int i = 0; i < friends; ++i) all[QString::number(i)] = friendAt(i).toVariantMap();
  kit::writePropertyList(kit::documentsFolder() + "/71.frd", all);
  bool isRead = false;
  FriendUtil::sharedFriendUtil().isExist([&](bool) { isRead = true; });
  while (!isRead) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
}

struct Picker : ZRMessageChooseUserController {
  Picker() : ZRMessageChooseUserController({}) {}
  void search(const QString& text) {
    search_->field().setText(text);
    showFriends();
  }
};

const char stock[] = R"(import QtQuick
ListView {
  width: 320; height: 568; cacheBuffer: 0; reuseItems: true
  property var all; property string text
  model: all.filter(one => one.vellic_display_name.toLowerCase().includes(text)
                        || one.display_name_pinyin.toLowerCase().includes(text))
  delegate: Item { width: 320; height: 60
    Rectangle { x: 8; y: 8; width: 48; height: 48; color: "#DDE2E4" }
    Text { x: 65; y: 20; text: modelData.vellic_display_name; font.pixelSize: 15 } }
})";

}  // namespace

void measureFriends() {
  keepFriends();
  QJsonArray all;
  for (int i = 0; i < friends; ++i) all << friendAt(i);
  QQmlEngine engine;
  QQmlComponent component(&engine);
  component.setData(stock, {});
  kit::Window phone;
  phone.setRoot(std::make_shared<kit::Screen>());
  phone.show();
  QQuickWindow window;
  window.resize(320, 568);
  window.show();

  Times opened, theirsOpened, typed, theirsTyped;
  for (int turn = 0; turn < 20; ++turn) {
    const auto picker = std::make_shared<Picker>();
    opened.push_back(frameOf(phone, [&] { phone.setRoot(picker); }));
    std::unique_ptr<QObject> made;
    theirsOpened.push_back(frameOf(window, [&] {
      made.reset(component.createWithInitialProperties({{"all", all.toVariantList()}}));
      qobject_cast<QQuickItem*>(made.get())->setParentItem(window.contentItem());
    }));
    for (const QString& text : letters) {
      typed.push_back(frameOf(phone, [&] { picker->search(text); }));
      theirsTyped.push_back(frameOf(window, [&] { made->setProperty("text", text); }));
    }
  }
  report("opening a list of 3,000 friends", opened, theirsOpened);
  report("a letter that searches them", typed, theirsTyped);
}

}  // namespace measures
