#include "standin/media.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/channel_layout.h>
#include <libavutil/opt.h>
}

#include <QBuffer>
#include <QCoreApplication>
#include <QDir>
#include <QPainter>
#include <QRandomGenerator>
#include <QRegularExpression>
#include <QSaveFile>
#include <QUuid>
#include <cmath>
#include <functional>
#include <memory>
#include <numbers>
#include <stdexcept>

#include "standin/pictures.h"

namespace standin {

static int good(int result) {
  if (result < 0) throw std::runtime_error("media: " + std::to_string(result));
  return result;
}

/// One stream into one file.
class Recording {
 public:
  Recording(const QString& file, const char* form, const char* codec,
            const std::function<void(AVCodecContext&)>& set) {
    good(avformat_alloc_output_context2(&format, nullptr, form, nullptr));
    const AVCodec* encoder = avcodec_find_encoder_by_name(codec);
    if (!encoder) throw std::runtime_error(std::string("no encoder ") + codec);
    context = avcodec_alloc_context3(encoder);
    set(*context);
    if (format->oformat->flags & AVFMT_GLOBALHEADER) context->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
    good(avcodec_open2(context, encoder, nullptr));
    stream = avformat_new_stream(format, nullptr);
    stream->time_base = context->time_base;
    good(avcodec_parameters_from_context(stream->codecpar, context));
    good(avio_open(&format->pb, file.toUtf8().constData(), AVIO_FLAG_WRITE));
    good(avformat_write_header(format, nullptr));
  }
  ~Recording() {
    if (format && format->pb) avio_closep(&format->pb);
    avcodec_free_context(&context);
    avformat_free_context(format);
  }
  Recording(const Recording&) = delete;

  AVCodecContext& codec() { return *context; }

  void add(AVFrame* frame) {  // nothing: the end
    good(avcodec_send_frame(context, frame));
    const auto done = [](AVPacket* packet) { av_packet_free(&packet); };
    const std::unique_ptr<AVPacket, decltype(done)> packet(av_packet_alloc(), done);
    while (avcodec_receive_packet(context, packet.get()) == 0) {
      av_packet_rescale_ts(packet.get(), context->time_base, stream->time_base);
      good(av_interleaved_write_frame(format, packet.get()));
    }
  }
  void end() {
    add(nullptr);
    good(av_write_trailer(format));
  }

