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

/// Between two levels chance decides, so that a sky has no stripes: numbers for the colours of 64 rows.
Mat chance(int width) {
  return shelf.get({5, double(width)}, [&] {
    Mat numbers(64, 3 * width, CV_8UC1);
    cv::RNG(3).fill(numbers, cv::RNG::UNIFORM, 0, 256);
    return numbers;
  });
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

/// How far each pixel lies from its surroundings, edges aside (He and Sun's guided filter): each region is taken
/// for a straight line of itself, steep where it holds an edge. What is left is level - flat * itself.
struct Surroundings {
  Mat flat, level;
  explicit Surroundings(const Mat& gray) {
    constexpr int less = 4;
    constexpr double fine = 0.0025;  // the variance of what counts as detail
    const cv::Size size(std::max(1, gray.cols / less), std::max(1, gray.rows / less));
    const int reach = 2 * std::max(1, size.width / 24) + 1;
    Mat small, mean, variance;
    cv::resize(gray, small, size, 0, 0, cv::INTER_AREA);
    small.convertTo(small, CV_32F, 1 / 255.0);
    cv::blur(small, mean, {reach, reach});
    cv::blur(small.mul(small), variance, {reach, reach});
    variance -= mean.mul(mean);
    flat = fine / (variance + fine);
    level = 255 * mean.mul(flat);
    for (Mat* map : {&flat, &level}) {
      cv::blur(*map, *map, {reach, reach});
      cv::resize(*map, *map, gray.size(), 0, 0, cv::INTER_LINEAR);
    }
  }
};

void clarify(Mat& picture, double amount) {
  if (amount == 0) return;
  Mat gray;
  cv::cvtColor(picture, gray, cv::COLOR_BGR2GRAY);
  const Surroundings around(gray);
  const float strength = float(amount > 0 ? 2 * amount : amount);
  const float noise = amount > 0 ? 16 : 0.01f;  // squared levels; what differs less is left alone
  const Mat numbers = chance(picture.cols);
  std::vector<int> more(size_t(picture.cols));
  for (int y = 0; y < picture.rows; ++y) {
    const uchar* bright = gray.ptr<uchar>(y);
    const uchar* luck = numbers.ptr<uchar>(y % numbers.rows);
    const float *flat = around.flat.ptr<float>(y), *level = around.level.ptr<float>(y);
    for (int x = 0; x < picture.cols; ++x) {
      const float detail = float(bright[x]) * flat[x] - level[x], squared = detail * detail;
      more[size_t(x)] = int(strength * detail * squared / (squared + noise) + float(luck[x]) / 256 + 256) - 256;
    }
    uchar* color = picture.ptr<uchar>(y);
    for (int x = 0; x < picture.cols; ++x)
      for (int i = 0; i < 3; ++i, ++color) *color = uchar(std::clamp(*color + more[size_t(x)], 0, 255));
  }
}

void glow(Mat& picture, double amount) {
  if (amount <= 0) return;
  Mat soft = blurred(picture, 0.02);
  soft.convertTo(soft, -1, -amount, 255);
  shine(picture, soft);
}

/// Where a picture is red or orange, as skin is: 0 to 255. Taken from a smaller one, since the colours of single
/// pixels are noise.
Mat skinOf(const Mat& picture) {
  constexpr int less = 4;
  Mat small, found, skin;
  cv::resize(picture, small, {std::max(1, picture.cols / less), std::max(1, picture.rows / less)}, 0, 0,
             cv::INTER_AREA);
  found.create(small.size(), CV_8UC1);
  for (int y = 0; y < small.rows; ++y)
    for (int x = 0; x < small.cols; ++x) {
      const cv::Vec3b color = small.at<cv::Vec3b>(y, x);
      const float red = float(color[2] - std::max(color[0], color[1])) / float(color[2] + 8);
      const float share = std::clamp((red - 0.03f) / 0.17f, 0.0f, 1.0f);
      found.at<uchar>(y, x) = uchar(255 * share * share * (3 - 2 * share));
    }
  cv::blur(found, found, {3, 3});
  cv::resize(found, skin, picture.size(), 0, 0, cv::INTER_LINEAR);
  return skin;
}

/// What becomes of the levels.
class Levels {
 public:
  explicit Levels(const Recipe& recipe) : keptBySkin_(int(std::lround(256 * recipe.skin))) {
    const auto fine = [](double value) { return quint16(value * 65280 / 65535); };
    for (size_t level = 0; level < 256; ++level) {
      const QRgba64 made =
          recipe.lookup.size() == 256 ? recipe.lookup[level] : QRgba64::fromArgb32(0x010101u * uint(level));
      made_[level] = {fine(made.blue()), fine(made.green()), fine(made.red())};
      tone_[level] = fine(0.299 * made.red() + 0.587 * made.green() + 0.114 * made.blue());
    }
  }

  /// `original`: before its colours were mixed. Skin keeps them, and takes only the tone.
  void apply(Mat& picture, const Mat& original) const {
    const Mat numbers = chance(picture.cols), skin = keptBySkin_ > 0 ? skinOf(original) : Mat();
    for (int y = 0; y < picture.rows; ++y) {
      const uchar* luck = numbers.ptr<uchar>(y % numbers.rows);
      if (skin.empty())
        make(picture.ptr<uchar>(y), picture.cols, luck);
      else
        make(picture.ptr<uchar>(y), picture.cols, luck, original.ptr<uchar>(y), skin.ptr<uchar>(y));
    }
  }

 private:
  void make(uchar* pixel, int width, const uchar* luck) const {
    for (const uchar* end = pixel + 3 * width; pixel != end; pixel += 3, luck += 3)
      for (size_t i = 0; i < 3; ++i) pixel[i] = uchar((made_[pixel[i]][i] + luck[i]) >> 8);
  }

  void make(uchar* pixel, int width, const uchar* luck, const uchar* was, const uchar* skin) const {
    for (const uchar* end = pixel + 3 * width; pixel != end; pixel += 3, luck += 3, was += 3, ++skin) {
      const int kept = *skin * keptBySkin_ >> 8;
      for (size_t i = 0; i < 3; ++i) {
        const int made = made_[pixel[i]][i];
        pixel[i] = uchar((made + ((tone_[was[i]] - made) * kept >> 8) + luck[i]) >> 8);
      }
    }
  }

  const int keptBySkin_;                          // in 256ths
  std::array<std::array<quint16, 3>, 256> made_;  // in 256ths of a level
  std::array<quint16, 256> tone_;
};

void color(Mat& picture, const Recipe& recipe) {
  if (recipe.colors == Recipe::plain && recipe.lookup.empty()) return;
  const Mat original = picture;
  Mat matrix(3, 4, CV_32F);  // the pixels lie the other way round: blue, green, red
  for (int to = 0; to < 3; ++to) {
    for (int from = 0; from < 3; ++from)
      matrix.at<float>(2 - to, 2 - from) = recipe.colors[size_t(to)][size_t(from)];
    matrix.at<float>(2 - to, 3) = 255 * recipe.colors[size_t(to)][3];
  }
  picture = Mat();
  recipe.colors == Recipe::plain ? original.copyTo(picture) : cv::transform(original, picture, matrix);
  Levels(recipe).apply(picture, original);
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
    Mat grains(1024, 1024, CV_8UC1), colored;  // as large as a picture that is posted
    cv::RNG(7).fill(grains, cv::RNG::NORMAL, 128, 34);
    cv::GaussianBlur(grains, grains, {}, 0.7);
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
