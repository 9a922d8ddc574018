#pragma once

#include "square/open.h"
#include "square/picture_wall.h"

/// The photographs of a topic below its banner, a page in the centre of the main screens.
class SpaecialADListViewController : public PictureWall {
 public:
  explicit SpaecialADListViewController(const square::Topic& topic) : topic_(topic) {}

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  Rows makeRows(const QJsonArray&, const Pictures& all) override;

 private:
  void action_go2AdVc() const;  // where the banner leads

  const square::Topic topic_;
};
