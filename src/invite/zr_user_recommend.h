#pragma once

#include <QJsonArray>
#include <functional>

#include "kit/view.h"
#include "records/list_row.h"

/// The card in the feed that proposes people to follow, one after the other. What is left of today's proposals is
/// kept for the user, so that nobody is proposed twice. Main thread.
class ZRUserRecommend : public records::ListRow, public std::enable_shared_from_this<ZRUserRecommend> {
 public:
  static std::shared_ptr<ZRUserRecommend> shareUserRecommend();

  std::function<void()> on_change;  // the card comes, or goes
  void loadData();                  // once for each login
  bool isEmpty() const { return userArray_.isEmpty(); }

  double rowHeight() override { return 103; }
  std::shared_ptr<kit::View> rowView() override;

 private:
  void showFirst();
  void buildCard(const QJsonObject& user);
  void addReason(kit::View& card, const QString&);
  void nextView(bool follows);
  void clearData();
  void changed();

  QJsonArray userArray_;  // the first one is on the card
  std::shared_ptr<kit::View> displayView_;
  int loadedFor_ = -1;
};
