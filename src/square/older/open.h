#pragma once

#include <QString>
#include <memory>

class BaseViewController;

/// What the older screens of other rooms open here.
namespace square {

std::shared_ptr<BaseViewController> makeOlderSquarePage();  // with a top bar of its own
void openSections();
void openKeywordSearch(const QString& keyword);

}  // namespace square
