#pragma once

#include <QString>

/// Taking photographs and clips.
namespace camera {

struct Start {
  QString tag;            // chosen already; null: none
  QString effect;         // the same, by its id
  bool fromFile = false;  // with a picture of the album
};
/// Over everything, with the status band away and `appState().bolInCamera` set until it is left.
void openCamera(const Start& = {});

void loadImage();  // has its pictures ready, so that it opens fast

}  // namespace camera
