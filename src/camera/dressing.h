#pragma once

#include "camera/shot.h"
#include "kit/button.h"
#include "kit/scroll_view.h"

namespace camera {

/// What a picture can be dressed with, on shelves: a filter, stickers and labels, watermarks.
class Dressing : public kit::View {
 public:
  static constexpr double height = 126;

  /// Below the picture, on which `ornaments` is to be laid.
  Dressing(double top, QRectF picture, const Shot&);
  const std::shared_ptr<kit::View> ornaments;
  std::function<void()> on_change;  // another filter, or its frame came or went

  void chooseFilter(const QString& id);

  bool isReady() const { return !filter_.name.isNull(); }  // the filters have been found
  effects::Recipe recipe() const;
  bool hasFrame() const;
  /// The same shot, with what has been chosen here.
  Shot dressed(Shot) const;

  bool key(const QKeyEvent&) override;  // 1 to 3: its tabs

 protected:
  void didMoveToWindow() override;

 private:
  void show(int tab);
  void choose(const ZRImageFilterObj&);
  void switchFrame(bool on);
  void showWatermarks();
  void lay(const effects::Ornament&);

  const Shot about_;
  int tab_ = 0;
  ZRImageFilterObj filter_;
  effects::FilterShelf filters_;
  std::shared_ptr<kit::ScrollView> watermarks_;
  std::vector<std::shared_ptr<kit::View>> shelves_;
  std::vector<std::shared_ptr<kit::Button>> tabs_;
  std::shared_ptr<kit::Button> frame_;
};

/// The picture through the filter, with the ornaments on it. For workers.
QImage dress(const QImage&, const effects::Recipe&, const std::vector<effects::Ornament>&);

}  // namespace camera
