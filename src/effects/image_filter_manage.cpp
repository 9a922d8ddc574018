#include "effects/image_filter_manage.h"

#include <QDir>
#include <QImageReader>
#include <QJsonDocument>
#include <QTemporaryDir>
#include <algorithm>
#include <map>

#include "core/log.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "core/strings.h"
#include "effects/filter_text.h"
#include "effects/open.h"
#include "effects/zr_z_file_manage.h"
#include "kit/files.h"
#include "kit/text_table.h"
#include "protocol/effects.h"
#include "resources/embedded.h"

namespace {

constexpr int iconSize = 160;                // pixels
constexpr int firstOfMarket = 101;           // lower ids are the client's
constexpr qint64 largestPackage = 32 << 20;  // unpacked, in bytes
constexpr char marketKey[] = "FilterMarketJson", versionKey[] = "filterversion8";
const QString versionOf = "filterversion.";  // with the number of a package

/// Of mate-backgrounds, or at least its colours.
QImage samplePhotograph() {
  QImageReader reader("/usr/share/backgrounds/mate/nature/Dune.jpg");
  const QSize whole = reader.size();
  const int side = std::min(whole.width(), whole.height());
  if (side <= 0) {
    QImage colors(iconSize, iconSize, QImage::Format_RGB32);
    QLinearGradient dune(0, 0, 0, iconSize);
    dune.setStops({{0, "#9FB6D6"}, {0.4, "#3F8FB0"}, {0.55, "#6F7F2C"}, {1, "#D0963C"}});
    QPainter(&colors).fillRect(colors.rect(), dune);
    return colors;
  }
  reader.setScaledSize(whole * iconSize / side);
  reader.setScaledClipRect({whole.width() * iconSize / side / 3, 0, iconSize, iconSize});
  return reader.read();
}

kit::Picture iconOf(const effects::Recipe& recipe) {
  static const QImage sample = samplePhotograph();
  return effects::apply(recipe, sample);
}

struct Shipped {
  std::vector<ZRImageFilterObj> filters;
  QHash<QString, QString> now;  // those of earlier days, and what took their place
};
const Shipped& shipped() {
  static const Shipped all = [] {
    Shipped all;
    std::multimap<double, ZRImageFilterObj> inOrder;
    const QJsonObject rows = resources::embedded::rows("filters.json");
    for (auto row = rows.begin(); row != rows.end(); ++row) {
      const QJsonObject text = row->toObject();
      if (text.contains("now")) all.now[row.key()] = reply::text(text, "now");
      auto filter = effects::readFilter(row.key(), text);
      if (!filter) continue;
      filter->icon = iconOf(filter->recipe);
      inOrder.emplace(text["place"].toDouble(row.key().toInt()), *std::move(filter));
    }
    for (auto& [place, filter] : inOrder) all.filters.push_back(std::move(filter));
    return all;
  }();
  return all;
}

QString folderOf(const QString& id) {
  return ZRZFileManage::sharedZFileMaage().unZipFilename("filter" + QString::number(id.toInt()));
}

std::optional<ZRImageFilterObj> readFolder(const QString& id, const QString& folder) {
  const QByteArray text = kit::readFile(folder + "/filter.txt", 1 << 20);
  return effects::readFilter(id, QJsonDocument::fromJson(text).object(), folder);
}

/// Its files may lie in a folder of their own.
QString folderInside(const QString& unpacked) {
  const QStringList folders = QDir(unpacked).entryList(QDir::Dirs | QDir::NoDotAndDotDot);
  return QFile::exists(unpacked + "/filter.txt") || folders.size() != 1 ? unpacked : unpacked + '/' + folders[0];
}

/// Dates are seconds, and an empty one sets no limit.
bool isValid(const QJsonObject& offer) {
  const double now = double(QDateTime::currentSecsSinceEpoch()), end = reply::number(offer, "enddate");
  return reply::number(offer, "startdate") <= now && (end == 0 || end >= now);
}

QJsonObject marketData() {
  return QJsonDocument::fromJson(preferences().getStringWithKey(marketKey).toUtf8()).object();
}

/// The camera puts it on pictures, and wants it at hand.
void noteWatermark(const QJsonObject& offer) {
  const QString id = reply::text(offer, "id"), kept = "waterMark" + id;
  preferences().setStringWithKey(reply::text(offer, "have_watermark"), "isHaveWaterMark" + id);
  if (reply::integer(offer, "have_watermark") < 1) return preferences().removeStringWithKey(kept);
  const Reply reply = ZRJsonCenter::vl_v2_effect_getinfo(id, false, true);
  if (reply.ok()) preferences().setStringWithKey(reply.data().toObject().toVariantMap(), kept);
}

}  // namespace

ImageFilterManage& ImageFilterManage::sharedImageFilterManage() {
  static ImageFilterManage only;
  return only;
}

