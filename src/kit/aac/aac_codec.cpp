#include "kit/aac.h"
#include "kit/aac/media_file.h"

extern "C" {
#include <libswresample/swresample.h>
}

#include <QFile>
#include <algorithm>
#include <vector>

namespace kit {
namespace {

using Resampler = std::unique_ptr<SwrContext, Closer<swr_free>>;

[[maybe_unused]] const bool quiet = (av_log_set_level(AV_LOG_FATAL), true);  // damaged clips are nobody's news

class Coder : public AacWriter {
 public:
  Coder(const QByteArray& path, int rate) : sound(file, rate) { good = file.begin(path); }
  void write(const std::int16_t* samples, int count) override { good = good && sound.write(samples, count); }
  bool finish() override { return std::exchange(good, false) && sound.finish() && file.finish(); }

  MediaFile file{"adts"};
  SoundTrack sound;
  bool good;
};

std::unique_ptr<AacWriter> write(const QString& file, int rate) {
  auto coder = std::make_unique<Coder>(QFile::encodeName(file), rate);
  if (!coder->good) return nullptr;
  return coder;
}

struct Bytes {
  const QByteArray& all;
  qint64 at = 0;
};

int readBytes(void* from, std::uint8_t* into, int size) {
  Bytes& bytes = *static_cast<Bytes*>(from);
  const qint64 count = std::min<qint64>(size, bytes.all.size() - bytes.at);
  if (count <= 0) return AVERROR_EOF;
  std::copy_n(bytes.all.constData() + bytes.at, count, into);
  bytes.at += count;
  return int(count);
}

std::int64_t seekBytes(void* in, std::int64_t to, int how) {
  Bytes& bytes = *static_cast<Bytes*>(in);
  if (how == AVSEEK_SIZE) return bytes.all.size();
  const qint64 from = how == SEEK_CUR ? bytes.at : how == SEEK_END ? bytes.all.size() : 0;
  return bytes.at = std::clamp<qint64>(from + to, 0, bytes.all.size());
}

/// A file in memory, opened for its one sound.
struct Source {
  Bytes bytes;
  AVIOContext* io = avio_alloc_context(static_cast<unsigned char*>(av_malloc(4096)), 4096, 0, &bytes, readBytes,
                                       nullptr, seekBytes);
  AVFormatContext* file = avformat_alloc_context();
  Codec codec;
  int stream = -1;

  explicit Source(const QByteArray& all) : bytes{all} {
    file->pb = io;
    const AVCodec* kind = nullptr;
    AVDictionary* options = nullptr;  // a playlist would make it read other files and addresses
    av_dict_set(&options, "format_whitelist", "aac,mp3,mov,wav,ogg,amr,flac,caf", 0);
    const int opened = avformat_open_input(&file, nullptr, nullptr, &options);
    av_dict_free(&options);
    if (opened < 0 || avformat_find_stream_info(file, nullptr) < 0) return;
    const int found = av_find_best_stream(file, AVMEDIA_TYPE_AUDIO, -1, -1, &kind, 0);
    if (found < 0) return;
    codec.reset(avcodec_alloc_context3(kind));
    if (avcodec_parameters_to_context(codec.get(), file->streams[found]->codecpar) >= 0 &&
        avcodec_open2(codec.get(), kind, nullptr) >= 0)
      stream = found;
  }
  ~Source() {
    avformat_close_input(&file);
    av_freep(&io->buffer);
    avio_context_free(&io);
  }
};

/// Collects frames as 16-bit mono samples of one rate, whatever they are; a damaged file may change its mind.
class Samples {
 public:
  explicit Samples(int rate) : rate_(rate) {}

  bool add(const AVFrame& frame) {
    const bool same = resampler_ && frame.format == format_ && frame.sample_rate == from_ &&
                      frame.ch_layout.nb_channels == channels_;
    if (!same && !begin(frame)) return false;
    convert(const_cast<const std::uint8_t**>(frame.extended_data), frame.nb_samples);
    return all.size() < qint64(longest) * rate_ * 2;
  }
  void finish() {
    if (resampler_) convert(nullptr, 0);
  }

  QByteArray all;

 private:
  static constexpr int longest = 60 * 60;  // seconds

  bool begin(const AVFrame& frame) {
    finish();
    format_ = frame.format, from_ = frame.sample_rate, channels_ = frame.ch_layout.nb_channels;
    AVChannelLayout mono = AV_CHANNEL_LAYOUT_MONO, channels = frame.ch_layout;
    SwrContext* made = nullptr;
    swr_alloc_set_opts2(&made, &mono, AV_SAMPLE_FMT_S16, rate_, &channels, AVSampleFormat(format_), from_, 0,
                        nullptr);
    resampler_.reset(made);
    return made && swr_init(made) >= 0;
  }

  void convert(const std::uint8_t** in, int count) {
    const auto before = all.size();
    const int room = std::max(0, swr_get_out_samples(resampler_.get(), count));
    all.resize(before + room * 2);
    auto* out = reinterpret_cast<std::uint8_t*>(all.data() + before);
    all.resize(before + std::max(0, swr_convert(resampler_.get(), &out, room, in, count)) * 2);
  }

  const int rate_;
  int format_ = -1, from_ = 0, channels_ = 0;
  Resampler resampler_;
};

QByteArray decode(const QByteArray& file, int rate) {
  Source source(file);
  if (source.stream < 0) return {};
  const Frame frame(av_frame_alloc());
  const Packet packet(av_packet_alloc());
  Samples samples(rate);
  const auto decode = [&](const AVPacket* next) {
    bool more = true;
    if (avcodec_send_packet(source.codec.get(), next) < 0) return true;  // one bad packet is a click
    while (more && avcodec_receive_frame(source.codec.get(), frame.get()) >= 0) more = samples.add(*frame);
    return more;
  };
  bool more = true;
  while (more && av_read_frame(source.file, packet.get()) >= 0) {
    if (packet->stream_index == source.stream) more = decode(packet.get());
    av_packet_unref(packet.get());
  }
  if (more) decode(nullptr);
  samples.finish();
  return samples.all.isEmpty() ? QByteArray() : samples.all;
}

}  // namespace
}  // namespace kit

extern "C" const kit::SoundCodec soundCodec{kit::write, kit::decode};
