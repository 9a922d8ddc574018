#pragma once

#include "kit/controls.h"
#include "kit/image_view.h"

namespace feed {

/// A post's photograph, with the way to its film if it has one. What arrives for a photograph that is no longer
/// wanted is never shown.
class PostPhoto : public kit::View {
 public:
  static constexpr QSizeF large{320, 320};
  static QSizeF sizeNow();  // by the user's choice of large or small pictures
  explicit PostPhoto(QSizeF = sizeNow());

  void show(const QString& url, const QString& smaller = {});  // the smaller one until the other has come
  void setFilm(const QString& url, const QString& seconds);
  const kit::Picture& picture() const { return imageBig_->image(); }  // null until it has come

 private:
  void load();
  void loadSmaller();
  void showProgress(double fraction);
  void failed();
  void toggleFilm();

  QString url_, smaller_, film_;
  std::shared_ptr<kit::ImageView> imageBig_, playIcon_;
  std::shared_ptr<kit::ProgressBar> progressView_;
  std::shared_ptr<kit::Button> retry_, play_;
  std::shared_ptr<kit::Spinner> spinner_;
  std::shared_ptr<void> wanted_, smallerWanted_;
};

}  // namespace feed
