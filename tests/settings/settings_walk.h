#pragma once

#include "kit/table_view.h"
#include "settings/open.h"
#include "tests/shell/shell_walk.h"

/// "lin" has opened the menu of settings.
struct SettingsWalk : ShellWalk {
  SettingsWalk() { openMenu(); }

  void openMenu() {
    settings::openMenu();
    walk->reaches("ZRSetingViewController");
  }
  void open(const QString& row) {
    while (!walk->shows(row)) walk->wheel({160, 300}, -2);
    walk->tap(row);
  }
  void leave() {
    walk->press(Qt::Key_Escape);
    walk->reaches("ZRSetingViewController");
  }

  /// The switch or box beside this text; null: there is none.
  kit::Button* control(const QString& row) {
    const auto find = [&](const auto& self, kit::View& view) -> kit::Button* {
      auto* cell = dynamic_cast<kit::TableCell*>(&view);
      if (view.isHidden()) return nullptr;
      for (const auto& below : view.subviews()) {
        auto* button = dynamic_cast<kit::Button*>(below.get());
        if (cell && button && cell->text().text() == row) return button;
        if (kit::Button* found = self(self, *below)) return found;
      }
      return nullptr;
    };
    return find(find, *walk->window().topScreen()->view());
  }
  bool isOn(const QString& row) { return control(row) && control(row)->isSelected(); }
  void change(const QString& row) {
    waitFor(row);
    walk->Phone::tap(middleOf(row));
  }
  void waitFor(const QString& row) {  // nothing covers it any more
    walk->sees(row);
    walk->until([&] { return walk->window().hitTest(middleOf(row)) == control(row); });
  }
  QPointF middleOf(const QString& row) {
    return control(row)->convertTo(nullptr, control(row)->bounds().center());
  }
  bool becomes(const QString& row, bool on) {
    return walk->until([&] { return isOn(row) == on; });
  }

  /// What the server keeps for the user.
  QJsonObject kept() {
    const QJsonValue reply =
        server.ask("security_getsetting", {{"uid", session().userID()}}, session().sessionID());
    return reply["data"].toObject();
  }
};
