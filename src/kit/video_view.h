#pragma once

#include "kit/image_view.h"

namespace kit {

/// Plays one film, from a file or an address.
class VideoView : public ImageView {
 public:
  explicit VideoView(QRectF frame = {});
  ~VideoView() override;

  std::function<void()> on_start;  // the first picture shows
  std::function<void()> on_finish;
  std::function<void(const QString& why)> on_fail;

  void open(const QString& fileOrUrl);  // null: forget the film and its last picture
  void play();
  void pause();
  bool isPlaying() const;
  double duration() const;  // seconds; 0 until it is known
  double position() const;
  void setPosition(double seconds);
  void setMuted(bool);

 private:
  struct Film;
  void forget();
  void show(Film&, const QImage&);
  std::shared_ptr<Film> film_;
};

}  // namespace kit
