#pragma once

#include "kit/controls.h"
#include "kit/image_view.h"

namespace feed {

/// A post's photograph, with the way to its film if it has one. What arrives for a photograph that is no longer
/// wanted is never shown.
class PostPhoto : public kit::View {
 public:
  PostPhoto();
  static QSizeF sizeNow();  // by the user's choice of large or small pictures

  void show(const QString& url);
  void setFilm(const QString& url, const QString& seconds);
  const kit::Picture& picture() const { return imageBig_->image(); }  // null until it has come

 private:
  void load();
  void showProgress(double fraction);
  void failed();
  void toggleFilm();

  QString url_, film_;
  std::shared_ptr<kit::ImageView> imageBig_, playIcon_;
  std::shared_ptr<kit::ProgressBar> progressView_;
  std::shared_ptr<kit::Button> retry_, play_;
  std::shared_ptr<kit::Spinner> spinner_;
  std::shared_ptr<void> wanted_;
};

}  // namespace feed
