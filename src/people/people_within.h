#pragma once

#include "people/people_screen.h"

/// People who are no further away than that, the nearest first, each with the distance.
class PeopleWithin : public PeopleScreen {
 public:
  explicit PeopleWithin(int metres) : metres_(metres) {}

 protected:
  void viewDidLoad() override;
  bool isNearby(const QString&) const override { return true; }
  Job ask(const Cursor&, const QString&) override;
  void show(const Page&) override;
  void didSelectRow(int row, PagedList&) override;

 private:
  const int metres_;
};
