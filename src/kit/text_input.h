#pragma once

#include "kit/label.h"

namespace kit {

enum class Keyboard { Text, Email, Number, Phone, Url };
enum class ReturnKey { Default, Next, Done, Search, Send, Go };

/// What field and view have in common. Positions count UTF-16 units.
class TextInput : public View {
 public:
  struct Selection { int start = 0, length = 0; };

  std::function<bool()> may_begin;                                              // yes
  std::function<bool(int start, int length, const QString& by)> may_change;     // yes; not asked about setText()
  std::function<void()> on_begin, on_end, on_change;
  std::function<void()> on_return;                  // a view without it takes a line break
  std::function<void()> on_clear;

  ~TextInput() override;
  void setText(const QString&);
  QString text() const;                             // with what an input method is still composing
  void setPlaceholder(const QString&, QColor = look::hint);
  void setFont(const QFont&);
  void setColor(QColor);
  void setKeyboard(Keyboard);
  void setReturnKey(ReturnKey);
  void setSecure(bool);
  void setEditable(bool);
  void setAlignment(Qt::Alignment);
  void setInsets(QMarginsF);
  void setInputPanel(std::shared_ptr<View>);        // shown in place of the keyboard, such as emoji; null: the keyboard

  Selection selection() const;
  void select(Selection);
  void replace(Selection, const QString&);          // asks may_change, as typing does
  void insert(const QString&);
  void deleteBackward();                            // a whole character, however many units

  bool becomeFirstResponder() override;
  void resignFirstResponder() override;
  bool isFirstResponder() const override;

 protected:
  TextInput(QRectF frame, bool manyLines);
  void geometryChange(const QRectF& now, const QRectF& before) override;

  struct Native;
  std::unique_ptr<Native> native_;
};

class TextField : public TextInput {
 public:
  explicit TextField(QRectF frame = {}) : TextInput(frame, false) {}
  void setClearButton(bool);
  void setLeftView(std::shared_ptr<View>);
};

class TextView : public TextInput {
 public:
  explicit TextView(QRectF frame = {}) : TextInput(frame, true) {}
  double contentHeight() const;
  void scrollToEnd();
};

/// A text view that grows with its text between two numbers of lines.
class GrowingTextView : public TextView {
 public:
  explicit GrowingTextView(QRectF frame = {}, int least = 1, int most = 5);
  std::function<void(double height)> on_height;     // before the frame changes

 private:
  int least_, most_;
};

/// A field with a magnifier, and a button that ends the search.
class SearchBar : public View {
 public:
  explicit SearchBar(QRectF frame = {});
  TextField& field() { return *field_; }
  void setCancelShown(bool, bool animated = true);
  class Button& cancel();
  std::function<void()> on_search, on_cancel;

 protected:
  void layoutSubviews() override;

 private:
  std::shared_ptr<TextField> field_;
  std::shared_ptr<class Button> cancel_;
};

}  // namespace kit
