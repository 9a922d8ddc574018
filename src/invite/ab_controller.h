#pragma once

#include "kit/table_view.h"
#include "kit/text_input.h"
#include "screens/zr_controller.h"

/// Picks several people of the address book: to invite them from here, or for whoever asked.
class ABController : public ZRController {
 public:
  enum Type { Phone, Email };
  struct Item {
    QString name, number;  // a phone number or an e-mail address
  };
  using Done = std::function<void(const QList<Item>&)>;

  /// Without `selectDone` it invites them; with it, further phone numbers can be typed too.
  explicit ABController(Type type, Done selectDone = {}) : type_(type), selectDone_(std::move(selectDone)) {}
  void rightClick() override;

 protected:
  void viewDidLoad() override;

 private:
  struct Person {
    QString name, all, number;  // no number: can't be picked
  };
  using Section = std::pair<QChar, QList<Person>>;
  static QList<Section> initData(Type);  // on a worker
  void show(const QList<Section>&);
  void addNumberField();
  std::shared_ptr<kit::TableCell> makeRow(kit::IndexPath);
  void select(kit::IndexPath);
  QList<Item> chosen() const;
  QList<Item> typed() const;
  void moreInviteDone(const QList<Item>&);
  void send(const QStringList& numbers, const QString& authcode = {});

  const Type type_;
  const Done selectDone_;
  QList<Section> sectionArray_;
  std::vector<kit::IndexPath> picked_;  // in that order
  std::shared_ptr<kit::TextField> numberField_;
  std::shared_ptr<kit::TableView> mTableView_;
};
