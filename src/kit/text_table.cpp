#include "kit/text_table.h"

namespace kit {
namespace {

std::function<QString(const QString&)>& source() {
  static std::function<QString(const QString&)> source;
  return source;
}

}  // namespace

QString localized(const QString& key) {
  const QString text = source() ? source()(key) : QString();
  return text.isNull() ? key : text;
}

QString localized(const QString& count, const char* one, const char* many) {
  return localized(count == "1" ? one : many);
}

bool isEnglish() { return localized("TKN_SERVER_LANGUAGE_ID") == "en-us"; }

void setTextSource(std::function<QString(const QString&)> look) { source() = std::move(look); }

}  // namespace kit
