#include "core/image_net_manager.h"

#include <QCache>
#include <QDateTime>
#include <QGuiApplication>
#include <QSet>
#include <mutex>

#include "core/app_state.h"
#include "core/image_folder.h"
#include "core/log.h"
#include "core/picture_decoder.h"
#include "core/preference_manager.h"
#include "core/strings.h"
#include "core/webp_image.h"
#include "kit/device.h"
#include "kit/events.h"
#include "kit/files.h"
#include "kit/http.h"
#include "kit/tasks.h"

namespace {

constexpr int mostOrdinary = 2;
constexpr double watchEvery = 15;
constexpr int mostTicks = 4;  // then others get the place of a download that takes too long
constexpr double patience = 45;
constexpr int memoryInKb = 64 << 10;

PackageStore& packages() {
  static PackageStore store;
  return store;
}

/// Ordinary pictures that were asked of the net.
struct {
  std::mutex lock;
  QSet<QString> urls;
} asked;

using Pictures = std::vector<std::pair<QSize, kit::Picture>>;

/// One picture for each size; empty if the bytes are no whole picture.
Pictures decode(const QByteArray& bytes, const std::vector<QSize>& sizes) {
  Pictures pictures;
  for (const QSize size : sizes) {
    pictures.emplace_back(size, core::decodePicture(bytes, size));
    if (pictures.back().second.isNull()) return {};
  }
  return pictures;
}

/// Left for the next heartbeat, which sends it.
void reportFailure(const QString& url, const QString& why) {
  kit::writePropertyList(kit::cachesFolder() + "/imageErrorException.plist",
                         QVariantMap{{"detail", core::encodeToPercentEscapeString(why)},
                                     {"thumbnail_url", core::redacted(url)},
                                     {"time", QDateTime::currentDateTime().toString("yyyy-MM-dd-HH-mm-ss")}});
}

}  // namespace

struct ImageNetManager::Parts {
  using Item = std::shared_ptr<ImageDownloadItem>;
  using Kind = ImageDownloadItem::Kind;

  core::ImageFolder big{{"bigcache", {"imageNetCache", "imageNetCache2"}, 600, true, 80}};
  core::ImageFolder small{{"smallcache", {"imageCache", "imageCache2"}, 1200, false, 100}};
  QCache<QString, kit::Picture> memory{memoryInKb};
  std::vector<Item> items;  // in the order asked, until everybody has an answer
  kit::Timer watchdog{watchEvery, [this] {
                        abandonSlow();
                        kit::work([this] { countSmall(); });
                      }};
  bool isCutOff = false;  // the last one that was fetched did not come
  std::shared_ptr<void> lifecycle = kit::onLifecycle([this](kit::Lifecycle event) {
    if (event == kit::Lifecycle::MemoryWarning) memory.clear();
  });

  static bool isOrdinary(Kind kind) { return kind == Kind::Ordinary || kind == Kind::Detail; }
  core::ImageFolder& folder(Kind kind) { return kind == Kind::Small ? small : big; }
  static QString memoryKey(const QString& url, QSize size) {
    return QString("%1x%2 %3").arg(size.width()).arg(size.height()).arg(url);
  }

  Item find(Kind, const QString& url) const;
  Item add(Kind, const QString& url);
  void remove(const Item& item) { std::erase(items, item); }
  void join(const Item&, const Delegate&, QSize);
  kit::Picture ask(Kind, const QString& url, const Delegate&, bool needProcess, QSizeF shown);

  void lookUp(const Item&);
  void queue(const Item&);
  void startNext();
  void download(const Item&);
  void arrived(const Item&, const kit::http::Reply&);
  void keep(const Item&, const QByteArray&);
  void deliver(const Item&, const Pictures&);
  void fail(const Item&);
  void abandonSlow();
  void countSmall();
};

ImageNetManager::Parts::Item ImageNetManager::Parts::find(Kind kind, const QString& url) const {
  for (const Item& item : items)
    if (item->imgurl == url && (item->downType == kind || (isOrdinary(item->downType) && isOrdinary(kind))))
      return item;
  return nullptr;
}

ImageNetManager::Parts::Item ImageNetManager::Parts::add(Kind kind, const QString& url) {
  const Item item = std::make_shared<ImageDownloadItem>();
  item->imgurl = url;
  item->downType = kind;
  item->isWebp1 = url.contains("webp");
  items.push_back(item);
  return item;
}

