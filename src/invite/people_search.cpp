#include "invite/people_search.h"

#include "kit/text_table.h"
#include "people/open.h"
#include "screens/open.h"

namespace invite {

void addPeopleSearch(kit::View& head, QRectF frame, const char* hint) {
  const auto bar = head.add<kit::SearchBar>(frame);
  kit::TextField& field = bar->field();
  field.setPlaceholder(kit::localized(hint));
  bar->showCancelWhileTyping();
  bar->on_cancel = [&field] { field.resignFirstResponder(); };
  bar->on_search = [&field] {
    field.resignFirstResponder();
    const QString name = field.text();
    name.isEmpty() ? screens::showToast(kit::localized("TKN_NEW_CONTENT")) : people::openSearch(name);
  };
}

}  // namespace invite