std::vector<ZRImageFilterObj> ImageFilterManage::filters() const {
  static const kit::Picture plainIcon = iconOf({});
  std::vector<ZRImageFilterObj> all{
      {.id = effects::unchanged, .name = kit::localized("TKN_FILTER_NONE"), .icon = plainIcon}};
  const auto own = valid(true);
  all.insert(all.end(), own.begin(), own.end());
  all.insert(all.end(), shipped().filters.begin(), shipped().filters.end());
  return all;
}

std::vector<ZRImageFilterObj> ImageFilterManage::stickers() const { return valid(false); }

std::vector<ZRImageFilterObj> ImageFilterManage::valid(bool areFilters) const {
  QStringList past;
  for (const QJsonValue& offer : reply::list(marketData(), "list"))
    if (!isValid(offer.toObject())) past << reply::text(offer, "id");
  std::vector<ZRImageFilterObj> all;
  for (const QString& id : ownFilters())
    if (const auto one = past.contains(id) ? std::nullopt : own(id); one && one->isFilter() == areFilters)
      all.push_back(*one);
  return all;
}

ZRImageFilterObj ImageFilterManage::filter(const QString& id) const {
  const auto& [filters, now] = shipped();
  const auto found = std::ranges::find(filters, now.value(id, id), &ZRImageFilterObj::id);
  if (found != filters.end()) return *found;
  return own(id).value_or(ZRImageFilterObj{.id = effects::unchanged});
}

std::optional<ZRImageFilterObj> ImageFilterManage::own(const QString& id) const {
  if (id.toInt() < firstOfMarket) return {};
  const std::lock_guard lock(mutex_);
  if (read_.contains(id)) return read_[id];
  auto filter = readFolder(id, folderOf(id));
  if (!filter) return {};
  if (filter->isFilter()) filter->icon = iconOf(filter->recipe);
  return read_[id] = *filter;
}

QStringList ImageFilterManage::ownFilters() const { return preferences().getFilterData().toStringList(); }

/// Each takes the place of another one of them; the rest stay where they are.
void ImageFilterManage::setOrder(const QStringList& ids) {
  const std::lock_guard lock(mutex_);
  QStringList all = ownFilters();
  qsizetype next = 0;
  for (QString& id : all)
    if (ids.contains(id)) id = ids[next++];
  preferences().setFilterData(all);
}

bool ImageFilterManage::isCurrent(const QString& id, const QString& version) const {
  return version.isEmpty() || preferences().getStringWithKey(versionOf + id) == version;
}

bool ImageFilterManage::keepPackage(const QString& zipFile, const QString& id, const QString& version) {
  const QString packages = ZRZFileManage::sharedZFileMaage().unZipFilename();
  QDir().mkpath(packages);
  const QTemporaryDir aside(packages + "/coming-XXXXXX");
  if (id.toInt() < firstOfMarket || !aside.isValid() || !kit::unzip(zipFile, aside.path(), largestPackage) ||
      !readFolder(id, folderInside(aside.path())))
    return false;

  const std::lock_guard lock(mutex_);
  QDir(folderOf(id)).removeRecursively();
  if (!QDir().rename(folderInside(aside.path()), folderOf(id))) return false;
  addFilterSuccess(id, version);
  return true;
}

void ImageFilterManage::addFilterSuccess(const QString& id, const QString& version) {
  read_.remove(id);
  preferences().setStringWithKey(version, versionOf + id);
  const QStringList own = ownFilters();
  if (!own.contains(id)) preferences().setFilterData(own + QStringList(id));
}

void ImageFilterManage::removeFilter(const QString& id) {
  const std::lock_guard lock(mutex_);
  QStringList own = ownFilters();
  own.removeAll(id);
  preferences().setFilterData(own);
  read_.remove(id);
  QDir(folderOf(id)).removeRecursively();
}

bool ImageFilterManage::freshFilter(const QString& newVersion) {
  const Reply reply = ZRJsonCenter::vl_v2_getFilterMarketData();
  if (!reply.ok() || !reply.data().isObject()) return false;
  const QJsonObject data = reply.data().toObject();
  preferences().setStringWithKey(QString::fromUtf8(QJsonDocument(data).toJson(QJsonDocument::Compact)), marketKey);
  preferences().setStringWithKey(reply::text(data, "version", newVersion), versionKey);
  for (const QJsonValue& offer : reply::list(data, "list")) noteWatermark(offer.toObject());
  return true;
}

std::vector<QJsonObject> ImageFilterManage::market() const {
  std::vector<QJsonObject> offers;
  for (const QJsonValue& offer : reply::list(marketData(), "list"))
    if (offer.isObject() && isValid(offer.toObject())) offers.push_back(offer.toObject());
  return offers;
}

QString ImageFilterManage::imageFilename(const QString& url) const {
  return kit::documentsFolder() + "/filterimage/" + core::MD5Hash(url);
}

void ImageFilterManage::saveImage(const QByteArray& picture, const QString& url) {
  if (!kit::writeFile(imageFilename(url), picture)) core::log("A filter's picture could not be kept");
}
