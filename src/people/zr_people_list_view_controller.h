#pragma once

#include "people/people_screen.h"

/// Whom somebody follows, or who follows them. On the user's own list of follows, those who are unfollowed leave
/// it.
class ZRPeopleListViewController : public PeopleScreen {
 public:
  enum PageType { Follows, Fans };
  ZRPeopleListViewController(PageType type, const QString& user) : pageType_(type), user_(user) {}

  void rightClick() override;

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  void show(const Page&) override;

 private:
  bool isOwn() const;
  void showIfNobody();
  void remove(const QString& userId);

  const PageType pageType_;
  const QString user_;
  std::shared_ptr<void> listening_;
};
