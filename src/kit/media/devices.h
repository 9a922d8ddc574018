#pragma once

#include <QVideoSink>

#include "kit/media.h"

namespace kit::media {

std::unique_ptr<Speaker> play(const QByteArray& samples, int rate, double volume);
bool hasMicrophone();
std::shared_ptr<void> record(int rate, std::function<void(const std::int16_t*, int)> take);
bool hasCamera(bool front);
std::unique_ptr<CameraDevice> look(bool front, const Watcher&);
std::unique_ptr<Film> openFilm(const QUrl&, const Watcher&, bool endless);

void watch(const QVideoSink&, const Watcher&);

}  // namespace kit::media
