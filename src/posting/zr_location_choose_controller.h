#pragma once

#include "kit/text_input.h"
#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"

/// Picks the place of a post: near where the picture was taken or the device is, or by a word. The place chosen
/// last time is always offered.
class ZRLocationChooseController : public PagedScreen {
 public:
  using Picked = std::function<void(const QVariantMap& place)>;  // as the server gave it, or only an "address"

  ZRLocationChooseController(const QString& latitude, const QString& longitude, Picked picked);  // null: here

 protected:
  void viewDidLoad() override;
  bool isNearby(const QString&) const override { return isHere_; }
  void placeChanged() override;
  Job ask(const Cursor&, const QString&) override;
  void show(const Page&) override;
  bool isLast(const Page&) const override;
  void didSelectRow(int row, PagedList&) override;

 private:
  void addSearch();

  const bool isHere_;  // where the device is, not the picture
  QString latstr_, lonstr_;
  bool isServersGuess_ = false;
  int received_ = 0;  // places of the server; the list has rows of its own besides
  const Picked picked_;
  std::shared_ptr<GTableViewV2> listTable_;
  std::shared_ptr<kit::SearchBar> searchB_;
};
