#pragma once

#include <QQuickItem>
#include <vector>

namespace kit {

class View;

/// Lays out and draws, once before each frame, the views that asked for it.
class Stage : public QQuickItem {
 public:
  void add(View&);
  void remove(View&);
  void run();

 protected:
  void updatePolish() override { run(); }

 private:
  std::vector<View*> waiting_;  // null: gone meanwhile
};

}  // namespace kit
