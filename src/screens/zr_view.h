#pragma once

#include "kit/view.h"

/// The base of post views and of cells with an author and a picture.
class ZRView : public kit::View {
 public:
  using View::View;

  QString avatarURL, attachURL;
  kit::Picture avatarImg, attachImg;

  virtual void loadCellWithImageRequest(bool /*withPictures*/) {}
  virtual void cancelDownload() {}
};
