#include "voice/zr_record_tips_control.h"

#include "kit/text_table.h"

using kit::Picture;

ZRRecordTipsControl::ZRRecordTipsControl(QRectF frame, int maxSeconds) : View(frame), maxSeconds_(maxSeconds) {
  const Picture back = Picture::named("record_tips.png");
  const double left = (width() - back.size().width()) / 2;
  add<kit::ImageView>(QRectF({left, 0}, back.size()))->setImage(back);
  for (size_t i = 0; i < bars_.size(); ++i) {
    const Picture bar = Picture::named(QString("record_tips_blue%1.png").arg(i + 2));
    const double high = bar.size().height();
    bars_[i] = add<kit::ImageView>(QRectF(left, double(i) * high, back.size().width(), high));
    bars_[i]->setImage(bar);
  }
  showSecondlab_ = add<kit::Label>(QRectF(0, back.size().height() + 10, width(), 30), QString(), kit::font(20),
                                   kit::look::card);
  showSecondlab_->setAlignment(Qt::AlignCenter);
  setProgress(0);
  setSecond(0);
}

void ZRRecordTipsControl::setProgress(double level) {
  for (size_t i = 0; i < bars_.size(); ++i) bars_[i]->setHidden(level * 10 <= double(bars_.size() - 1 - i));
}

void ZRRecordTipsControl::setSecond(int seconds) {
  const int left = maxSeconds_ - seconds;
  const bool counts = left > 0 && left < 10;
  showSecondlab_->setText(counts ? kit::localized("TKN_RECORD_TIPS_SECOND").replace("%d", QString::number(left))
                                 : QString::number(seconds) + "''");
}
