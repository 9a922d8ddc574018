#pragma once

#include <gmock/gmock.h>

#include <QGuiApplication>

#include "kit/stage.h"
#include "kit/tasks.h"
#include "tests/support/phone.h"

/// A phone with an empty page.
class Phone : public testing::Test, public support::Phone {
 protected:
  Phone() : support::Phone(std::make_shared<kit::Screen>()) {}

  kit::View& page() { return *window->root()->view(); }

  kit::Window* const window = window_.get();
};
