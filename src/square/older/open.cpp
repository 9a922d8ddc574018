#include "square/older/open.h"

#include "screens/open.h"
#include "square/older/g_square_view_controller.h"
#include "square/older/zr_new_search_result_controller.h"
#include "square/older/zr_square_view_controller.h"

namespace square {

std::shared_ptr<BaseViewController> makeOlderSquarePage() { return std::make_shared<ZRSquareViewController>(); }

void openSections() { screens::push(std::make_shared<GSquareViewController>()); }

void openKeywordSearch(const QString& keyword) {
  screens::push(std::make_shared<ZRNewSearchResultController>(keyword));
}

}  // namespace square
