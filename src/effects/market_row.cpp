#include "effects/market_row.h"

#include <QFile>
#include <QImageReader>
#include <QKeyEvent>

#include "core/account.h"
#include "core/image_net_manager.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "effects/image_filter_manage.h"
#include "effects/zr_z_file_manage.h"
#include "kit/key_focus.h"
#include "kit/label.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "protocol/effects.h"
#include "screens/open.h"

namespace effects {

static ImageFilterManage& catalogue() { return ImageFilterManage::sharedImageFilterManage(); }

QString MarketRow::id() const { return reply::text(cellData, "id"); }
QString MarketRow::url() const { return reply::text(cellData, "filters_url"); }
bool MarketRow::isOwn() const { return catalogue().ownFilters().contains(id()); }
bool MarketRow::isNew() const { return !catalogue().isCurrent(id(), reply::text(cellData, "version")); }

namespace {

class Stepping : public kit::View {
 public:
  Stepping(QRectF frame, std::function<void(int)> step) : View(frame), step_(std::move(step)) {}
  bool keyInside(const QKeyEvent& event) override {
    const int by = event.key() == Qt::Key_Up ? -1 : event.key() == Qt::Key_Down ? 1 : 0;
    if (!by || !step_ || event.modifiers() != Qt::ShiftModifier) return false;
    step_(by);
    return true;
  }

 private:
  const std::function<void(int)> step_;
};

}  // namespace

std::shared_ptr<kit::View> MarketRow::createCell() {
  const auto row = kit::make<Stepping>(QRectF(0, 0, kit::screenWidth, height), on_step);
  row->setBackground(kit::look::card);
  const auto picture = row->add<kit::ImageView>(QRectF(10, 8, 60, 60));
  picture->setBackground(kit::look::hairline);
  picture->setRound(6);
  row->add<kit::Label>(QRectF(82, 0, 140, height), reply::text(cellData, "name"), kit::font(15));
  const auto button = row->add<kit::Button>(QRectF(228, 16, 82, 44), kit::guard(this, [this] { tap(); }));
  button->setFont(kit::font(14));
  button->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
  button->setTitleInsets({0, 0, 5, 0});
  if (on_hold) {
    const auto hold = std::make_shared<kit::LongPressGesture>(nullptr);
    hold->on_press = kit::guard(this, [this, hold = hold.get(), row = row.get()](kit::Gesture::State state) {
      on_hold(state, row->convertTo(nullptr, hold->location()));
    });
    row->addGesture(hold);
  }
  view_ = row;
  picture_ = picture;
  button_ = button;
  showPicture();
  dress();
  return row;
}

/// It is kept with the catalogue, which is there without a connection too.
void MarketRow::showPicture() {
  const QString address = reply::text(cellData, "thumbnail_url");
  kit::work([file = catalogue().imageFilename(address)] { return QImageReader(file).read(); },
            kit::guard(this, [this, address](const QImage& kept) {
              const auto picture = picture_.lock();
              if (kept.isNull())
                ImageNetManager::sharedImageNetManager().reqFilterImage(address, kit::self(this));
              else if (picture)
                picture->setImage(kept);
            }));
}

void MarketRow::dress() {
  const auto button = button_.lock();
  if (!button) return;
  button->setTitle(kit::localized(isComing_  ? "TKN_MARKET_COMING"
                                  : !isOwn() ? "TKN_MARKET_GET"
                                  : isNew()  ? "TKN_MARKET_UPDATE"
                                             : "TKN_MARKET_REMOVE"));
  button->setTitleColor(isComing_ || (isOwn() && !isNew()) ? kit::look::secondText : kit::look::accent);
}

void MarketRow::enter() {
  const auto button = button_.lock();
  if (button && button->phoneWindow()) button->phoneWindow()->keys().enter(*button);
}

void MarketRow::tap() {
  if (isComing_) return;
  if (!isOwn() || isNew()) return fetch();
  account::work(
      [id = id(), url = url()] {
        catalogue().removeFilter(id);
        QFile::remove(ZRZFileManage::sharedZFileMaage().zipFilename(url));
        ZRJsonCenter::vl_SetFilterOp(true, id);
      },
      [this, held = shared_from_this()] { dress(); });
}

void MarketRow::fetch() {
  isComing_ = true;
  dress();
  QFile::remove(ZRZFileManage::sharedZFileMaage().zipFilename(url()));  // or it would count as there
  const BlurMarketData package{preferences().getStringWithKey("filterversion8"), id(),
                               reply::text(cellData, "version")};
  ImageNetManager::sharedImageNetManager().reqZfile(url(), kit::self(this), package);
}

void MarketRow::imageDownloadFinish(const kit::Picture& picture, const ImageDownloadItem& item) {
  if (item.downType == ImageDownloadItem::Filter) {
    if (const auto shown = picture_.lock()) shown->setImage(picture);
    return;
  }
  isComing_ = false;
  dress();
  account::work([id = id()] { ZRJsonCenter::vl_SetFilterOp(false, id); }, [] {});
}

void MarketRow::imageDownloadFailed(const ImageDownloadItem& item) {
  if (item.downType == ImageDownloadItem::Filter) return;
  isComing_ = false;
  dress();
  screens::showToast(kit::localized("TKN_MARKET_FAILED").replace("%@", reply::text(cellData, "name")));
}

}  // namespace effects
