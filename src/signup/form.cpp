#include "signup/form.h"

#include "core/utilities.h"
#include "kit/image_view.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "screens/open.h"
#include "screens/view_extras.h"

namespace signup {

using kit::localized;
using kit::Picture;

constexpr double nameWidth = 105;

FormCard::FormCard(double top) : View({10, top, 300, 0}) {
  ground_ = add<kit::ImageView>(QRectF(), Picture::named("regist_input_back.png"));
}

QRectF FormCard::addRow(const char* name) {
  const double top = height();
  setFrame({x(), y(), width(), top + rowHeight});
  ground_->setFrame(bounds());
  if (top > 0) add<View>(QRectF(10, top, width() - 10, 0.5))->setBackground(kit::look::hairline);
  if (!name) return {10, top, width() - 20, rowHeight};
  add<kit::Label>(QRectF(10, top, nameWidth, rowHeight), localized(name), kit::font(16));
  return {10 + nameWidth, top, width() - 20 - nameWidth, rowHeight};
}

std::shared_ptr<kit::TextField> FormCard::addField(const Field& row) {
  auto field = add<kit::TextField>(addRow(row.name));
  field->setFont(kit::font(16));
  field->setColor(kit::look::secondText);
  field->setPlaceholder(localized(row.hint));
  field->setKeyboard(row.keyboard);
  field->setSecure(row.isSecure);
  if (row.name) field->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
  field->setReturnKey(kit::ReturnKey::Done);
  field->on_return = [this] {
    if (on_done) on_done();
  };
  if (last_) {
    last_->setReturnKey(kit::ReturnKey::Next);
    last_->on_return = [next = field.get()] { next->becomeFirstResponder(); };
  }
  return last_ = field;
}

void endTypingByTap(kit::View& page) {
  page.add<kit::Control>(page.bounds())->on_tap = [] { kit::Window::main()->endEditing(); };
}

std::shared_ptr<kit::Button> addMainButton(kit::View& page, double top, const char* title,
                                           std::function<void()> tapped) {
  return screens::buildMainButton(page, {10, top, 300, 44}, title, std::move(tapped));
}

std::shared_ptr<kit::Button> addLink(kit::View& page, QPointF at, const char* title,
                                     std::function<void()> tapped) {
  const double width = ZRUtilities::getTxtLength(localized(title), 12, 0) + 12;
  auto link = page.add<kit::Button>(QRectF(at, QSizeF(width, 30)), std::move(tapped));
  link->setTitle(localized(title));
  link->setTitleColor(kit::look::accent);
  link->setFont(kit::font(12));
  return link;
}

bool isFaultless(std::initializer_list<Fault> faults) {
  const Fault* first = std::ranges::find_if(faults, &Fault::is);
  if (first == faults.end()) return true;
  screens::showToast(localized(first->text));
  return false;
}

}  // namespace signup
