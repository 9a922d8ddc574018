#include <unistd.h>

#include <QGuiApplication>
#include <QImage>
#include <QPainter>

#include "core/image_net_manager.h"
#include "jpeglib.h"
#include "kit/files.h"
#include "kit/image_view.h"
#include "kit/tasks.h"
#include "kit/window.h"
#include "measures/measures.h"

/// A photograph that was downloaded some time ago: from its file to the screen.
namespace measures {
namespace {

constexpr int photographs = 150, stored = 1280, shown = 320;  // pixels, points

/// As small as the decoder itself can make it without going below what is shown.
QImage decode(const QString& path) {
  const QByteArray data = kit::readFile(path);
  jpeg_decompress_struct from;
  jpeg_error_mgr errors;
  from.err = jpeg_std_error(&errors);
  jpeg_create_decompress(&from);
  jpeg_mem_src(&from, reinterpret_cast<const unsigned char*>(data.constData()),
               static_cast<unsigned long>(data.size()));
  jpeg_read_header(&from, TRUE);
  from.scale_num = 1;
  from.scale_denom = stored / (2 * shown);
  from.out_color_space = JCS_EXT_BGRX;
  jpeg_start_decompress(&from);
  QImage image(int(from.output_width), int(from.output_height), QImage::Format_RGB32);
  while (from.output_scanline < from.output_height) {
    JSAMPROW row = image.scanLine(int(from.output_scanline));
    jpeg_read_scanlines(&from, &row, 1);
  }
  jpeg_finish_decompress(&from);
  jpeg_destroy_decompress(&from);
  return image;
}

}  // namespace

void measurePhotograph() {
  ImageNetManager& cache = ImageNetManager::sharedImageNetManager();
  const auto url = [](int i) { return QString("http://127.0.0.1:9/scene-%1.jpg").arg(i); };
  constexpr int different = 12;
  for (int first = 0; first < different; ++first) {
    const QByteArray file = photograph(stored, first);
    for (int i = first; i < photographs; i += different) cache.saveImageData(file, url(i));
  }
  sync();  // the disk is done with them

  kit::Window phone;
  const auto screen = std::make_shared<kit::Screen>();
  phone.setRoot(screen);
  phone.show();
  const auto view = screen->view()->add<kit::ImageView>(QRectF(0, 0, shown, shown));
  frameOf(phone, [] {});

  std::vector<QImage> kept(40);  // as many as ours: new memory costs time too
  QImage canvas(2 * shown, 2 * shown, QImage::Format_RGB32);
  Times ours, reference;
  const auto showOurs = [&](const QString& photograph) {
    const double coming = timeOf([&] {
      bool there = false;
      const auto wanted = ImageNetManager::want({.url = photograph, .shown = view->frame().size()},
                                                [&](const kit::Picture& picture) {
                                                  view->setImage(picture);
                                                  there = true;
                                                });
      while (!there) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    });
    ours.push_back(coming + frameOf(phone, [] {}));
  };
  for (int i = 0; i < photographs; ++i) {
    const bool oursFirst = i % 2 == 0;  // who comes second finds the file in the processor's own memory
    if (oursFirst) showOurs(url(i));
    // By the same workers: no client decodes while its screen waits, and processors differ from each other.
    reference.push_back(timeOf([&] {
      QImage& image = kept[size_t(i) % kept.size()];
      bool there = false;
      kit::work([&] { image = decode(cache.imgFilename(url(i))); }, [&] { there = true; });
      while (!there) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
      QPainter(&canvas).drawImage(0, 0, image);
    }));
    if (!oursFirst) showOurs(url(i));
  }
  report("cached photograph, file to screen", ours, reference, 1.1);
}

}  // namespace measures
