#pragma once

#include <QStringList>
#include <functional>

#include "kit/view.h"

namespace kit {

/// Letters down the right edge of a list; a finger on them runs through the sections.
class IndexBar : public View {
 public:
  static constexpr double wide = 22;
  IndexBar(QStringList letters, bool hasSearch) : letters_(std::move(letters)), signs_(hasSearch ? 1 : 0) {}
  std::function<void(int letter)> on_pick;  // -1: the magnifier above them
  bool touch(const Touch&) override;
  bool followsDrags() const override { return true; }

 protected:
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }

 private:
  int count() const { return int(letters_.size()) + signs_; }
  double step() const { return std::min(16.0, (height() - 8) / count()); }
  double top() const { return (height() - step() * count()) / 2; }
  const QStringList letters_;
  const int signs_;
  std::optional<int> picked_;
};

}  // namespace kit
