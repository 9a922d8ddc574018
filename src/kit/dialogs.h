#pragma once

#include <functional>
#include <memory>

#include "kit/view.h"

namespace kit {

/// A question in the middle of the screen. Buttons count from 0 in the order given; with both a cancel and
/// other buttons, cancel is 0. Shown alerts hold themselves; only the newest is in sight.
class Alert : public std::enable_shared_from_this<Alert> {
 public:
  Alert(QString title, QString message, QStringList buttons);
  virtual ~Alert();
  std::function<void(int button)> on_click;         // while it is still shown
  std::function<void(int button)> on_dismiss;       // after it has gone
  int tag = 0;
  void show();
  void dismiss(int button, bool animated = true);
  View& card();                                     // for a skin of one's own

 private:
  struct Parts;
  std::unique_ptr<Parts> parts_;
};

/// Choices that slide up from below, in the order destructive, others, cancel, counted so.
class ActionSheet : public std::enable_shared_from_this<ActionSheet> {
 public:
  struct Buttons {
    QString cancel;        // null: none
    QString destructive;   // null: none
    QStringList others;
  };
  ActionSheet(QString title, Buttons);
  virtual ~ActionSheet();
  std::function<void(int button)> on_click;
  std::function<void(int button)> on_dismiss;
  int tag = 0;
  int cancelIndex() const;                          // -1: none
  int destructiveIndex() const;
  int count() const;
  QString buttonTitle(int) const;
  void setContent(std::shared_ptr<View>);           // above the buttons, such as a picker
  void show();
  void dismiss(int button, bool animated = true);
  View& card();

 private:
  struct Parts;
  std::unique_ptr<Parts> parts_;
};

/// One question with two answers; `answered` gets true for `yes`.
void ask(const QString& title, const QString& message, const QString& no, const QString& yes,
         std::function<void(bool)> answered);
void tell(const QString& title, const QString& message, std::function<void()> closed = {});

}  // namespace kit
