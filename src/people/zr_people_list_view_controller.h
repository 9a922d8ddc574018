#pragma once

#include "people/people_screen.h"

/// Whom somebody follows, or who follows them. The user's own list of follows changes with whom they follow.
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
  std::shared_ptr<PersonRow> makeRow(const QJsonObject& person) const;
  void insert(QJsonObject person);
  void remove(const QString& userId);

  const PageType pageType_;
  const QString user_;
  std::shared_ptr<void> listening_;
};
