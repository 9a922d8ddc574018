#include <QGuiApplication>
#include <QJsonArray>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickWindow>

#include "core/image_net_manager.h"
#include "core/session_info.h"
#include "feed/posts_page.h"
#include "kit/files.h"
#include "kit/window.h"
#include "measures/measures.h"

/// Scrolling through 2,000 posts, beside a stock ListView of the same rows with the same pictures.
namespace measures {
namespace {

constexpr int posts = 2000, photographs = 60, faces = 20;
constexpr double step = 60;  // points a frame: a hard flick

QString photographUrl(int i) { return QString("http://127.0.0.1:9/photograph-%1.jpg").arg(i % photographs); }
QString face(int i) { return QString("http://127.0.0.1:9/face-%1.jpg").arg(i % faces); }

/// As if they had been downloaded some time ago.
void keepPictures() {
  const ImageNetManager& cache = ImageNetManager::sharedImageNetManager();
  for (int i = 0; i < photographs; ++i) kit::writeFile(cache.imgFilename(photographUrl(i)), photograph(640));
  for (int i = 0; i < faces; ++i) kit::writeFile(cache.imgFilenameAll(face(i)), photograph(160));
}

QJsonObject person(int i) {
  return {{"id", QString::number(i % 50)},
          {"display_name", QString("林小满%1").arg(i % 50)},
          {"thumbnail_url", face(i)}};
}

QJsonArray page() {
  QJsonArray list;
  for (int i = 0; i < posts; ++i) {
    QJsonArray comments;
    for (int said = 0; said < 2; ++said)
      comments << QJsonObject{
          {"id", QString::number(said)}, {"content", "好安静的感觉 lovely light"}, {"User", person(i + said + 1)}};
    list << QJsonObject{{"id", QString::number(i + 1)},
                        {"title", "爬了四个小时，风景只用一秒就说服了我"},
                        {"create_time", "4 hours ago"},
                        {"thumbnail_url", photographUrl(i)},
                        {"location_desc", "杭州 · 九溪十八涧"},
                        {"good_count", "24"},
                        {"platform_new", "iPhone"},
                        {"tag_new", QJsonArray{"山野", "清晨"}},
                        {"User", person(i)},
                        {"Comments", QJsonObject{{"list", comments}}}};
  }
  return list;
}

struct Feed : feed::PostsPage {
  Job ask(const Cursor&, const QString&) override {
    return [] {
      return Reply{true, {{"rsp", "1"}, {"data", QJsonObject{{"list", page()}, {"havenextpage", "false"}}}}};
    };
  }
  kit::ScrollView& list() { return *list_; }
};

/// The same things at the same places. What the client draws round is square here.
const char stock[] = R"(import QtQuick
ListView {
  width: 320; height: 568; model: 2000; cacheBuffer: 0; reuseItems: true
  property var photographs; property var faces; property var icons
  delegate: Item {
    width: 320; height: 606
    Rectangle { width: 320; height: 596 }
    Image { x: 19; y: 6; width: 32; height: 32; source: faces[index % 20]; asynchronous: true; sourceSize.width: 64 }
    Text { x: 60; y: 4; text: "林小满" + index % 50; font { pixelSize: 14; bold: true } }
    Text { x: 60; y: 23; text: "杭州 · 九溪十八涧"; font.pixelSize: 10; color: "#A8B2B5" }
    Text { x: 250; y: 6; text: "4 hours ago"; font.pixelSize: 10; color: "#A8B2B5" }
    Image { y: 44; width: 320; height: 320; source: photographs[index % 60]; asynchronous: true; sourceSize.width: 640 }
    Repeater { model: 4
      Image { x: [19, 65, 111, 277][index]; y: 374; width: 24; height: 24; source: icons[index]; sourceSize.width: 48 } }
    Text { x: 19; y: 414; text: "24 likes"; font.pixelSize: 12 }
    Text { x: 270; y: 414; text: "iPhone"; font.pixelSize: 10; color: "#A8B2B5" }
    Text { x: 19; y: 434; width: 282; wrapMode: Text.Wrap; font.pixelSize: 14; color: "#707E7F"
           text: "爬了四个小时，风景只用一秒就说服了我" }
    Text { x: 19; y: 462; text: "#山野"; font.pixelSize: 12; color: "#40B3D9" }
    Text { x: 60; y: 462; text: "#清晨"; font.pixelSize: 12; color: "#40B3D9" }
    Repeater { model: 2
      Item { y: 494 + index * 44
        Image { x: 19; y: 7; width: 32; height: 32; source: faces[(index + 1) % 20]; asynchronous: true; sourceSize.width: 64 }
        Text { x: 60; y: 6; text: "林小满"; font { pixelSize: 12; bold: true } }
        Text { x: 60; y: 22; width: 241; wrapMode: Text.Wrap; text: "好安静的感觉 lovely light"; font.pixelSize: 12; color: "#707E7F" }
      } }
  }
})";

QQuickItem* makeStock(QQmlEngine& engine, QQuickWindow& window) {
  const ImageNetManager& cache = ImageNetManager::sharedImageNetManager();
  QStringList pictures, people, icons;
  for (int i = 0; i < photographs; ++i) pictures << "file:" + cache.imgFilename(photographUrl(i));
  for (int i = 0; i < faces; ++i) people << "file:" + cache.imgFilenameAll(face(i));
  for (const char* name : {"btn_good", "btn_comment", "btn_share", "btn_more"}) {
    icons << "file:" + kit::cachesFolder() + '/' + name + ".png";
    kit::Picture::named(name).image.save(icons.last().mid(5));
  }
  QQmlComponent component(&engine);
  component.setData(stock, {});
  QObject* made =
      component.createWithInitialProperties({{"photographs", pictures}, {"faces", people}, {"icons", icons}});
  auto* list = qobject_cast<QQuickItem*>(made);
  if (!list) qFatal("%s", qPrintable(component.errorString()));
  list->setParentItem(window.contentItem());
  return list;
}

}  // namespace

void measureFeed() {
  session().viewmode = 1;
  keepPictures();
  kit::Window phone;
  const auto feed = std::make_shared<Feed>();
  phone.setRoot(feed);
  phone.show();
  QQmlEngine engine;
  QQuickWindow window;
  window.resize(320, 568);
  window.setColor(QColor(0xEEF1F2));
  QQuickItem* list = makeStock(engine, window);
  window.show();
  while (feed->posts().empty()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);

  Times ours, theirs;
  for (int frame = 0; frame < 3000; ++frame) {
    ours.push_back(frameOf(phone, [&] { feed->list().setOffset({0, frame * step}); }));
    theirs.push_back(frameOf(window, [&] { list->setProperty("contentY", frame * step); }));
  }
  report("frame while scrolling 2,000 posts", ours, theirs, 0.5);
}

}  // namespace measures
