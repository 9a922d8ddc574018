#include "kit/picture_picker.h"

#include <QCache>
#include <QImageReader>

#include "kit/camera.h"
#include "kit/controls.h"
#include "kit/dialogs.h"
#include "kit/gesture.h"
#include "kit/latest.h"
#include "kit/photo_album.h"
#include "kit/screen.h"
#include "kit/table_view.h"
#include "kit/text_table.h"

namespace kit {
namespace {

/// Upright, on white where it was transparent, and decoded no larger than asked: the shorter side of what comes
/// out is at least `side` pixels.
QImage readPhotograph(const QString& file, int side = 0) {
  QImageReader reader(file);
  reader.setAutoTransform(true);
  const QSize whole = reader.size();
  if (side > 0 && std::min(whole.width(), whole.height()) > side)
    reader.setScaledSize(whole.scaled(side, side, Qt::KeepAspectRatioByExpanding));
  const QImage picture = reader.read();
  if (!picture.hasAlphaChannel()) return picture;
  QImage opaque(picture.size(), QImage::Format_RGB32);
  opaque.fill(Qt::white);
  QPainter(&opaque).drawImage(0, 0, picture);
  return opaque;
}

/// What both ways have in common: a bar with a title and a way out, and the picture that is handed over.
class PickerScreen : public Screen {
 public:
  std::function<void(const QImage&, const QString& file)> on_done;
  void goBack() override { finish({}); }

 protected:
  static constexpr double barHeight = statusBand + 44;

  void addBar(const QString& title) {
    auto bar = view()->add<View>(QRectF(0, 0, screenWidth, barHeight));
    bar->setBackground(look::bar);
    bar->add<View>(QRectF(0, barHeight - 1, screenWidth, 1))->setBackground(rgb(0, 0.2));
    auto name = bar->add<Label>(QRectF(80, statusBand, screenWidth - 160, 44), title, font(18), look::barText);
    name->setAlignment(Qt::AlignCenter);
    auto cancel = bar->add<Button>(QRectF(0, statusBand, 80, 44), [this] { finish({}); });
    cancel->setTitle(localized("TKN_CANCEL"));
    cancel->setTitleColor(look::accent);
    cancel->setFont(font(18));
  }

  void finish(const QImage& picture, const QString& file = {}) {
    if (const auto done = std::exchange(on_done, nullptr))
      dismiss(true, [done, picture, file] { done(picture, file); });
  }
};

class AlbumScreen : public PickerScreen {
  static constexpr int across = 4;
  static constexpr double gap = 2, tile = (screenWidth - gap * (across - 1)) / across;

  struct Row : TableCell {
    Row() : TableCell("row") {
      setHighlights(false);
      for (int i = 0; i < across; ++i) {
        auto picture = content().add<ImageView>(QRectF(i * (tile + gap), 0, tile, tile));
        picture->setFit(ImageView::Fit::Fill);
        picture->setBackground(look::hairline);
        picture->addGesture(std::make_shared<TapGesture>([this, i] { on_pick(i); }));
        tiles.push_back(picture);
      }
    }
    std::vector<std::shared_ptr<ImageView>> tiles;
    std::function<void(int)> on_pick;
    int first = 0;  // the number of the file in the first tile
  };

  void viewDidLoad() override {
    view()->setBackground(look::page);
    table_ = view()->add<TableView>(view()->bounds().adjusted(0, barHeight, 0, 0));
    table_->setBackground(look::page);
    table_->separator = {};
    table_->rowHeight = tile + gap;
    table_->rows = [this](int) { return (int(files_.size()) + across - 1) / across; };
    table_->cell = [this](IndexPath path) { return row(path.row); };
    addBar(localized("TKN_ALBUM"));
    spinner_ = view()->add<Spinner>(view()->bounds().center());
    spinner_->start();
    work([] { return album::photographs(); },
         [weak = weak_from_this()](const QStringList& files) {
           if (const auto self = std::static_pointer_cast<AlbumScreen>(weak.lock())) self->show(files);
         });
  }

  void show(const QStringList& files) {
    files_ = files;
    spinner_->stop();
    table_->reload();
    if (!files.isEmpty()) return;
    auto none = view()->add<Label>(view()->bounds().adjusted(30, barHeight, -30, 0), localized("TKN_ALBUM_EMPTY"),
                                   font(14), look::secondText);
    none->setAlignment(Qt::AlignCenter);
    none->setLines(0);
  }

