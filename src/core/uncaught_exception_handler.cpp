#include "core/uncaught_exception_handler.h"

#include <cxxabi.h>
#include <execinfo.h>

#include <QDateTime>
#include <QStringList>
#include <exception>
#include <typeinfo>

#include "core/app_state.h"
#include "core/log.h"
#include "kit/device.h"
#include "kit/files.h"

namespace ZRUncaughtExceptionHandler {
namespace {

QString agent;
std::terminate_handler before = nullptr;

QString callStack() {
  void* frames[64];
  const int count = backtrace(frames, 64);
  char** const names = backtrace_symbols(frames, count);
  QStringList lines;
  for (int i = 0; names && i < count; ++i) lines.append(QString::fromLocal8Bit(names[i]));
  free(names);
  return lines.join('\n');
}

QString reasonOf(const std::exception_ptr& exception) {
  try {
    std::rethrow_exception(exception);
  } catch (const std::exception& known) {
    return QString::fromLocal8Bit(known.what());
  } catch (...) {
    return {};
  }
}

[[noreturn]] void leaveReport() {
  std::set_terminate(before);  // a fault in here must not lead back here
  if (const std::type_info* type = abi::__cxa_current_exception_type()) {
    const QString stack = callStack();
    char* const name = abi::__cxa_demangle(type->name(), nullptr, nullptr, nullptr);
    const QString text = report(name ? name : type->name(), reasonOf(std::current_exception()), stack);
    kit::writeFile(reportFile(), text.toUtf8(), kit::Access::OwnerOnly);
  }
  before();
  abort();
}

}  // namespace

void setDefaultHandler(const QString& userAgent) {
  agent = core::redacted(userAgent);
  const std::terminate_handler current = std::set_terminate(leaveReport);
  if (current != leaveReport) before = current;
}

QString reportFile() { return kit::cachesFolder() + "/Exception.txt"; }

QString report(const QString& name, const QString& reason, const QString& stack) {
  const kit::Device& device = kit::device();
  const QString request = appState().requestJson();
  return QStringList{
      "JsonRequst:" + (request.isNull() ? QString("(null)") : core::redacted(request).replace("cmd", "command")),
      "Crash时间:" + QDateTime::currentDateTime().toString("yyyy/MM/dd HH:mm:ss 'at'"),
      "=============异常崩溃报告=============",
      "iosVersion:" + device.systemVersion,
      "userAgent:" + agent,
      "platform:" + device.model,
      "name:",
      name,
      "reason:",
      core::redacted(reason),
      "callStackSymbols:",
      stack}
      .join('\n');
}

}  // namespace ZRUncaughtExceptionHandler
