#include <gmock/gmock.h>

#include <QCoreApplication>

#include "kit/tasks.h"

int main(int count, char** arguments) {
  const QCoreApplication application(count, arguments);
  testing::InitGoogleMock(&count, arguments);
  const int result = RUN_ALL_TESTS();
  kit::stopTasks();
  return result;
}
