#pragma once

#include <memory>

#include "kit/forward.h"

/// What the older screens of other rooms open here.
namespace login {

/// For the bottom of a visitor's page: invites to log in.
std::shared_ptr<kit::View> makeVisitorBar();

}  // namespace login
