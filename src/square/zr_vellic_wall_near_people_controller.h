#pragma once

#include "square/picture_wall.h"

/// People or photographs nearby: around the device, or photographs around a place that is given.
class ZRVellicWallNearPeopleController : public PictureWall {
 public:
  bool peopleOrPic = false;            // people
  QString sup_type_str, sub_type_str;  // what it shows, in the server's words
  bool locationBool = false;           // a place is given
  QString latStr, lonStr;

  void rightClick() override;
  void back() override;  // the question goes first

 protected:
  void viewDidLoad() override;
  bool isNearby(const QString&) const override { return !locationBool; }
  void viewDidDisappear(bool animated) override;
  Job ask(const Cursor&, const QString&) override;
  void show(const Page&) override;

 private:
  void showPeople(const Page&);
  void showPlace(const Page&);
  static bool hasFix();  // else what the server knows of the user's place will do

  std::shared_ptr<kit::View> radii_;  // while it asks for one
};
