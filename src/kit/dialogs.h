#pragma once

#include <QStringList>
#include <functional>
#include <memory>

#include "kit/view.h"

namespace kit {

class DialogLayer;

/// What alerts and sheets have in common. A shown dialog holds itself; only the newest is in sight. By keyboard,
/// Return takes what is proposed, Escape cancels, Tab and arrows go through the buttons.
class Dialog : public std::enable_shared_from_this<Dialog> {
 public:
  virtual ~Dialog();
  std::function<void(int button)> on_click;    // by the user, while it is still shown
  std::function<void(int button)> on_dismiss;  // after it has gone
  int tag = 0;
  virtual void show();
  void dismiss(int button, bool animated = true);
  bool isShown() const;
  static void dismissAll();  // at once, without an answer (-1)
  View& card();              // for a skin of one's own
  View& layer();             // the whole screen, dimmed, that carries the card

 protected:
  explicit Dialog(std::shared_ptr<DialogLayer>);
  std::shared_ptr<DialogLayer> layer_;
};

/// A question in the middle of the screen. Buttons count from 0 in the order given; with both a cancel and
/// other buttons, cancel is 0.
class Alert : public Dialog {
 public:
  Alert(QString title, QString message, QStringList buttons);

 protected:
  Alert(std::shared_ptr<DialogLayer>, QString title, QString message, QStringList buttons);  // in another look
};

/// Choices that slide up from below, counted from the top; cancel is the last.
class ActionSheet : public Dialog {
 public:
  struct Buttons {
    QString cancel;       // null: none
    QString destructive;  // the red one; null: none
    QStringList others;
    int destructiveAt = 0;  // its place among the others
  };
  ActionSheet(QString title, Buttons);
  int cancelIndex() const;  // -1: none
  int destructiveIndex() const;
  int count() const { return int(titles_.size()); }
  QString buttonTitle(int button) const { return titles_.value(button); }
  void setContent(std::shared_ptr<View>);  // above the buttons, such as a picker

 protected:
  ActionSheet(std::shared_ptr<DialogLayer>, QString title, Buttons);  // in another look

 private:
  QStringList titles_;
  bool cancels_;
  int destructive_;
};

/// A text and "OK".
void tell(const QString& title, const QString& message, std::function<void()> closed = {});

}  // namespace kit
