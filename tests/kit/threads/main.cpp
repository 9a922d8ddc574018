#include <gmock/gmock.h>

#include <QCoreApplication>
#include <QTemporaryDir>

#include "kit/files.h"
#include "kit/tasks.h"

// Qt starts other programs in a way that the thread checker takes for an end of this one.
extern "C" const char* __tsan_default_options() { return "die_after_fork=0"; }

int main(int count, char** arguments) {
  const QCoreApplication application(count, arguments);
  const QTemporaryDir home;
  kit::setHome(home.path());
  testing::InitGoogleMock(&count, arguments);
  const int result = RUN_ALL_TESTS();
  kit::stopTasks(result);
  return result;
}
