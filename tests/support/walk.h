#pragma once

#include <QPointF>
#include <QStringList>
#include <functional>
#include <memory>

#include "kit/forward.h"
#include "kit/screen.h"
#include "tests/support/phone.h"

namespace support {

/// Goes through the running client as a person does: reads what is on the screen, taps it, types, and waits for
/// what comes. While it waits, the phone's own time runs fast; servers and web pages take the time they need.
///
///   Walk walk(std::make_shared<ZRFirstShownController>());
///   walk.type("Password", "quarvo1");
///   walk.tap("Log in");
///   EXPECT_TRUE(walk.reaches("StructViewController"));
class Walk : public Phone {
 public:
  /// At the bottom of a new stack, or a stack itself.
  explicit Walk(std::shared_ptr<kit::Screen> root, const QString& language = "en");

  // Each waits until it can be done; if it never can, the test fails and says what there was to see.
  void tap(const QString& text);
  void hold(const QString& text);                       // a long press
  void type(const QString& hint, const QString& text);  // into the field with that hint, in place of what it holds
  bool sees(const QString& text);                       // as a part of anything that is written there
  bool reaches(const QString& screen);                  // by its class
  bool until(const std::function<bool()>& done);
  void pickPhotograph();  // the first one, from the album
  void rest();            // no list in sight loads any more, and all lie where they stay

  // At once
  bool shows(const QString& text) const;
  QStringList texts() const;
  QString screen() const;  // the class of the one in front
  using Phone::tap;
  void hold(QPointF, double seconds, const std::function<void()>& meanwhile = {});  // called before it lets go
  void drag(QPointF from, QPointF to);
  void wheel(QPointF at, int notches);  // below 0: down
  void press(int key, const QString& text = {});

  /// Fills in the web page on the screen, field by field in their order, and sends it off.
  void fillPage(const QStringList& values);

  void save(const QString& name);  // what is on the screen, as a picture in the build folder
  kit::Window& window() { return *window_; }
  kit::Navigation& stack();

 private:
  std::vector<kit::View*> layers() const;  // the topmost first
  kit::View* find(const QString& text) const;
  void tapOnceFree(const QString& what, const std::function<kit::View*()>& find, double seconds = 0.05);
  void letGo(QPointF, double seconds, const std::function<void()>& meanwhile = {});
  void step();
};

}  // namespace support
