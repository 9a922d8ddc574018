#pragma once

#include <QQuickItem>
#include <QVariantMap>
#include <functional>
#include <memory>
#include <vector>

class QKeyEvent;
class QInputMethodEvent;

namespace kit {

/// Where a character begins that a person sees as one, however many units it takes, before or after a place.
int characterBefore(const QString& text, int at);
int characterAfter(const QString& text, int at);

/// Qt's own editor of one line or many, in the scene. It asks before every change, whichever way it comes. It is
/// made when there is something to show or to type: that takes a while, and most fields of a page stay empty.
class NativeText : public QObject {
 public:
  NativeText(QQuickItem* parent, bool manyLines);
  ~NativeText() override;

  QQuickItem& item();
  void set(const char* property, const QVariant&);
  QVariant get(const char* property) const;
  void place(QRectF);
  QString text() const;
  QString composing() const;  // what an input method has not handed over yet
  void setText(const QString&);
  int cursor() const;
  int selectionStart() const;
  int selectionEnd() const;
  void select(int start, int length);
  void selectWord();
  void cut();  // asks first, as paste does
  void paste();
  void edit(int start, int length, const QString& by);  // as typed: it can be undone; nobody is asked
  void stopComposing();
  int positionAt(QPointF);  // in the item
  QRectF cursorRect() const;
  QRectF rectAt(int place);       // of a cursor there
  void call(const char* method);  // "copy", "undo", …
  void listen(const char* signal, std::function<void()>);

  std::function<bool(int start, int length, const QString& by)> may_change;
  std::function<bool(QKeyEvent&)> on_key;  // true: taken

  /// For parts that are one character to a person: the end of the one around a place, or its start; else the
  /// place.
  std::function<int(int at, bool forward)> outside = [](int at, bool) { return at; };

 protected:
  bool eventFilter(QObject*, QEvent*) override;

 private:
  bool key(QKeyEvent&);
  bool composed(QInputMethodEvent&);
  bool remove(int from, int to);
  void cursorMoved();
  bool ask(int start, int length, const QString& by) const { return !may_change || may_change(start, length, by); }

  void connectTo(const char* signal, std::function<void()>);

  QQuickItem* parent_;
  bool manyLines_;
  std::unique_ptr<QQuickItem> item_;
  QVariantMap given_;  // before it was made
  std::vector<std::pair<const char*, std::function<void()>>> listeners_;
  int cursorBefore_ = 0;
  bool editing_ = false;     // an edit of our own is on its way
  bool committing_ = false;  // asking about what takes the place of the composed text
};

}  // namespace kit
