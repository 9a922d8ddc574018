#pragma once

#include "people/people_screen.h"

/// Who likes a post.
class ZRGooderListController : public PeopleScreen {
 public:
  explicit ZRGooderListController(const QString& placeId) : placeid_(placeId) {}

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  void show(const Page&) override;

 private:
  const QString placeid_;
};
