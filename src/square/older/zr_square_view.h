#pragma once

#include <QStringList>
#include <array>

#include "kit/tasks.h"
#include "square/older/zr_animation_image_view.h"

/// The older square: a mosaic, 320 × 740 points, in which some photographs make room for the next of their group.
class ZRSquareView : public kit::View {
 public:
  explicit ZRSquareView(QRectF frame);

  /// Ten groups of three addresses, and the titles of groups; what is missing counts as empty.
  void setupViewWithImageURL(const QStringList& urls, const QStringList& titles);
  double offY = 0;                           // how far the area around it has been scrolled
  std::function<void(int tile)> itemCicked;  // 1 to 8: groups; 9 stars, 10 people nearby, 11 pictures, 12 popular

 private:
  static constexpr int perGroup = 3;
  struct Group {
    std::shared_ptr<ZRAnimationImageView> view;
    int first = 0, shown = 0;  // its addresses, and which of the three shows
    std::array<kit::Picture, perGroup> pictures = {};
    std::array<std::shared_ptr<void>, perGroup> wanted = {};
  };
  void addCaption(const QString& text, QRectF tile, bool inCorner);
  void asynchronismImageAnimation();
  void turn(int tile);

  QStringList imageURLData_;
  std::vector<Group> groups_;
  kit::Timer turning_;
};
