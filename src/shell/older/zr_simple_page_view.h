#pragma once

#include "kit/button.h"

/// A dot for each page on a line that joins them. A tap on either half goes one page that way.
class ZRSimplePageView : public kit::Control {
 public:
  explicit ZRSimplePageView(QRectF frame);

  void setTotalPage(int);
  void setCurrentPage(int);
  int currentPage() const { return currentPage_; }

  int eachWidth = 20;  // points between two dots
  kit::Picture normalImg, selImg, backImg;

  bool touch(const kit::Touch&) override;

 protected:
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }

 private:
  int currentPage_ = 0, totalPage_ = 0;
};
