#include <QQmlComponent>
#include <QQmlEngine>
#include <QTemporaryDir>

#include "kit/button.h"
#include "kit/table_view.h"
#include "kit/window.h"
#include "measures/measures.h"

/// Scrolling through 1,000 rows of a photograph, an avatar, three texts and two buttons.
namespace measures {
namespace {

constexpr int rows = 1000, photographs = 40;
constexpr double rowHeight = 240, step = 24;

struct Row : kit::TableCell {
  Row() : TableCell("row") {
    content().setBackground(Qt::white);
    photo = content().add<kit::ImageView>(QRectF(0, 44, 320, 150));
    avatar = content().add<kit::ImageView>(QRectF(10, 6, 32, 32));
    name = content().add<kit::Label>(QRectF(50, 6, 180, 18), QString(), kit::font(14, true));
    place = content().add<kit::Label>(QRectF(50, 24, 180, 14), QString(), kit::font(10), kit::look::hint);
    time = content().add<kit::Label>(QRectF(240, 6, 70, 14), QString(), kit::font(10), kit::look::hint);
    for (const auto& [x, title] : {std::pair(10, "Like"), std::pair(90, "Comment")}) {
      auto button = content().add<kit::Button>(QRectF(x, 200, 70, 30));
      button->setTitle(title);
      button->setFont(kit::font(12));
      button->setBackground(kit::look::page);
    }
  }
  std::shared_ptr<kit::ImageView> photo, avatar;
  std::shared_ptr<kit::Label> name, place, time;
};

const char stock[] = R"(import QtQuick
ListView {
  id: list; width: 320; height: 568; model: 1000; cacheBuffer: 0; reuseItems: true
  property string folder
  Repeater { model: 40; Image { visible: false; source: list.folder + index + ".png" } }  // kept, as ours are
  delegate: Rectangle {
    width: 320; height: 240
    Image { y: 44; width: 320; height: 150; source: list.folder + index % 40 + ".png" }
    Image { x: 10; y: 6; width: 32; height: 32; source: list.folder + "face.png" }
    Text { x: 50; y: 6; text: "Person " + index; font { pixelSize: 14; bold: true } }
    Text { x: 50; y: 24; text: "Place " + index; font.pixelSize: 10; color: "#A8B2B5" }
    Text { x: 240; y: 6; text: index + " minutes"; font.pixelSize: 10; color: "#A8B2B5" }
    Repeater { model: ["Like", "Comment"]
      Rectangle { x: 10 + index * 80; y: 200; width: 70; height: 30; color: "#EEF1F2"
        Text { anchors.centerIn: parent; text: modelData; font.pixelSize: 12 }
        MouseArea { anchors.fill: parent }
      }
    }
  }
})";

kit::Picture picture(int width, int height, int number) {
  QImage image = QImage::fromData(photograph(2 * width)).copy(0, 0, 2 * width, 2 * height);
  image.setPixelColor(0, 0, QColor::fromHsv(number * 9, 200, 200));  // no two are alike
  image.convertTo(QImage::Format_RGB32);
  image.setDevicePixelRatio(2);
  return image;
}

QQuickItem* makeStock(QQmlEngine& engine, QQuickWindow& window, const QString& folder) {
  QQmlComponent component(&engine);
  component.setData(stock, {});
  auto* list = qobject_cast<QQuickItem*>(component.createWithInitialProperties({{"folder", "file:" + folder}}));
  if (!list) qFatal("%s", qPrintable(component.errorString()));
  list->setParentItem(window.contentItem());
  return list;
}

}  // namespace

void measureList() {
  QTemporaryDir folder;
  const kit::Picture face = picture(32, 32, 0);
  face.image.save(folder.filePath("face.png"));
  std::vector<kit::Picture> photos;
  for (int i = 0; i < photographs; ++i) {
    photos.push_back(picture(320, 150, i));
    photos.back().image.save(folder.filePath(QString::number(i) + ".png"));
  }

  kit::Window phone;
  const auto screen = std::make_shared<kit::Screen>();
  phone.setRoot(screen);
  phone.show();
  const auto list = screen->view()->add<kit::TableView>(screen->view()->bounds());
  list->separator = QColor();
  list->rowHeight = rowHeight;
  list->rows = [](int) { return rows; };
  list->cell = [&](kit::IndexPath path) {
    auto row = std::static_pointer_cast<Row>(list->dequeue("row"));
    if (!row) row = kit::make<Row>();
    row->photo->setImage(photos[size_t(path.row % photographs)]);
    row->avatar->setImage(face);
    row->name->setText(QString("Person %1").arg(path.row));
    row->place->setText(QString("Place %1").arg(path.row));
    row->time->setText(QString("%1 minutes").arg(path.row));
    return row;
  };
  list->reload();

  QQmlEngine engine;
  QQuickWindow window;
  window.resize(320, 568);
  QQuickItem* reference = makeStock(engine, window, folder.path() + '/');
  window.show();

  Times ours, theirs;
  for (int frame = 0; frame < 3000; ++frame) {
    ours.push_back(frameOf(phone, [&] { list->setOffset({0, frame * step}); }));
    theirs.push_back(frameOf(window, [&] { reference->setProperty("contentY", frame * step); }));
  }
  report("frame while scrolling 1,000 rows", ours, theirs);
}

}  // namespace measures
