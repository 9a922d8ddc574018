#pragma once

#include <QStringList>
#include <functional>
#include <memory>

namespace kit {

/// One program runs for each home folder. A second start hands what it was called with to the first, such as
/// an address of our own scheme that was clicked elsewhere.
class Instance {
 public:
  Instance();
  ~Instance();
  std::function<void(const QStringList& arguments)> on_call;

  /// Becomes the one that runs, or hands the arguments to the one that does: then it is false.
  bool begin(const QStringList& arguments);
  void end();  // the next start is on its own, whatever is still being finished here

 private:
  struct Door;
  std::unique_ptr<Door> door_;
};

/// Makes the desktop start this program for addresses such as `scheme:user/5`, unless a program that is there
/// already does so.
void registerScheme(const QString& scheme);

}  // namespace kit
