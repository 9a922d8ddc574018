#pragma once

#include <QString>
#include <exception>

/// When an exception ends the program, a report stays behind in the caches folder until the server has it.
namespace ZRUncaughtExceptionHandler {

void setDefaultHandler(const QString& userAgent);
inline std::terminate_handler getHandler() { return std::get_terminate(); }
QString reportFile();
QString report(const QString& name, const QString& reason, const QString& stack);

}  // namespace ZRUncaughtExceptionHandler
