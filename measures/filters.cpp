#include <algorithm>
#include <opencv2/imgproc.hpp>

#include "effects/open.h"
#include "measures/measures.h"

/// A picture through the filter that takes longest, live and saved, against the bare calls that it comes to.
namespace measures {
namespace {

using cv::Mat;

/// Black and white with clarity, as the library has it, a curve and a vignette: what "Noir" does, with tables and
/// masks at hand.
struct Bare {
  explicit Bare(int side) : matrix(3, 3, CV_32F, 1 / 3.0), table(1, 256, CV_8UC3), mask(side, side, CV_8UC3) {
    cv::randu(table, 0, 255);
    cv::randu(mask, 0, 255);
  }

  QImage operator()(const QImage& from) const {
    const cv::Size size(from.width(), from.height());
    Mat picture, clear;
    std::vector<Mat> planes;
    const Mat read(size, CV_8UC4, const_cast<uchar*>(from.constBits()), size_t(from.bytesPerLine()));
    cv::cvtColor(read, picture, cv::COLOR_BGRA2BGR);
    cv::cvtColor(picture, picture, cv::COLOR_BGR2YCrCb);
    cv::split(picture, planes);
    cv::createCLAHE(2.5, {6, 6})->apply(planes[0], clear);
    cv::addWeighted(planes[0], 0.8, clear, 0.2, 0, planes[0]);
    cv::merge(planes, picture);
    cv::cvtColor(picture, picture, cv::COLOR_YCrCb2BGR);
    cv::transform(picture, picture, matrix);
    cv::LUT(picture, table, picture);
    cv::multiply(picture, mask, picture, 1 / 255.0);
    QImage image(from.size(), QImage::Format_RGB32);
    Mat into(size, CV_8UC4, image.bits(), size_t(image.bytesPerLine()));
    cv::cvtColor(picture, into, cv::COLOR_BGR2BGRA);
    return image;
  }

  Mat matrix, table, mask;
};

void measure(const char* name, int side, int times) {
  const QImage picture = QImage::fromData(photograph(side)).convertToFormat(QImage::Format_RGB32);
  const auto filters = effects::filters();
  const auto noir = std::ranges::find(filters, "20", &ZRImageFilterObj::id);
  const Bare bare(side);
  Times ours, reference;
  for (int i = 0; i < times; ++i) {
    ours.push_back(timeOf([&] { effects::apply(noir->recipe, picture); }));
    reference.push_back(timeOf([&] { bare(picture); }));
  }
  report(name, ours, reference, 1.1);
}

/// Whichever filter that is, against the time a frame has.
void measureSlowest() {
  const QImage picture = QImage::fromData(photograph(640)).convertToFormat(QImage::Format_RGB32);
  double slowest = 0;
  for (const ZRImageFilterObj& filter : effects::filters()) {
    effects::apply(filter.recipe, picture);
    Times times;
    for (int i = 0; i < 20; ++i) times.push_back(timeOf([&] { effects::apply(filter.recipe, picture); }));
    std::ranges::sort(times);
    slowest = std::max(slowest, times[times.size() / 2]);
  }
  report("slowest filter, a live picture's time", slowest * 1e3, 16, "ms", 1);
}

}  // namespace

void measureFilters() {
  cv::setNumThreads(1);
  measureSlowest();
  measure("filter over a live picture", 640, 200);
  measure("filter over a saved picture", 1024, 100);
}

}  // namespace measures
