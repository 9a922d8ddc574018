#include "people/older/zr_accurate_find_view.h"

#include "kit/text_table.h"
#include "screens/open.h"
#include "screens/view_extras.h"

using kit::localized;

ZRAccurateFindView::ZRAccurateFindView(QRectF frame) : View(frame) {
  setBackground(kit::look::page);
  screens::buildImage2(*this, kit::Picture::named("general_inputbg.png"), {8, 18, 303, 33});
  inputField_ = add<kit::TextField>(QRectF(14, 20, 292, 31));
  inputField_->setClearButton(true);
  inputField_->setPlaceholder(localized("TKN_SEARCH_ALERT"));
  inputField_->setReturnKey(kit::ReturnKey::Search);
  inputField_->on_return = [this] { search(); };
  auto button = add<kit::Button>(QRectF(9, 65, 302, 41), [this] { search(); });
  button->setBackgroundImage(kit::Picture::named("general_blue.png"));
  button->setTitle(localized("TKN_SEARCH_BUTTON_TITLE"));
  button->setTitleColor(Qt::white);
}

void ZRAccurateFindView::search() {
  inputField_->resignFirstResponder();
  const QString keyword = inputField_->text();
  if (keyword.isEmpty()) return screens::showToast(localized("TKN_SEARCH_ALERT"));
  if (doAccurateSearch) doAccurateSearch(keyword);
}
