#include "core/uncaught_exception_handler.h"

#include <QDateTime>
#include <QStringList>

#include "core/app_state.h"
#include "core/log.h"
#include "kit/crash.h"
#include "kit/device.h"
#include "kit/files.h"

namespace ZRUncaughtExceptionHandler {
namespace {

QString agent;

void leaveReport(const kit::Crash& crash) {
  const QString text = report(crash.name, crash.reason, crash.stack.join('\n'));
  kit::writeFile(reportFile(), text.toUtf8(), kit::Access::OwnerOnly);
}

}  // namespace

void setDefaultHandler(const QString& userAgent) {
  agent = userAgent;
  kit::onCrash(leaveReport);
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
      "userAgent:" + core::redacted(agent),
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
