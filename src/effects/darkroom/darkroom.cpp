#include "effects/darkroom.h"

#include <QPainter>
#include <cmath>
#include <list>
#include <mutex>
#include <opencv2/imgproc.hpp>

namespace effects {
namespace {

using cv::Mat;

[[maybe_unused]] const bool onOneCore = (cv::setNumThreads(1), true);  // whoever calls has its own thread

cv::Size sizeOf(const QImage& image) { return {image.width(), image.height()}; }

/// The pixels of an image where they are.
Mat pixels(QImage& image) { return {sizeOf(image), CV_8UC4, image.bits(), size_t(image.bytesPerLine())}; }

Mat colorsOf(QImage image) {
  image.convertTo(QImage::Format_RGB32);
  Mat colors;
  cv::cvtColor(pixels(image), colors, cv::COLOR_BGRA2BGR);
  return colors;
}

/// Masks and textures in the sizes used last: a live picture needs the same ones thirty times a second.
class Shelf {
 public:
  using Key = std::array<double, 9>;
  template <class Make>
  Mat get(const Key& key, Make make) {
    const std::lock_guard lock(mutex_);
    auto found = std::find_if(kept_.begin(), kept_.end(), [&](const auto& one) { return one.first == key; });
    if (found == kept_.end()) found = kept_.insert(kept_.begin(), {key, make()});
    kept_.splice(kept_.begin(), kept_, found);
    if (kept_.size() > 12) kept_.pop_back();
    return kept_.front().second;
  }