 private:
  AVFormatContext* format = nullptr;
  AVCodecContext* context = nullptr;
  AVStream* stream = nullptr;
};

static std::unique_ptr<AVFrame, void (*)(AVFrame*)> emptyFrame() {
  return {av_frame_alloc(), [](AVFrame* frame) { av_frame_free(&frame); }};
}

Media::Media(const QString& folder, const QString& made, Pictures& pictures)
    : folder(folder + "/media/"), made(made + "/media/"), pictures(pictures) {
  QDir().mkpath(this->folder);
  QDir().mkpath(this->made);
}

void Media::makeTune(int number, const QString& file) const {
  constexpr int rate = 16000;
  Recording recording(file, "adts", "aac", [](AVCodecContext& codec) {
    codec.sample_rate = rate;
    codec.sample_fmt = AV_SAMPLE_FMT_FLTP;
    codec.ch_layout = AV_CHANNEL_LAYOUT_MONO;
    codec.bit_rate = 32000;
    codec.time_base = {1, rate};
  });
  static const double scale[] = {261.6, 293.7, 329.6, 392.0, 440.0, 523.3, 587.3};
  QRandomGenerator chance(quint32(number) + 1);
  const auto frame = emptyFrame();
  frame->nb_samples = recording.codec().frame_size;
  frame->format = AV_SAMPLE_FMT_FLTP;
  frame->ch_layout = AV_CHANNEL_LAYOUT_MONO;
  good(av_frame_get_buffer(frame.get(), 0));

  constexpr int note = rate * 2 / 5;
  double pitch = scale[0];
  for (int at = 0; at < tuneLength(number) * rate;) {
    good(av_frame_make_writable(frame.get()));
    auto* samples = reinterpret_cast<float*>(frame->data[0]);
    frame->pts = at;
    for (int i = 0; i < frame->nb_samples; ++i, ++at) {
      if (at % note == 0) pitch = scale[chance.bounded(int(std::size(scale)))];
      const double since = double(at % note) / rate;
      samples[i] = float(0.35 * std::exp(-5 * since) * std::sin(2 * std::numbers::pi * pitch * since));
    }
    recording.add(frame.get());
  }
  recording.end();
}

/// RGB to the form that films are coded in: brightness for each point, colour for each two by two.
static void paint(AVFrame& frame, const QImage& image) {
  for (int y = 0; y < image.height(); ++y) {
    const auto* line = reinterpret_cast<const QRgb*>(image.constScanLine(y));
    uint8_t* bright = frame.data[0] + y * frame.linesize[0];
    uint8_t* blue = frame.data[1] + y / 2 * frame.linesize[1];
    uint8_t* red = frame.data[2] + y / 2 * frame.linesize[2];
    for (int x = 0; x < image.width(); ++x) {
      const int r = qRed(line[x]), g = qGreen(line[x]), b = qBlue(line[x]);
      bright[x] = uint8_t(16 + (66 * r + 129 * g + 25 * b) / 256);
      if (x % 2 || y % 2) continue;
      blue[x / 2] = uint8_t(128 + (-38 * r - 74 * g + 112 * b) / 256);
      red[x / 2] = uint8_t(128 + (112 * r - 94 * g - 18 * b) / 256);
    }
  }
}

void Media::makeFilm(int number, const QString& file) const {
  constexpr int side = 480, rate = 15;
  const QImage wide = QImage::fromData(pictures.bytes(QString("wide-%1").arg(number), 2 * side, "jpg"));
  Recording recording(file, "mp4", "libx264", [](AVCodecContext& codec) {
    codec.width = codec.height = side;
    codec.pix_fmt = AV_PIX_FMT_YUV420P;
    codec.time_base = {1, rate};
    codec.framerate = {rate, 1};
    av_opt_set(codec.priv_data, "preset", "veryfast", 0);
  });
  const auto frame = emptyFrame();
  frame->width = frame->height = side;
  frame->format = AV_PIX_FMT_YUV420P;
  good(av_frame_get_buffer(frame.get(), 0));
  for (int i = 0; i < filmLength * rate; ++i) {
    good(av_frame_make_writable(frame.get()));
    paint(*frame, wide.copy(side * i / (filmLength * rate), 0, side, side).convertToFormat(QImage::Format_RGB32));
    frame->pts = i;
    recording.add(frame.get());
  }
  recording.end();
}

QString Media::path(const QString& name) {
  static const QRegularExpression known("^((tune|film)-[0-9]{1,6}|(said|shot)-[0-9a-f]{32})$");
  if (!known.match(name).hasMatch()) return {};
  const bool isTune = name.startsWith("tune"), isFilm = name.startsWith("film");
  const QString file = (isTune || isFilm ? made : folder) + name;
  const std::lock_guard lock(making);
  if (QFile::exists(file)) return file;
  const int number = name.section('-', 1).toInt();
  const QString coming = QString("%1.%2.part").arg(file).arg(QCoreApplication::applicationPid());
  if (isTune)
    makeTune(number, coming);
  else if (isFilm)
    makeFilm(number, coming);
  QFile::rename(coming, file);  // unless another server was faster
  QFile::remove(coming);
  return QFile::exists(file) ? file : QString();
}

static QImage unpainted(const AVFrame& frame) {
  QImage image(frame.width, frame.height, QImage::Format_RGB32);
  for (int y = 0; y < frame.height; ++y) {
    auto* line = reinterpret_cast<QRgb*>(image.scanLine(y));
    for (int x = 0; x < frame.width; ++x) {
      const int bright = 298 * (frame.data[0][y * frame.linesize[0] + x] - 16);
      const int blue = frame.data[1][y / 2 * frame.linesize[1] + x / 2] - 128;
      const int red = frame.data[2][y / 2 * frame.linesize[2] + x / 2] - 128;
      const auto tone = [](int value) { return std::clamp(value / 256, 0, 255); };
      line[x] = qRgb(tone(bright + 409 * red), tone(bright - 100 * blue - 208 * red), tone(bright + 516 * blue));
    }
  }
  return image;
}

QByteArray Media::firstPicture(const QString& film) {
  AVFormatContext* input = nullptr;
  if (avformat_open_input(&input, path(film).toUtf8().constData(), nullptr, nullptr) < 0) return {};
  const std::unique_ptr<AVFormatContext, void (*)(AVFormatContext*)> format(
      input, [](auto* open) { avformat_close_input(&open); });
  const AVCodec* codec = nullptr;
  const int stream = avformat_find_stream_info(input, nullptr) < 0
                         ? -1
                         : av_find_best_stream(input, AVMEDIA_TYPE_VIDEO, -1, -1, &codec, 0);
  if (stream < 0) return {};
  const std::unique_ptr<AVCodecContext, void (*)(AVCodecContext*)> decoder(
      avcodec_alloc_context3(codec), [](auto* open) { avcodec_free_context(&open); });
  avcodec_parameters_to_context(decoder.get(), input->streams[stream]->codecpar);
  if (avcodec_open2(decoder.get(), codec, nullptr) < 0) return {};

  const std::unique_ptr<AVPacket, void (*)(AVPacket*)> packet(av_packet_alloc(),
                                                              [](auto* packet) { av_packet_free(&packet); });
  const auto frame = emptyFrame();
  int got = -1;
  while (got < 0) {
    const bool more = av_read_frame(input, packet.get()) >= 0;
    if (!more || packet->stream_index == stream) avcodec_send_packet(decoder.get(), more ? packet.get() : nullptr);
    av_packet_unref(packet.get());
    got = avcodec_receive_frame(decoder.get(), frame.get());
    if (!more && got < 0) return {};
  }
  if (frame->format != AV_PIX_FMT_YUV420P && frame->format != AV_PIX_FMT_YUVJ420P) return {};
  QByteArray jpeg;
  QBuffer buffer(&jpeg);
  unpainted(*frame).save(&buffer, "jpg", 88);
  return jpeg;
}

QString Media::keep(const QByteArray& bytes, bool video) {
  if (bytes.isEmpty()) return {};
  const QString name = (video ? "shot-" : "said-") + QUuid::createUuid().toString(QUuid::Id128);
  QSaveFile file(folder + name);
  return file.open(QIODevice::WriteOnly) && file.write(bytes) == bytes.size() && file.commit() ? name : QString();
}

}  // namespace standin
