#include <QAudioDevice>
#include <QAudioSink>
#include <QAudioSource>
#include <QBuffer>
#include <QMediaDevices>

#include "kit/media/devices.h"

namespace kit::media {
namespace {

QAudioFormat format(int rate) {
  QAudioFormat format;
  format.setSampleRate(rate);
  format.setChannelCount(1);
  format.setSampleFormat(QAudioFormat::Int16);
  return format;
}

class ComputerSpeaker : public Speaker {
 public:
  ComputerSpeaker(const QByteArray& samples, int rate, double volume, const QAudioDevice& device)
      : sink_(device, format(rate)) {
    samples_.setData(samples);
    samples_.open(QBuffer::ReadOnly);
    sink_.setVolume(volume);
    sink_.start(&samples_);
  }
  ~ComputerSpeaker() override { sink_.stop(); }
  void setVolume(double volume) override { sink_.setVolume(volume); }

 private:
  QBuffer samples_;
  QAudioSink sink_;
};

}  // namespace

std::unique_ptr<Speaker> play(const QByteArray& samples, int rate, double volume) {
  const QAudioDevice device = QMediaDevices::defaultAudioOutput();
  return device.isNull() ? nullptr : std::make_unique<ComputerSpeaker>(samples, rate, volume, device);
}

bool hasMicrophone() { return !QMediaDevices::defaultAudioInput().isNull(); }

std::shared_ptr<void> record(int rate, std::function<void(const std::int16_t*, int)> take) {
  if (!hasMicrophone()) return nullptr;
  auto source = std::make_shared<QAudioSource>(QMediaDevices::defaultAudioInput(), format(rate));
  QIODevice* sound = source->start();
  if (!sound) return nullptr;
  QObject::connect(sound, &QIODevice::readyRead, source.get(), [sound, take = std::move(take)] {
    const QByteArray data = sound->readAll();
    take(reinterpret_cast<const std::int16_t*>(data.constData()), int(data.size() / 2));
  });
  return source;
}

}  // namespace kit::media
