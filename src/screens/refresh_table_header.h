#pragma once

#include "kit/controls.h"
#include "kit/image_view.h"

/// What shows above a list that is pulled down.
class RefreshTableHeader : public kit::View {
 public:
  enum State { Pulling, Normal, Loading };  // Pulling: far enough to refresh when let go
  enum class Style { Compact, WithTexts };  // WithTexts: says what to do, and when it was last done

  RefreshTableHeader(QRectF frame, Style);

  void setState(State);
  State state() const { return state_; }
  void setCurrentDate();      // rows have come
  void setBolHaveLine(bool);  // along the bottom edge

 protected:
  void layoutSubviews() override;

 private:
  Style style_;
  State state_ = Normal;
  std::shared_ptr<kit::ImageView> arrowImage_;
  std::shared_ptr<kit::Spinner> activityView_;
  std::shared_ptr<kit::Label> statusLabel_, lastUpdatedLabel_;
  std::shared_ptr<kit::View> line_;
};
