#pragma once

#include <memory>

namespace kit {

/// The program's one service of a kind: the real thing until another takes its place. It outlives main().
template <class Service, class Real>
std::unique_ptr<Service>& theOne() {
  static auto& one = *new std::unique_ptr<Service>(std::make_unique<Real>());
  return one;
}

}  // namespace kit
