#include "kit/media/devices.h"

#include <QVideoFrame>

namespace kit::media {

void watch(const QVideoSink& pictures, const Watcher& watcher) {
  QObject::connect(&pictures, &QVideoSink::videoFrameChanged, &pictures,
                   [tell = watcher.on_frame](const QVideoFrame& frame) {
                     if (frame.isValid()) tell([frame] { return frame.toImage(); });
                   });
}

}  // namespace kit::media

extern "C" Q_DECL_EXPORT const kit::media::Devices mediaDevices = {kit::media::play,   kit::media::hasMicrophone,
                                                                   kit::media::record, kit::media::hasCamera,
                                                                   kit::media::look,   kit::media::openFilm};
