#include "kit/crash.h"

#include <cxxabi.h>
#include <execinfo.h>

#include <cstdlib>
#include <exception>
#include <memory>

namespace kit {
namespace {

void (*tell)(const Crash&) = nullptr;
std::terminate_handler before = nullptr;

QString demangled(const char* name) {
  int status = 0;
  const std::unique_ptr<char, decltype(&std::free)> plain(abi::__cxa_demangle(name, nullptr, nullptr, &status),
                                                          &std::free);
  return plain ? plain.get() : name;
}

/// "program(_ZN3kit4workEv+0x1f) [0x5581]" with the name in the middle made readable.
QString readable(const QString& line) {
  const auto open = line.indexOf('('), plus = line.indexOf('+', open);
  if (open < 0 || plus <= open + 1) return line;
  return line.first(open + 1) + demangled(line.sliced(open + 1, plus - open - 1).toUtf8()) + line.sliced(plus);
}

QStringList stack() {
  void* calls[64];
  const int count = backtrace(calls, 64);
  const std::unique_ptr<char*, decltype(&std::free)> names(backtrace_symbols(calls, count), &std::free);
  QStringList lines;
  for (int i = 0; names && i < count; ++i) lines.append(readable(names.get()[i]));
  return lines;
}

[[noreturn]] void onTerminate() {
  std::set_terminate(before);  // a fault in here must not lead back here
  if (const auto exception = std::current_exception()) {
    Crash crash{demangled(abi::__cxa_current_exception_type()->name()), "unknown", stack()};
    try {
      std::rethrow_exception(exception);
    } catch (const std::exception& known) {
      crash.reason = known.what();
    } catch (...) {
    }
    tell(crash);
  }
  before();
  std::abort();
}

}  // namespace

void onCrash(void (*report)(const Crash&)) {
  if (!tell) before = std::set_terminate(onTerminate);
  tell = report;
}

}  // namespace kit
