#pragma once

#include "kit/table_view.h"
#include "kit/text_input.h"
#include "people/friend_util.h"
#include "screens/zr_controller.h"

/// A page from which the user picks a friend: sections with letters beside them, and a field that searches by name
/// or pinyin. Pages say what is shown, and what a pick means.
class FriendPicker : public ZRController {
 protected:
  static QString nameOf(const QJsonObject& person);  // a friend of the own network; empty: unknown

  void addList();
  void show(FriendSections, bool hasLetters);
  /// In place of friends: why there are none. Null: there are some.
  void showEmpty(double top, const char* text);
  void refresh(FriendType);  // asks the server, and says if that fails
  QString term() const { return search_->field().text(); }
  bool isSearching() const { return isSearching_; }
  virtual void endSearch();

  virtual void loadFriends() = 0;  // as they are now
  virtual void showFriends() = 0;  // all, or what the search finds among them
  virtual void searchBegins() { showFriends(); }
  virtual QJsonObject shown(const QJsonObject& person, FriendType) const;  // as a row shows it
  virtual void choose(const QJsonObject& person, FriendType) = 0;

  std::shared_ptr<kit::TableView> tableV_;
  std::shared_ptr<kit::View> head_;  // above the rows: the search field, and what a page adds
  std::shared_ptr<kit::SearchBar> search_;

 private:
  void addSearch();
  std::shared_ptr<kit::View> makeHeader(const QString& title) const;

  FriendSections sections_;
  bool hasLetters_ = false, isSearching_ = false;
  std::shared_ptr<kit::View> empty_;
  std::shared_ptr<void> listening_;
};
