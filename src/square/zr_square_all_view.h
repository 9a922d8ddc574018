#pragma once

#include <QJsonArray>

#include "square/zr_square_single_view.h"

/// Hears whether tiles can be deleted, once for each tile that may be.
struct flagDeleteButtonHidden {
  virtual ~flagDeleteButtonHidden() = default;
  virtual void longPressMath(bool /*badgesAreHidden*/) {}
  virtual void hiddenBtnClike() {}  // a tap on a tile has ended it
};

/// The user's tiles, two in a row. What changes here is changed on the server, and the page kept from last time,
/// which still shows the old tiles, goes.
class ZRSquareAllVIew : public kit::View, public longHangleClikeDeleget {
 public:
  using View::View;
  static constexpr auto savedAs = "squareNewList2";
  static double heightFor(int places);

  std::weak_ptr<flagDeleteButtonHidden> delegate;
  bool hiddenTag = true;  // no badges on tiles that are built from now on

  void setViewData(const QJsonArray& tiles);  // an object each; an empty one: nothing is there yet
  const QJsonArray& tiles() const { return tiles_; }
  void outclikeHiddenYes();
  void insetTypeDic(const QJsonObject& tile, int place);

  void longClike() override;
  void hiddenBtn() override;
  void deleteImageView(int place) override;
  void addImageView(int place) override;

 private:
  void build(int place);
  void hideBadges(bool hidden, const std::function<void(flagDeleteButtonHidden&)>& tell = {});

  QJsonArray tiles_;
  std::vector<std::shared_ptr<ZRSquareSingleView>> views_;
};
