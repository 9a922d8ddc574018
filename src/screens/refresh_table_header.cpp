#include "screens/refresh_table_header.h"

#include <QDateTime>

#include "core/preference_manager.h"
#include "kit/animation.h"
#include "kit/text_table.h"

namespace {

constexpr auto lastRefreshKey = "LastListRefresh";
const QColor textColor(87, 108, 137);

const char* textFor(RefreshTableHeader::State state) {
  switch (state) {
    case RefreshTableHeader::Pulling:
      return "TKN_RELEASEREFRESHING";
    case RefreshTableHeader::Loading:
      return "TKN_REFRESHING";
    default:
      return "TKN_PULLREFRESH";
  }
}

}  // namespace

RefreshTableHeader::RefreshTableHeader(QRectF frame, Style style) : View(frame), style_(style) {
  arrowImage_ = add<kit::ImageView>(QRectF(), kit::Picture::named("blueArrow.png"));
  arrowImage_->setFit(kit::ImageView::Fit::Center);
  activityView_ = add<kit::Spinner>();
  statusLabel_ = add<kit::Label>(QRectF(), QString(), kit::font(13, style == Style::WithTexts), textColor);
  lastUpdatedLabel_ = add<kit::Label>(QRectF(), QString(), kit::font(12), textColor);
  line_ = add<View>();
  line_->setBackground(kit::look::hairline);
  line_->setHidden(true);
  setState(Normal);
  if (style != Style::WithTexts) return;
  const QString last = preferences().getStringWithKey(lastRefreshKey);
  last.isNull() ? setCurrentDate() : lastUpdatedLabel_->setText(last);
}

void RefreshTableHeader::layoutSubviews() {
  const double w = width(), h = height();
  line_->setFrame({0, h - 0.5, w, 0.5});
  if (style_ == Style::Compact) {
    const double text = statusLabel_->sizeThatFits({w, 20}).width(), left = (w - text - 28) / 2;
    arrowImage_->setFrame({left, h - 31, 20, 20});
    activityView_->setCenter({left + 10, h - 21});
    statusLabel_->setFrame({left + 28, h - 31, text, 20});
    return;
  }
  arrowImage_->setFrame({5, h - 52, 60, 46});
  activityView_->setCenter({35, h - 28});
  for (const auto& [label, top] : {std::pair(statusLabel_, h - 48), std::pair(lastUpdatedLabel_, h - 30)}) {
    label->setFrame({0, top, w, 20});
    label->setAlignment(Qt::AlignHCenter);
  }
}

void RefreshTableHeader::setState(State state) {
  const State before = std::exchange(state_, state);
  if (before == state && !statusLabel_->text().isEmpty()) return;
  statusLabel_->setText(kit::localized(textFor(state)));
  state == Loading ? activityView_->start() : activityView_->stop();
  arrowImage_->setHidden(state == Loading);
  const bool turns = state != Loading && before != Loading;
  kit::animate(turns ? 0.18 : 0,
               [&] { arrowImage_->setTransform(QTransform().rotate(state == Pulling ? 180 : 0)); });
  setNeedsLayout();
}

void RefreshTableHeader::setCurrentDate() {
  if (style_ != Style::WithTexts) return;
  const QString time = QLocale::c().toString(QDateTime::currentDateTime(), "yyyy/MM/dd hh:mm:ss AP");
  const QString text = kit::localized("TKN_EXTABLEVIEW_LAST_FRESH") + time;
  lastUpdatedLabel_->setText(text);
  preferences().setStringWithKey(text, lastRefreshKey);
}

void RefreshTableHeader::setBolHaveLine(bool on) { line_->setHidden(!on); }
