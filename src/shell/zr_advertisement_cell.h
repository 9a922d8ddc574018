#pragma once

#include "kit/tasks.h"
#include "kit/view.h"
#include "records/list_row.h"
#include "shell/advertisement_data_object.h"

class GImageView;

/// Shows one advertisement at a time, the next after 8 seconds. A tap opens it; the corner closes it for good.
class ZRAdvertisementCell : public kit::View {
 public:
  explicit ZRAdvertisementCell(Advertisements);

  std::function<void(const AdvertisementDataObject& closed, int left)> on_close;

 private:
  void loopAds(size_t index);
  void deleteAdviertisement();
  void open();

  Advertisements ads_;
  size_t curIndex_ = 0;
  std::shared_ptr<GImageView> picture_;
  kit::Timer adTimer_;
};

/// The strip as a row of a list. It goes on where it was when it comes into sight again.
class AdvertisementRow : public records::ListRow {
 public:
  explicit AdvertisementRow(const Advertisements& ads)
      : strip(kit::make<ZRAdvertisementCell>(ads)), height_(ads.empty() ? 0 : ads.front().getContentHeight()) {}

  const std::shared_ptr<ZRAdvertisementCell> strip;

  double rowHeight() override { return height_; }
  std::shared_ptr<kit::View> rowView() override { return strip; }
  bool isStrip() const override { return true; }

 private:
  const double height_;
};
