#pragma once

#include <QString>
#include <functional>
#include <memory>
#include <vector>

#include "kit/forward.h"

/// Questions in the client's own look. Each says what its answers do; that happens once it has gone, and not at
/// all when it is cancelled.
namespace screens {

/// The texts of the two buttons, and what the left one does besides closing it.
struct Answers {
  const char *yes = "TKN_OK", *no = "TKN_CANCEL";
  std::function<void()> refused;
};
void ask(const QString& text, std::function<void()> yes, const Answers& = {});

struct Choice {
  QString title;
  std::function<void()> action;
  bool isRed = false;  // at most one: it takes something away
};
void choose(const QString& title, std::vector<Choice> choices, std::function<void()> closed = {});

/// A wheel over a button that takes what it shows.
void turnWheel(std::shared_ptr<kit::View> wheel, std::function<void()> taken);

}  // namespace screens