/// Whoever asks again is looking at it now, so a waiting picture is the next to start.
void ImageNetManager::Parts::join(const Item& item, const Delegate& delegate, QSize size) {
  if (item->state == ImageDownloadItem::Waiting) {
    const auto place = std::find(items.begin(), items.end(), item);
    const auto firstWaiting = std::find_if(
        items.begin(), place, [](const Item& one) { return one->state == ImageDownloadItem::Waiting; });
    std::rotate(firstWaiting, place, place + 1);
  }
  if (!delegate) return;
  for (const auto& requester : item->requesters)
    if (requester.delegate.lock() == delegate) return;
  item->requesters.push_back({delegate, size});
  if (item->totalSize > 0) delegate->imageDownloadProgress(item->fraction());
}

kit::Picture ImageNetManager::Parts::ask(Kind kind, const QString& url, const Delegate& delegate, bool needProcess,
                                         QSizeF shown) {
  if (url.isEmpty()) return {};
  const QSize size = (shown * qGuiApp->devicePixelRatio()).toSize();
  if (const kit::Picture* known = memory.object(memoryKey(url, size))) return *known;
  if (appState().memoryWarm()) return {};
  Item item = find(kind, url);
  const bool isNew = !item;
  if (isNew) item = add(kind, url);
  if (isNew) item->needProcess = needProcess;
  join(item, delegate, size);
  if (isNew) lookUp(item);
  return {};
}

void ImageNetManager::Parts::lookUp(const Item& item) {
  item->state = ImageDownloadItem::LookingUp;
  kit::work(
      [&folder = folder(item->downType), url = item->imgurl, sizes = item->sizesWanted()] {
        if (sizes.empty()) return std::pair(folder.has(url), Pictures());
        Pictures pictures = decode(folder.read(url), sizes);
        return std::pair(!pictures.empty(), std::move(pictures));
      },
      [this, item](const std::pair<bool, Pictures>& found) {
        if (*item->cancelled) return;
        found.first ? deliver(item, found.second) : queue(item);
      });
}

void ImageNetManager::Parts::queue(const Item& item) {
  item->state = ImageDownloadItem::Waiting;
  isOrdinary(item->downType) ? startNext() : download(item);
}

/// What somebody still waits for goes before what was scrolled past, or is fetched ahead of need.
void ImageNetManager::Parts::startNext() {
  const auto running = std::count_if(items.begin(), items.end(), [](const Item& item) {
    return isOrdinary(item->downType) && item->state == ImageDownloadItem::Started;
  });
  for (auto places = mostOrdinary - running; places > 0; --places) {
    Item next;
    for (const Item& item : items) {
      if (item->state != ImageDownloadItem::Waiting || !isOrdinary(item->downType)) continue;
      const bool isWanted = !item->sizesWanted().empty();
      if (!next || isWanted) next = item;
      if (isWanted) break;
    }
    if (!next) return;
    download(next);
  }
}

void ImageNetManager::Parts::download(const Item& item) {
  if (item->downType == Kind::Ordinary) checkURL(item->imgurl);
  item->state = ImageDownloadItem::Started;
  item->timeCount = 0;
  kit::http::Request request;
  request.url = item->imgurl;
  request.timeout = 0;
  request.patience = patience;
  request.compressed = false;
  request.cancelled = item->cancelled;
  request.on_progress = [item, told = 0.0](qint64 done, qint64 all) mutable {
    if (done < all && kit::now() - told < 0.05) return;
    told = kit::now();
    kit::onMain([item, done, all] { item->tellProgress(double(done), double(all)); });
  };
  kit::work([request] { return kit::http::send(request); },
            [this, item](const kit::http::Reply& reply) { arrived(item, reply); });
}

void ImageNetManager::Parts::arrived(const Item& item, const kit::http::Reply& reply) {
  if (*item->cancelled) return;
  const bool failed = reply.failure != kit::http::Reply::Failure::None;
  if (failed && !isCutOff) core::log("Pictures don't come: " + reply.reason);
  isCutOff = failed;
  if (failed) kit::work([url = item->imgurl, why = reply.reason] { reportFailure(url, why); });
  if (!reply.ok() || appState().memoryWarm()) return fail(item);
  item->state = ImageDownloadItem::Finishing;
  startNext();
  keep(item, reply.body);
}

