#include <QFile>
#include <cmath>

#include "kit/aac/media_file.h"
#include "kit/film.h"

extern "C" {
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}

namespace kit {
namespace {

/// Pictures of one size, as H.264 of a kind that every player knows. Times are milliseconds.
class PictureTrack {
 public:
  PictureTrack(MediaFile& file, QSize size) : file_(file) {
    codec_->width = size.width() / 2 * 2;  // half the colours are left out
    codec_->height = size.height() / 2 * 2;
    codec_->pix_fmt = AV_PIX_FMT_YUV420P;
    codec_->colorspace = AVCOL_SPC_SMPTE170M;
    codec_->time_base = {1, 1000};
    codec_->framerate = {30, 1};
    codec_->thread_count = 2;
    av_opt_set(codec_->priv_data, "preset", "veryfast", 0);
    av_opt_set(codec_->priv_data, "crf", "22", 0);
    track_ = file.add(codec_);
  }
  ~PictureTrack() { sws_freeContext(colors_); }
  PictureTrack(const PictureTrack&) = delete;
  PictureTrack& operator=(const PictureTrack&) = delete;

  bool write(const QImage& picture, double seconds) {
    av_frame_unref(frame_.get());  // the encoder may still hold its pixels
    frame_->format = codec_->pix_fmt;
    frame_->width = codec_->width;
    frame_->height = codec_->height;
    const QImage pixels = picture.convertToFormat(QImage::Format_RGB32);
    colors_ = sws_getCachedContext(colors_, pixels.width(), pixels.height(), AV_PIX_FMT_BGR0, frame_->width,
                                   frame_->height, codec_->pix_fmt, SWS_BILINEAR, nullptr, nullptr, nullptr);
    if (!colors_ || av_frame_get_buffer(frame_.get(), 0) < 0) return false;
    const std::uint8_t* from[] = {pixels.constBits()};
    const int width[] = {int(pixels.bytesPerLine())};
    sws_scale(colors_, from, width, 0, pixels.height(), frame_->data, frame_->linesize);
    frame_->pts = last_ = std::max<std::int64_t>(last_ + 1, std::llround(seconds * 1000));
    return file_.write(codec_, track_, frame_.get());
  }
  bool finish() { return file_.write(codec_, track_, nullptr); }

 private:
  MediaFile& file_;
  Codec codec_{avcodec_alloc_context3(avcodec_find_encoder(AV_CODEC_ID_H264))};
  Frame frame_{av_frame_alloc()};
  SwsContext* colors_ = nullptr;
  AVStream* track_ = nullptr;
  std::int64_t last_ = -1;
};

class Coder : public FilmWriter {
 public:
  Coder(const QByteArray& path, QSize size, int soundRate) : pictures(file, size) {
    if (soundRate > 0) sound = std::make_unique<SoundTrack>(file, soundRate);
    good = file.begin(path);
  }
  void write(const QImage& picture, double seconds) override { good = good && pictures.write(picture, seconds); }
  void write(const std::int16_t* samples, int count) override {
    good = good && (!sound || sound->write(samples, count));
  }
  bool finish() override {
    return std::exchange(good, false) && pictures.finish() && (!sound || sound->finish()) && file.finish();
  }

  MediaFile file{"mov"};
  PictureTrack pictures;
  std::unique_ptr<SoundTrack> sound;
  bool good;
};

std::unique_ptr<FilmWriter> write(const QString& file, QSize size, int soundRate) {
  av_log_set_level(AV_LOG_FATAL);
  auto coder = std::make_unique<Coder>(QFile::encodeName(file), size, soundRate);
  if (!coder->good) return nullptr;
  return coder;
}

}  // namespace
}  // namespace kit

extern "C" const kit::FilmCodec filmCodec{kit::write};
