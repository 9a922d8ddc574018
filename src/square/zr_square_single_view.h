#pragma once

#include <QJsonObject>

#include "kit/button.h"
#include "kit/controls.h"

/// What a tile asks of the grid it lies in. Places are counted from 1.
struct longHangleClikeDeleget {
  virtual ~longHangleClikeDeleget() = default;
  virtual void longClike() = 0;  // tiles can be deleted now
  virtual void hiddenBtn() = 0;  // and no longer
  virtual void deleteImageView(int place) = 0;
  virtual void addImageView(int place) = 0;
};

/// One place of the square: a tile that leads to a wall or to people, or the invitation to put one there.
class ZRSquareSingleView : public kit::View {
 public:
  ZRSquareSingleView(QRectF frame, int place, const QJsonObject& tile, bool tagHidden);
  std::weak_ptr<longHangleClikeDeleget> delegate;

  void hideBadge(bool);
  void setBusy(bool);  // while the server deletes it

 private:
  void buildTile(bool tagHidden);
  void buildAdd();
  void showPicture(kit::View& face);
  void clikeNavgation();
  void tell(const std::function<void(longHangleClikeDeleget&)>&) const;

  const int place_;
  const QJsonObject allDataDic_;
  std::shared_ptr<kit::Button> badge_, badgeTarget_;
  std::shared_ptr<kit::Control> busy_;
};
