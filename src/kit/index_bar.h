#pragma once

#include <QStringList>
#include <functional>

#include "kit/view.h"

namespace kit {

/// Letters down the right edge of a list; a finger on them runs through the sections.
class IndexBar : public View {
 public:
  static constexpr double wide = 22;
  explicit IndexBar(QStringList letters) : letters_(std::move(letters)) {}
  std::function<void(int letter)> on_pick;
  bool touch(const Touch&) override;

 protected:
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }

 private:
  double step() const { return std::min(16.0, (height() - 8) / double(letters_.size())); }
  double top() const { return (height() - step() * double(letters_.size())) / 2; }
  QStringList letters_;
  int picked_ = -1;
};

}  // namespace kit
