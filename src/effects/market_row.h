#pragma once

#include "core/image_download.h"
#include "kit/button.h"
#include "kit/gesture.h"
#include "kit/image_view.h"
#include "screens/g_data_object_v2.h"

namespace effects {

/// A package of the market, to be fetched or given away.
class MarketRow : public GDataObjectV2, public ImageDownloadDelegate {
 public:
  using GDataObjectV2::GDataObjectV2;
  static constexpr int height = 76;
  int getCellHeight() override { return height; }
  std::shared_ptr<kit::View> createCell() override;

  QString id() const;
  bool isOwn() const;
  std::function<void(kit::Gesture::State, QPointF at)> on_hold;  // in the window; unset: its place is fixed
  std::function<void(int by)> on_step;                           // Shift and an arrow key
  std::shared_ptr<kit::View> shown() const { return view_.lock(); }
  void enter();  // the keys are here now

  void imageDownloadFinish(const kit::Picture&, const ImageDownloadItem&) override;
  void imageDownloadFailed(const ImageDownloadItem&) override;

 private:
  QString url() const;
  bool isNew() const;
  void showPicture();
  void tap();
  void fetch();
  void dress();
  bool isComing_ = false;
  std::weak_ptr<kit::View> view_;  // built last
  std::weak_ptr<kit::ImageView> picture_;
  std::weak_ptr<kit::Button> button_;
};

}  // namespace effects