 private:
  std::mutex mutex_;
  std::list<std::pair<Key, Mat>> kept_;
};
Shelf shelf;

/// From white to black, painted by Qt.
Mat painted(cv::Size size, const QGradient& gradient) {
  QImage image(size.width, size.height, QImage::Format_RGB32);
  QPainter(&image).fillRect(image.rect(), gradient);
  return colorsOf(image);
}

void fade(QGradient& gradient, double from, double to) {
  constexpr int steps = 8;
  for (int i = 0; i <= steps; ++i) {
    const double share = double(i) / steps, eased = share * share * (3 - 2 * share);
    gradient.setColorAt(std::clamp(from + (to - from) * share, 0.0, 1.0),
                        QColor::fromRgbF(float(1 - eased), float(1 - eased), float(1 - eased)));
  }
}

/// White where the picture stays sharp.
Mat sharpArea(const Recipe::Blur& blur, cv::Size size) {
  const double width = size.width, edge = blur.reach + 0.22;  // where it is wholly blurred
  const QPointF center(blur.center.x() * width, blur.center.y() * size.height);
  if (blur.kind == Recipe::Blur::Circle) {
    QRadialGradient circle(center, edge * width);
    fade(circle, blur.reach / edge, 1);
    return painted(size, circle);
  }
  const double turn = blur.angle * M_PI / 180;
  QLinearGradient line(center, center + edge * width * QPointF(-std::sin(turn), std::cos(turn)));
  line.setSpread(QGradient::ReflectSpread);
  fade(line, blur.reach / edge, 1);
  return painted(size, line);
}

void multiply(Mat& picture, const Mat& by) { cv::multiply(picture, by, picture, 1 / 255.0); }

/// As if both were shone onto the same wall.
void shine(Mat& picture, const Mat& darkened) {  // `darkened`: the other one, inverted
  cv::bitwise_not(picture, picture);
  multiply(picture, darkened);
  cv::bitwise_not(picture, picture);
}

/// Blurs as far as a lens would, by way of a smaller picture.
Mat blurred(const Mat& picture, double reach) {  // share of the width
  const double radius = reach * picture.cols;
  const int less = std::clamp(int(radius / 2), 1, 8);
  Mat small;
  cv::resize(picture, small, {std::max(1, picture.cols / less), std::max(1, picture.rows / less)}, 0, 0,
             cv::INTER_AREA);
  cv::GaussianBlur(small, small, {}, std::max(0.3, radius / less));
  if (less > 1) cv::resize(small, small, picture.size(), 0, 0, cv::INTER_LINEAR);
  return small;
}

void blur(Mat& picture, const Recipe::Blur& how) {
  if (how.kind == Recipe::Blur::None || how.strength <= 0) return;
  Mat soft = blurred(picture, 0.024 * how.strength);
  if (how.kind == Recipe::Blur::Everywhere) return std::swap(picture, soft);
  const cv::Size size = picture.size();
  const Mat sharp = shelf.get({1, double(size.width), double(size.height), double(how.kind), how.center.x(),
                               how.center.y(), how.reach, how.angle},
                              [&] { return sharpArea(how, size); });
  Mat elsewhere;
  cv::bitwise_not(sharp, elsewhere);
  multiply(picture, sharp);
  multiply(soft, elsewhere);
  cv::add(picture, soft, picture);
}

void clarify(Mat& picture, double amount) {
  if (amount <= 0) return;
  std::vector<Mat> planes;
  cv::cvtColor(picture, picture, cv::COLOR_BGR2YCrCb);
  cv::split(picture, planes);
  Mat clear;
  cv::createCLAHE(2.5, {6, 6})->apply(planes[0], clear);
  cv::addWeighted(planes[0], 1 - amount, clear, amount, 0, planes[0]);
  cv::merge(planes, picture);
  cv::cvtColor(picture, picture, cv::COLOR_YCrCb2BGR);
}

void glow(Mat& picture, double amount) {
  if (amount <= 0) return;
  Mat soft = blurred(picture, 0.02), shining = picture.clone();
  cv::bitwise_not(soft, soft);
  shine(shining, soft);
  cv::addWeighted(picture, 1 - amount, shining, amount, 0, picture);
}

void color(Mat& picture, const Recipe& recipe) {
  if (recipe.colors != Recipe::plain) {
    Mat matrix(3, 4, CV_32F);  // the pixels lie the other way round: blue, green, red
    for (int to = 0; to < 3; ++to) {
      for (int from = 0; from < 3; ++from)
        matrix.at<float>(2 - to, 2 - from) = recipe.colors[size_t(to)][size_t(from)];
      matrix.at<float>(2 - to, 3) = 255 * recipe.colors[size_t(to)][3];
    }
    cv::transform(picture, picture, matrix);
  }
  if (recipe.lookup.size() == 256) {
    Mat table(1, 256, CV_8UC3);
    for (int level = 0; level < 256; ++level) {
      const QRgb to = recipe.lookup[size_t(level)];
      table.at<cv::Vec3b>(level) = {uchar(qBlue(to)), uchar(qGreen(to)), uchar(qRed(to))};
    }
    cv::LUT(picture, table, picture);
  }
}

Mat stretched(const QImage& image, cv::Size size) {
  Mat texture;
  cv::resize(colorsOf(image), texture, size, 0, 0, cv::INTER_CUBIC);
  return texture;
}

void lighten(Mat& picture, const QImage& light) {
  if (light.isNull()) return;
  const cv::Size size = picture.size();
  shine(picture, shelf.get({2, double(size.width), double(size.height), double(light.cacheKey())}, [&] {
    Mat dark;
    cv::bitwise_not(stretched(light, size), dark);
    return dark;
  }));
}

void darken(Mat& picture, const QImage& shade, double vignette) {
  if (shade.isNull() && vignette <= 0) return;
  const cv::Size size = picture.size();
  multiply(picture,
           shelf.get({3, double(size.width), double(size.height), double(shade.cacheKey()), vignette}, [&] {
             const double corner = std::hypot(size.width, size.height) / 2;
             QRadialGradient around(QPointF(size.width, size.height) / 2, corner);
             fade(around, 0.35, 1.15);
             Mat mask = painted(size, around);
             cv::addWeighted(mask, vignette, mask, 0, 255 * (1 - vignette), mask);
             if (!shade.isNull()) multiply(mask, stretched(shade, size));
             return mask;
           }));
}

void grain(Mat& picture, double amount) {
  if (amount <= 0) return;
  const cv::Size size = picture.size();
  const Mat noise = shelf.get({4, double(size.width), double(size.height)}, [&] {
    Mat grains(640, 640, CV_8UC1), colored;
    cv::RNG(7).fill(grains, cv::RNG::NORMAL, 128, 26);
    cv::resize(grains, grains, size, 0, 0, size.width < grains.cols ? cv::INTER_AREA : cv::INTER_CUBIC);
    cv::cvtColor(grains, colored, cv::COLOR_GRAY2BGR);
    return colored;
  });
  cv::addWeighted(picture, 1, noise, amount, -128 * amount, picture);
}

QImage develop(const Recipe& recipe, const QImage& from) {
  if (from.isNull()) return {};
  Mat picture = colorsOf(from);
  blur(picture, recipe.blur);
  clarify(picture, recipe.clarity);
  glow(picture, recipe.glow);
  color(picture, recipe);
  lighten(picture, recipe.light);
  darken(picture, recipe.shade, recipe.vignette);
  grain(picture, recipe.grain);

  QImage image(from.size(), QImage::Format_RGB32);
  Mat into = pixels(image);
  cv::cvtColor(picture, into, cv::COLOR_BGR2BGRA);
  if (!recipe.frame.isNull()) {
    QPainter painter(&image);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    painter.drawImage(image.rect(), recipe.frame);
  }
  image.setDevicePixelRatio(from.devicePixelRatio());
  return image;
}

}  // namespace
}  // namespace effects

extern "C" const effects::Darkroom darkroom{effects::develop};
