#pragma once

#include <gmock/gmock.h>

#include "core/account.h"
#include "core/app_state.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "core/session_info.h"
#include "screens/open.h"
#include "shell/struct_view_controller.h"
#include "tests/support/signed_in_walk.h"

/// "lin" is signed in, and the main screens are open.
struct DrawersWalk : support::SignedInWalk {
  static constexpr QPointF leftButton{27, 541}, rightButton{293, 541};

  DrawersWalk() { open(); }

  void open(const char* language = "en") {
    SignedInWalk::open([] { screens::push(std::make_shared<StructViewController>(), false); }, language);
  }

  std::shared_ptr<StructViewController> shell() { return shell::structViewController(); }
  QRect centre() { return shell()->navController->view()->frame().toRect(); }
};