void ImageNetManager::Parts::keep(const Item& item, const QByteArray& body) {
  const auto then = [this, item](const Pictures& pictures) {
    if (*item->cancelled) return;
    pictures.empty() ? fail(item) : deliver(item, pictures);
  };
  const QString url = item->imgurl;
  if (item->downType >= Kind::Filter && !packages().keepPackage) return fail(item);
  if (item->downType == Kind::Package) {
    const BlurMarketData data = item->blurMarketData;
    kit::work([url, version = data.bigVersion] { packages().reportPackage(url, version); });
    kit::work(
        [url, body, data] {
          return Pictures(packages().keepPackage(url, body, data), {QSize(), {}});
        },
        then);
    return;
  }
  std::vector<QSize> sizes = item->sizesWanted();
  if (sizes.empty()) sizes = {QSize(8, 8)};  // nobody looks, but only a whole picture is kept
  if (item->downType == Kind::Filter) {
    kit::work(
        [url, body, sizes] {
          Pictures pictures = decode(body, sizes);
          if (!pictures.empty()) packages().keepPicture(url, body);
          return pictures;
        },
        then);
    return;
  }
  kit::work(
      [&folder = folder(item->downType), url, body, sizes, isWebp = item->isWebp1] {
        const QByteArray kept =
            isWebp ? core::encodeJpeg(WebPImage::loadWebPFromData(body), folder.kind().webpQuality) : body;
        Pictures pictures = decode(kept, sizes);
        if (!pictures.empty()) folder.write(url, kept);
        return pictures;
      },
      then);
}

/// Those who joined meanwhile and show it at another size get it from the disk.
void ImageNetManager::Parts::deliver(const Item& item, const Pictures& pictures) {
  item->state = ImageDownloadItem::Finishing;
  std::vector<std::pair<Delegate, kit::Picture>> answers;
  for (const auto& [size, picture] : pictures) {
    if (!picture.isNull())
      memory.insert(memoryKey(item->imgurl, size), new kit::Picture(picture),
                    int(picture.image.sizeInBytes() >> 10));
    for (const auto& requester : item->requesters)
      if (Delegate delegate = requester.delegate.lock(); delegate && requester.pixels == size)
        answers.emplace_back(std::move(delegate), picture);
    std::erase_if(item->requesters, [&](const auto& requester) { return requester.pixels == size; });
  }
  if (item->sizesWanted().empty())
    remove(item);
  else
    lookUp(item);
  for (const auto& [delegate, picture] : answers) delegate->imageDownloadFinish(picture, *item);
}

void ImageNetManager::Parts::fail(const Item& item) {
  remove(item);
  startNext();
  for (const auto& requester : std::exchange(item->requesters, {}))
    if (const Delegate delegate = requester.delegate.lock()) delegate->imageDownloadFailed(*item);
}

/// The download goes on, and whoever waits for it will hear of it.
void ImageNetManager::Parts::abandonSlow() {
  std::erase_if(items, [](const Item& item) {
    return item->state == ImageDownloadItem::Started && ++item->timeCount > mostTicks;
  });
  startNext();
}

/// Now and then, as each setting waits for the disk.
void ImageNetManager::Parts::countSmall() {
  if (const int written = small.written.exchange(0))
    preferences().setBufferImage(preferences().getBufferImageNum() + written);
}

ImageNetManager& ImageNetManager::sharedImageNetManager() {
  static ImageNetManager& manager = *new ImageNetManager;  // never destroyed: a worker may still use it
  return manager;
}

ImageNetManager::ImageNetManager() : parts_(std::make_unique<Parts>()) {}

std::shared_ptr<void> ImageNetManager::want(const Wanted& wanted, std::function<void(const kit::Picture&)> show) {
  struct Interest : ImageDownloadDelegate {
    std::function<void(const kit::Picture&)> show;
    std::function<void(double)> progress;
    std::function<void()> failed;
    void imageDownloadFinish(const kit::Picture& picture, const ImageDownloadItem&) override { show(picture); }
    void imageDownloadProgress(double fraction) override {
      if (progress) progress(fraction);
    }
    void imageDownloadFailed(const ImageDownloadItem&) override {
      if (failed) failed();
    }
  };
  const auto interest = std::make_shared<Interest>();
  interest->show = std::move(show);
  interest->progress = wanted.progress;
  interest->failed = wanted.failed;
  const kit::Picture picture =
      sharedImageNetManager().parts_->ask(wanted.kind, wanted.url, interest, false, wanted.shown);
  if (!picture.isNull()) interest->show(picture);
  return interest;
}

kit::Picture ImageNetManager::reqImage(const QString& url, const Delegate& delegate, bool needProcess,
                                       QSizeF shown) {
  return parts_->ask(ImageDownloadItem::Ordinary, url, delegate, needProcess, shown);
}

