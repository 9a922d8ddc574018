#pragma once

#include <functional>

#include "screens/zr_view.h"

/// A square picture with a caption under it. A tap checks a checkable one, and unchecks it.
class ZRScrollItemView : public ZRView {
 public:
  enum class Category { Plain, Checkable, Framed };
  ZRScrollItemView(QRectF frame, Category, const QString& label);

  std::function<void(ZRScrollItemView&)> itemClicked;

  void setAvatarImg(const kit::Picture&);
  void setFontColor(QColor);  // not of a checkable one
  void setCheckable(bool);    // off: whether it is checked doesn't show
  bool state() const { return state_; }

  bool touch(const kit::Touch&) override;

 protected:
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }
  QRectF drawnArea() const override;

 private:
  Category category_;
  QString label_;
  QColor fontColor_ = kit::rgb(0x54676D);
  bool checkable_ = false, state_ = false;
};
