#include <QGuiApplication>
#include <QJsonArray>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickWindow>

#include "core/session_info.h"
#include "kit/files.h"
#include "kit/window.h"
#include "measures/measures.h"
#include "messages/message_private_detail_view_controller.h"
#include "messages/zr_db_manager.h"

/// A conversation of 10,000 messages: opened at its end, and scrolled through, beside a stock ListView of the same
/// bubbles.
namespace measures {
namespace {

constexpr int messages = 10'000;
constexpr double step = 60;  // points a frame: a hard flick

QString said(int i) {
  const char* texts[] = {"好", "明天早上七点，还是老地方见 [哈哈]",
                         "I'll bring the tripod and something warm to drink",
                         "爬了四个小时，风景只用一秒就说服了我，下次早点出发，带上热水和好心情，再带上你们"};
  return QString::fromUtf8(texts[i % 4]) + ' ' + QString::number(i);
}

void keepConversation() {
  QJsonArray all;
  for (int i = 1; i <= messages; ++i)
    all << QJsonObject{{"id", QString::number(i)},
                       {"sender_id", i % 3 ? "7" : "1"},
                       {"receiver_id", i % 3 ? "1" : "7"},
                       {"content", said(i)},
                       {"create_time", "Thu, 24 Dec 2026 21:34:00 +0800"},
                       {"is_audio", "0"}};
  const QJsonObject other{{"id", "7"}, {"display_name", "Mei"}};
  ZRDBManager::of("1")->insertPeople(QJsonArray{QJsonObject{{"contact_summary", other}, {"messages", all}}});
}

const char stock[] = R"(import QtQuick
ListView {
  width: 320; height: 459; cacheBuffer: 0; reuseItems: true
  property var texts; property string face
  model: texts
  Component.onCompleted: positionViewAtEnd()
  delegate: Item {
    readonly property bool mine: index % 3 == 2
    width: 320; height: words.height + 52
    Image { x: mine ? 265 : 10; y: 10; width: 45; height: 45; source: face; sourceSize.width: 90 }
    Rectangle { x: mine ? 265 - width : 55; y: 10; width: words.width + 40; height: words.height + 34; radius: 10
                color: mine ? "#CFECF5" : "white" }
    Text { x: words.x; y: 18; text: "12-24 21:34"; font.pixelSize: 12; color: "#707479" }
    Text { id: words; x: mine ? 245 - width : 75; y: 36; width: Math.min(194, implicitWidth); wrapMode: Text.Wrap
           text: modelData; font.pixelSize: 14 }
  }
})";

std::unique_ptr<QQuickItem> makeStock(QQmlEngine& engine, QQuickWindow& window) {
  const QString face = kit::cachesFolder() + "/face.png";
  kit::Picture::named("default_head.png").image.save(face);
  QStringList texts;
  for (int i = 1; i <= messages; ++i) texts << said(i);
  QQmlComponent component(&engine);
  component.setData(stock, {});
  QObject* made = component.createWithInitialProperties({{"texts", texts}, {"face", "file:" + face}});
  std::unique_ptr<QQuickItem> list(qobject_cast<QQuickItem*>(made));
  list->setParentItem(window.contentItem());
  return list;
}

struct Opened {
  std::shared_ptr<kit::Screen> screen = std::make_shared<MessagePrivateDetailViewController>("7", "Mei");

  GTableViewV2& list() const {
    for (const auto& view : screen->view()->subviews())
      if (auto* list = dynamic_cast<GTableViewV2*>(view.get())) return *list;
    qFatal("The conversation has no list");
  }
};

}  // namespace

void measureConversation() {
  constexpr double frameTime = 1000.0 / 60, noWait = 100;  // milliseconds
  session().userID = QString("1");
  keepConversation();
  kit::Window phone;
  phone.setRoot(std::make_shared<kit::Screen>());
  phone.show();
  QQmlEngine engine;
  QQuickWindow window;
  window.resize(320, 459);
  window.show();
  const auto reference = makeStock(engine, window);

  Times opening, ours, theirs;
  std::optional<Opened> talk;
  double longest = 0;
  for (int i = 0; i < 10; ++i) {
    phone.setRoot(std::make_shared<kit::Screen>());
    talk.reset();
    opening.push_back(timeOf([&] {
      phone.setRoot(talk.emplace().screen);
      while (talk->list().dataArray.empty()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
      frameOf(phone, [] {});
    }));
    while (talk->list().dataArray.size() < size_t(messages)) longest = std::max(longest, frameOf(phone, [] {}));
  }
  std::ranges::sort(opening);
  report("10,000 messages opened", opening[5] * 1e3, noWait, "ms", 1);
  report("longest frame meanwhile", longest * 1e3, frameTime, "ms", 1);

  kit::ScrollView& shown = talk->list();
  for (int frame = 1; frame < 3000; ++frame) {
    const auto scroll = [&] {
      reference->setProperty("contentY", reference->property("contentY").toDouble() - step);
    };
    ours.push_back(frameOf(phone, [&] { shown.setOffset(shown.offset() - QPointF(0, step)); }));
    theirs.push_back(frameOf(window, scroll));
  }
  report("frame while scrolling through them", ours, theirs);
  report("longest of those", *std::ranges::max_element(ours) * 1e3, frameTime, "ms", 1);
}

}  // namespace measures
