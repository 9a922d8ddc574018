#pragma once

#include <QJsonArray>

#include "kit/scroll_view.h"

/// Somebody's latest photographs in a strip that scrolls sideways.
class ZRSquarePicVIew : public kit::View {
 public:
  static constexpr int more = -1;

  explicit ZRSquarePicVIew(QRectF frame);
  std::function<void(int picture)> itemCicked;  // counted from 0; or `more`
  void setupViewWithImageURL(const QJsonArray& posts);

 private:
  std::shared_ptr<kit::View> addTile(QRectF picture, int tile);
  void addNoPicture();
  void addMore(QRectF picture);

  std::shared_ptr<kit::ScrollView> mainSCV_;
};