kit::Picture ImageNetManager::reqImageEvDetail(const QString& url, const Delegate& delegate, bool needProcess,
                                               QSizeF shown) {
  return parts_->ask(ImageDownloadItem::Detail, url, delegate, needProcess, shown);
}

kit::Picture ImageNetManager::reqImageAll(const QString& url, const Delegate& delegate, bool needProcess,
                                          QSizeF shown) {
  return parts_->ask(ImageDownloadItem::Small, url, delegate, needProcess, shown);
}

void ImageNetManager::reqFilterImage(const QString& url, const Delegate& delegate) {
  if (url.isEmpty()) return;
  const auto running = parts_->find(ImageDownloadItem::Filter, url);
  const auto item = running ? running : parts_->add(ImageDownloadItem::Filter, url);
  parts_->join(item, delegate, {});
  if (!running) parts_->download(item);
}

bool ImageNetManager::reqZfile(const QString& url, const Delegate& delegate, const BlurMarketData& data) {
  if (url.isEmpty() || appState().memoryWarm()) return false;
  if (packages().isStored(url) || !checkZfileUrlAll(url, delegate)) return true;
  const auto item = parts_->add(ImageDownloadItem::Package, url);
  item->blurMarketData = data;
  parts_->join(item, delegate, {});
  parts_->download(item);
  return false;
}

bool ImageNetManager::checkZfileUrlAll(const QString& url, const Delegate& delegate) {
  const auto item = parts_->find(ImageDownloadItem::Package, url);
  if (item) parts_->join(item, delegate, {});
  return !item;
}

void ImageNetManager::checkImageAndDown(const QString& url, bool isWebp) {
  if (url.isEmpty() || parts_->find(ImageDownloadItem::Ordinary, url)) return;
  checkURL(url);
  const auto item = parts_->add(ImageDownloadItem::Ordinary, url);
  item->isWebp1 |= isWebp;
  parts_->lookUp(item);
}

void ImageNetManager::removeDelegate(const ImageDownloadDelegate* delegate) {
  for (const auto& item : parts_->items)
    if (Parts::isOrdinary(item->downType))
      std::erase_if(item->requesters, [&](const auto& one) { return one.delegate.lock().get() == delegate; });
}

void ImageNetManager::cleanDownBuffer() {
  std::erase_if(parts_->items, [](const auto& item) {
    using Item = ImageDownloadItem;
    const bool isDownload = item->state == Item::Waiting || item->state == Item::Started;
    if (isDownload && Parts::isOrdinary(item->downType)) *item->cancelled = true;
    return item->cancelled->load();
  });
}

bool ImageNetManager::checkURL(const QString& url) {
  const std::lock_guard hold(asked.lock);
  const bool isKnown = asked.urls.contains(url);
  asked.urls.insert(url);
  return isKnown;
}

void ImageNetManager::cleanUrlArray() {
  const std::lock_guard hold(asked.lock);
  asked.urls.clear();
}

QString ImageNetManager::imgFilename(const QString& url) const { return parts_->big.path(url); }
QString ImageNetManager::imgFilenameAll(const QString& url) const { return parts_->small.path(url); }
bool ImageNetManager::checkFileExit(const QString& url) const { return parts_->big.has(url); }
bool ImageNetManager::checkFileExitAll(const QString& url) const { return parts_->small.has(url); }
bool ImageNetManager::checkClearBig() const { return parts_->big.isLarge(); }
bool ImageNetManager::checkClearAll() const { return parts_->small.isLarge(); }
void ImageNetManager::clearImageNetCacheDirectory() { parts_->big.clear(); }
void ImageNetManager::clearImageNetCacheDirectoryAll() { parts_->small.clear(); }
void ImageNetManager::clearImageNetCacheFileName() { core::emptyFolder(imgFilename()); }
void ImageNetManager::changeBigCache() { parts_->big.swap(); }
void ImageNetManager::changeAllCache() { parts_->small.swap(); }

kit::Picture ImageNetManager::getImageFromCache(const QString& url) {
  return core::decodePicture(parts_->big.read(url));
}

kit::Picture ImageNetManager::getImageFromCacheAll(const QString& url) {
  return core::decodePicture(parts_->small.read(url));
}

bool ImageNetManager::saveImageData(const QByteArray& data, const QString& url) {
  return parts_->big.write(url, data);
}

bool ImageNetManager::saveImage(const kit::Picture& picture, const QString& url) {
  const QByteArray data = core::encodePng(picture.image);
  return !data.isNull() && saveImageData(data, url);
}

void setPackageStore(PackageStore store) { packages() = std::move(store); }
