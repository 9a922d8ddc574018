#include "core/tell.h"

namespace core {
namespace {

std::function<void(const QString&)> shown;

}  // namespace

void tell(const QString& text) {
  if (shown) shown(text);
}

void setTell(std::function<void(const QString&)> show) { shown = std::move(show); }

}  // namespace core
