#pragma once

#include <QImage>
#include <functional>

namespace kit {

class Screen;

enum class PictureSource { Album, Camera };

/// Lets the user choose a photograph or take one, over the given screen. `then` comes when that has gone again,
/// with the picture upright and whole, or with a null one: cancelled.
void pickPicture(Screen& over, PictureSource, std::function<void(const QImage&)> then);
/// From the album, with the file it came from.
void pickPhotograph(Screen& over, std::function<void(const QImage&, const QString& file)> then);

}  // namespace kit
