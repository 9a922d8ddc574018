#pragma once

#include <QString>

/// When an exception ends the program, a report stays behind in the caches folder until the server has it.
namespace ZRUncaughtExceptionHandler {

void setDefaultHandler(const QString& userAgent);
QString reportFile();
QString report(const QString& name, const QString& reason, const QString& stack);

}  // namespace ZRUncaughtExceptionHandler
