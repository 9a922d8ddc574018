#pragma once

#include "kit/label.h"
#include "kit/scroll_view.h"

namespace kit {

enum class Keyboard { Text, Email, Number, Phone, Url };
enum class ReturnKey { Default, Next, Done, Search, Send, Go };

/// What field and view have in common. Positions count UTF-16 units. Tab goes on from it, see `KeyFocus`.
class TextInput : public View {
 public:
  struct Selection {
    int start = 0, length = 0;
  };

  std::function<bool()> may_begin;                                           // yes
  std::function<bool(int start, int length, const QString& by)> may_change;  // yes; not asked about setText()
  std::function<void()> on_begin, on_end;
  std::function<void()> on_change;  // by the user; not while an input method is still composing
  std::function<void()> on_return;  // a view without it takes a line break

  ~TextInput() override;
  void setText(const QString&);
  QString text() const;  // with what an input method is still composing
  void setPlaceholder(const QString&, QColor = look::hint);
  void setFont(const QFont&);
  void setColor(QColor);
  void setKeyboard(Keyboard);  // Number and Phone take only what their keys could type
  void setReturnKey(ReturnKey);
  void setSecure(bool);  // fields only
  void setAlignment(Qt::Alignment);
  void setInsets(QMarginsF);
  void setInputPanel(std::shared_ptr<View>);  // shown in place of the keyboard, such as emoji; null: the keyboard

  Selection selection() const;
  void select(Selection);
  void replace(Selection, const QString&);  // asks may_change, as typing does
  void insert(const QString&);              // in place of the selection
  void deleteBackward();                    // the selection, or a whole character, however many units

  bool becomeFirstResponder() override;  // before its page is in the window: once it is
  void resignFirstResponder() override;
  bool isFirstResponder() const override;
  bool touch(const Touch&) override;
  bool ownsTaps() const override { return true; }
  bool followsDrags() const override { return true; }

 protected:
  TextInput(QRectF frame, bool manyLines);
  void layoutSubviews() override;
  void didMoveToWindow() override;
  virtual QRectF textArea() const;  // where the text goes, in this view
  virtual void textChanged();       // by whomever
  struct Native;
  std::unique_ptr<Native> native_;

 private:
  bool pressed(const class QKeyEvent&);
  void openMenu(QPointF at);  // in the window
};

class TextField : public TextInput {
 public:
  explicit TextField(QRectF frame = {}) : TextInput(frame, false) {}
  std::function<void()> on_clear;
  void setClearButton(bool);  // while there is a text
  void setLeftView(std::shared_ptr<View>);

 protected:
  QRectF textArea() const override;
  void textChanged() override;
  void layoutSubviews() override;

 private:
  std::shared_ptr<View> left_;
  std::shared_ptr<class Button> clear_;
};

class TextView : public TextInput {
 public:
  explicit TextView(QRectF frame = {});
  double contentHeight() const;  // with the room above and below the text

  /// Parts of the text that show as pictures, such as the codes of emoji. The cursor passes each in one step, and
  /// one key deletes it; the text itself stays as it is.
  struct Pictured {
    int start = 0, length = 0;
    Picture picture;
  };
  using PicturesIn = std::function<std::vector<Pictured>(const QString&)>;
  void showPictures(PicturesIn);
  ScrollView& scroller() { return *scroll_; }

 protected:
  void layoutSubviews() override;
  void textChanged() override;

 private:
  void fit();
  void placePictures();
  std::shared_ptr<ScrollView> scroll_;
  class PictureRoom* room_ = nullptr;  // with the native text
  std::vector<std::shared_ptr<class ImageView>> pictures_;
};

/// A text view that grows with its text between two numbers of lines.
class GrowingTextView : public TextView {
 public:
  explicit GrowingTextView(QRectF frame = {}, int least = 1, int most = 5);
  std::function<void(double height)> on_height;  // before the frame changes

 protected:
  void textChanged() override;

 private:
  int least_, most_;
};

/// A field with a magnifier, and a button that ends the search.
class SearchBar : public View {
 public:
  explicit SearchBar(QRectF frame = {});
  TextField& field() { return *field_; }
  void setCancelShown(bool, bool animated = true);
  void showCancelWhileTyping();
  class Button& cancel() {
    return *cancel_;
  }
  std::function<void()> on_search, on_cancel;

 protected:
  void layoutSubviews() override;

 private:
  std::shared_ptr<TextField> field_;
  std::shared_ptr<class Button> cancel_;
  bool cancelShown_ = false;
};

}  // namespace kit