  std::shared_ptr<TableCell> row(int number) {
    auto row = std::static_pointer_cast<Row>(table_->dequeue("row"));
    if (!row) row = make<Row>();
    row->first = number * across;
    row->on_pick = [this, cell = row.get()](int tile) { pick(cell->first + tile); };
    for (int i = 0; i < across; ++i) fill(row, i);
    return row;
  }

  void fill(const std::shared_ptr<Row>& row, int i) {
    const QString file = files_.value(row->first + i);
    row->tiles[i]->setHidden(file.isNull());
    const QImage* known = small_.object(file);
    row->tiles[i]->setImage(known ? *known : QImage());
    if (file.isNull() || known) return;
    const int first = row->first;
    work([file] { return readPhotograph(file, int(tile) * 2); },
         [self = weak_from_this(), row = std::weak_ptr(row), file, first, i](const QImage& image) {
           const auto screen = std::static_pointer_cast<AlbumScreen>(self.lock());
           if (!screen) return;
           screen->small_.insert(file, new QImage(image));
           const auto shown = row.lock();
           if (shown && shown->first == first) shown->tiles[i]->setImage(image);
         });
  }

  void pick(int number) {
    const QString file = files_.value(number);
    if (file.isNull()) return;
    spinner_->start();
    constexpr int enough = 3000;  // larger than any use of it, and small enough for memory
    work([file] { return readPhotograph(file, enough); },
         [weak = weak_from_this(), file](const QImage& image) {
           const auto self = std::static_pointer_cast<AlbumScreen>(weak.lock());
           if (!self) return;
           self->spinner_->stop();
           if (image.isNull()) return tell({}, localized("TKN_ALBUM_UNREADABLE"));
           self->finish(image, file);
         });
  }

  QStringList files_;
  QCache<QString, QImage> small_{200};
  std::shared_ptr<TableView> table_;
  std::shared_ptr<Spinner> spinner_;
};

class CameraScreen : public PickerScreen {
  void viewDidLoad() override {
    view()->setBackground(Qt::black);
    seen_ = view()->add<ImageView>(view()->bounds().adjusted(0, barHeight, 0, -96));
    seen_->setFit(ImageView::Fit::Inside);
    addBar(localized("TKN_CAMERA"));
    const QPointF center(screenWidth / 2, view()->height() - 48);
    auto ring = view()->add<View>(QRectF(center - QPointF(34, 34), QSizeF(68, 68)));
    ring->setCornerRadius(34);
    ring->setBorder(4, Qt::white);
    auto shutter = view()->add<Button>(QRectF(center - QPointF(27, 27), QSizeF(54, 54)), [this] { shoot(); });
    shutter->setBackground(Qt::white);
    shutter->setCornerRadius(27);
  }

  void viewWillAppear(bool) override {
    camera().on_frame = [this](const Camera::Frame& frame) {
      latest_.want(frame, [this](const QImage& picture) { seen_->setImage(picture); });
    };
    camera().start();
  }
  void viewWillDisappear(bool) override {
    camera().on_frame = nullptr;
    camera().stop();
  }

  void shoot() {
    camera().takePicture([weak = weak_from_this()](const QImage& picture) {
      const auto self = std::static_pointer_cast<CameraScreen>(weak.lock());
      if (self && !picture.isNull()) self->finish(picture);
    });
  }

  std::shared_ptr<ImageView> seen_;
  Latest latest_;
};

}  // namespace

void pickPicture(Screen& over, PictureSource source, std::function<void(const QImage&)> then) {
  const auto pick = [&](std::shared_ptr<PickerScreen> screen) {
    screen->on_done = [then = std::move(then)](const QImage& picture, const QString&) { then(picture); };
    over.present(screen);
  };
  if (source == PictureSource::Album) return pick(std::make_shared<AlbumScreen>());
  pick(std::make_shared<CameraScreen>());
}

void pickPhotograph(Screen& over, std::function<void(const QImage&, const QString&)> then) {
  const auto screen = std::make_shared<AlbumScreen>();
  screen->on_done = std::move(then);
  over.present(screen);
}

}  // namespace kit
