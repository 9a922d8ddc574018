#pragma once

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <memory>
#include <utility>
#include <vector>

/// What the libraries for sound and for films have in common: writing a file, track by track.
namespace kit {

template <auto close>
struct Closer {
  template <class T>
  void operator()(T* one) const {
    close(&one);
  }
};
using Codec = std::unique_ptr<AVCodecContext, Closer<avcodec_free_context>>;
using Frame = std::unique_ptr<AVFrame, Closer<av_frame_free>>;
using Packet = std::unique_ptr<AVPacket, Closer<av_packet_free>>;

/// Tracks are added before it begins. Dropped before it is finished, it is not whole.
class MediaFile {
 public:
  explicit MediaFile(const char* format) { avformat_alloc_output_context2(&file_, nullptr, format, nullptr); }
  ~MediaFile() {
    if (file_) avio_closep(&file_->pb);
    avformat_free_context(file_);
  }
  MediaFile(const MediaFile&) = delete;
  MediaFile& operator=(const MediaFile&) = delete;

  /// Opens the codec too. Null: it can't be had, and the file will not begin.
  AVStream* add(const Codec& codec) {
    if (file_ && file_->oformat->flags & AVFMT_GLOBALHEADER) codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
    AVStream* track = file_ ? avformat_new_stream(file_, nullptr) : nullptr;
    good_ = good_ && track && avcodec_open2(codec.get(), nullptr, nullptr) >= 0 &&
            avcodec_parameters_from_context(track->codecpar, codec.get()) >= 0;
    if (good_) track->time_base = codec->time_base;
    return good_ ? track : nullptr;
  }
  bool begin(const QByteArray& path) {
    return good_ && file_ && avio_open(&file_->pb, path.constData(), AVIO_FLAG_WRITE) >= 0 &&
           avformat_write_header(file_, nullptr) >= 0;
  }
  bool write(const Codec& codec, const AVStream* track, const AVFrame* next) {  // null: the last one has come
    if (avcodec_send_frame(codec.get(), next) < 0) return false;
    while (avcodec_receive_packet(codec.get(), packet_.get()) >= 0) {
      packet_->stream_index = track->index;
      av_packet_rescale_ts(packet_.get(), codec->time_base, track->time_base);
      if (av_interleaved_write_frame(file_, packet_.get()) < 0) return false;
    }
    return true;
  }
  bool finish() { return av_write_trailer(file_) >= 0 && avio_closep(&file_->pb) >= 0; }

 private:
  AVFormatContext* file_ = nullptr;
  Packet packet_{av_packet_alloc()};
  bool good_ = true;
};

/// 16-bit mono samples, as AAC.
class SoundTrack {
 public:
  SoundTrack(MediaFile& file, int rate) : file_(file) {
    codec_->sample_fmt = AV_SAMPLE_FMT_FLTP;
    codec_->sample_rate = rate;
    codec_->time_base = {1, rate};
    codec_->bit_rate = 32'000;
    codec_->ch_layout = AV_CHANNEL_LAYOUT_MONO;
    track_ = file.add(codec_);
  }

  bool write(const std::int16_t* samples, int count) {
    std::transform(samples, samples + count, std::back_inserter(waiting_), [](int s) { return float(s) / 32768; });
    while (int(waiting_.size()) >= codec_->frame_size)
      if (!encodeWaiting(codec_->frame_size)) return false;
    return true;
  }
  bool finish() {
    const int rest = int(waiting_.size());
    return (rest == 0 || encodeWaiting(rest)) && file_.write(codec_, track_, nullptr);
  }

 private:
  bool encodeWaiting(int count) {
    av_frame_unref(frame_.get());
    frame_->nb_samples = count;
    frame_->format = codec_->sample_fmt;
    frame_->ch_layout = codec_->ch_layout;
    frame_->pts = std::exchange(written_, written_ + count);
    if (av_frame_get_buffer(frame_.get(), 0) < 0) return false;
    std::copy_n(waiting_.begin(), count, reinterpret_cast<float*>(frame_->data[0]));
    waiting_.erase(waiting_.begin(), waiting_.begin() + count);
    return file_.write(codec_, track_, frame_.get());
  }

  MediaFile& file_;
  Codec codec_{avcodec_alloc_context3(avcodec_find_encoder(AV_CODEC_ID_AAC))};
  Frame frame_{av_frame_alloc()};
  AVStream* track_ = nullptr;
  std::vector<float> waiting_;  // less than a frame
  std::int64_t written_ = 0;
};

}  // namespace kit
