#include <unistd.h>

#include <QFile>
#include <QGuiApplication>
#include <QSet>

#include "core/image_net_manager.h"
#include "kit/files.h"
#include "kit/table_view.h"
#include "kit/window.h"
#include "measures/measures.h"
#include "screens/g_image_view.h"

/// What 1,000 photographs, seen one after the other, leave in memory. The reference is what 200 of them did.
namespace measures {
namespace {

constexpr int photographs = 1000, few = 200;

QString url(int i) { return QString("http://127.0.0.1:9/seen-%1.jpg").arg(i); }

double megabytes() {
  QFile statm("/proc/self/statm");
  return statm.open(QFile::ReadOnly) ? statm.readAll().split(' ')[1].toDouble() * double(getpagesize()) / 1e6 : 0;
}

/// One photograph a row. `seen` are those that have come.
std::shared_ptr<kit::TableCell> cellWith(kit::TableView& list, int row, QSet<QString>& seen) {
  auto cell = list.dequeue("photograph");
  if (!cell) {
    cell = kit::make<kit::TableCell>("photograph");
    auto view = cell->content().add<GImageView>(QRectF(0, 0, 320, 320));
    view->imageDownFinsished = [&seen, view = view.get()] { seen.insert(view->urlnow()); };
  }
  static_cast<GImageView&>(*cell->content().subviews().front()).loadImage(url(row));
  return cell;
}

}  // namespace

void measureMemory() {
  const ImageNetManager& cache = ImageNetManager::sharedImageNetManager();
  const QByteArray file = photograph(640);
  for (int i = 0; i < photographs; ++i) kit::writeFile(cache.imgFilenameAll(url(i)), file);

  kit::Window phone;
  const auto screen = std::make_shared<kit::Screen>();
  phone.setRoot(screen);
  phone.show();
  const auto list = screen->view()->add<kit::TableView>(screen->view()->bounds());
  list->rowHeight = 330;
  list->rows = [](int) { return photographs; };
  QSet<QString> seen;
  list->cell = [&](kit::IndexPath path) { return cellWith(*list, path.row, seen); };
  list->reload();

  double afterFew = 0;
  for (int row = 0; row < photographs; ++row) {
    frameOf(phone, [&] { list->setOffset({0, row * list->rowHeight}); });
    while (!seen.contains(url(row))) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    if (row == few) afterFew = megabytes();
  }
  report("memory after 1,000 photographs and 200", megabytes(), afterFew, "MB", 1.1);
}

}  // namespace measures
