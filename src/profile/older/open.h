#pragma once

#include <memory>

class BaseViewController;

/// What the older screens of other rooms open here.
namespace profile {

std::shared_ptr<BaseViewController> makeMePage();

}  // namespace profile
