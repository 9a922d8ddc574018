#pragma once

#include "square/picture_wall.h"

/// The wall of one category of the square.
class ZRVellicWallDetailViewController : public PictureWall {
 public:
  QString superType, picSubType;  // what it shows, in the server's words
  QString viewTitle;

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
};
