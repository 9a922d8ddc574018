#include "shell/zr_first_ad_view_controller.h"

#include <QDir>
#include <cmath>

#include "core/picture_decoder.h"
#include "core/preference_manager.h"
#include "kit/animation.h"
#include "kit/files.h"
#include "kit/self.h"
#include "kit/window.h"
#include "screens/open.h"
#include "screens/view_extras.h"
#include "shell/open.h"

using kit::Picture;

namespace {

/// The same picture twice, one above the other, for ever.
void fall(kit::View& over, const Picture& picture, double seconds) {
  const double high = over.height();
  const std::shared_ptr<kit::View> both[] = {over.add<kit::ImageView>(over.bounds(), picture),
                                             over.add<kit::ImageView>(over.bounds(), picture)};
  kit::eachFrame(over, [=, one = both[0], other = both[1], fallen = 0.0](double passed) mutable {
    if (seconds > 0) fallen = std::fmod(fallen + passed * 2 * high / seconds, 2 * high);
    one->setFrame({0, std::fmod(fallen + high, 2 * high) - high, one->width(), high});
    other->setFrame({0, fallen - high, other->width(), high});
    return seconds > 0;
  });
}

}  // namespace

ZRFirstADViewController::ZRFirstADViewController(const QJsonObject& dict) : dict_(dict) { leavable = false; }

void ZRFirstADViewController::viewDidLoad() {
  view()->setClipsToBounds(true);
  view()->setBackground(Qt::black);
  showPictures();
  screens::buildBlankBtn(*view(), [this] {
    if (bolCanGo_) backToOut();
  });
  screens::buildBlankBtn(*view(), bannerRect(), [this] { gotoLink(); });
  later("min_show_time", [this] { bolCanGo_ = true; });
  later("max_show_time", [this] { backToOut(); });
}

void ZRFirstADViewController::viewDidAppear(bool animated) {
  ZRController::viewDidAppear(animated);
  if (kit::Window* window = view()->phoneWindow()) window->setStatusBand(false);
}

void ZRFirstADViewController::showPictures() {
  auto background = view()->add<kit::ImageView>(view()->bounds());
  auto falling = view()->add<kit::View>(view()->bounds());
  const auto read = [back = sourceFromUnZip("background_pic"), movie = sourceFromUnZip("movie_pic")] {
    const auto picture = [](const QString& path) { return core::decodePicture(kit::readFile(path)).image; };
    return std::pair(picture(back), picture(movie));
  };
  kit::work(read, [=, seconds = reply::integer(dict_, "movie_speed")](const std::pair<QImage, QImage>& pictures) {
    background->setImage(pictures.first);
    if (!pictures.second.isNull()) fall(*falling, pictures.second, seconds);
  });
}

/// The package lies unpacked in a folder named like itself. Empty: there is no such picture.
QString ZRFirstADViewController::sourceFromUnZip(const char* key) const {
  const QStringList address = reply::text(dict_, "pic_down_url").split('/');
  const auto package =
      std::find_if(address.rbegin(), address.rend(), [](auto& part) { return part.contains(".zip"); });
  if (package == address.rend()) return {};
  const QString folder = kit::documentsFolder() + "/unzipfile/";
  const QString path = QDir::cleanPath(folder + package->section(".zip", 0, 0) + '/' + reply::text(dict_, key));
  return path.startsWith(folder) ? path : QString();
}

/// Given in parts of the screen.
QRectF ZRFirstADViewController::bannerRect() {
  const QStringList parts = reply::text(dict_, "banner_rectangle").split(',');
  const double wide = view()->width(), high = view()->height();
  if (parts.size() != 4) return {};
  return {parts[0].toDouble() * wide, parts[1].toDouble() * high, parts[2].toDouble() * wide,
          parts[3].toDouble() * high};
}

void ZRFirstADViewController::later(const char* seconds, std::function<void()> then) {
  kit::after(reply::integer(dict_, seconds), kit::guard(this, std::move(then)));
}

void ZRFirstADViewController::gotoLink() {
  backToOut();
  if (preferences().getAutoLogin())
    shell::adsGo2AppOrWeb(reply::text(dict_, "adv_click_url"), reply::text(dict_, "open_banner_type"));
}

/// Something may have been opened above it meanwhile, and stays.
void ZRFirstADViewController::backToOut() {
  if (std::exchange(gone_, true)) return;
  if (kit::Window* window = view()->phoneWindow()) window->setStatusBand(true);
  if (kit::Navigation* stack = navigation()) stack->remove(this);
}
