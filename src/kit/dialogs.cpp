#include "kit/dialogs.h"

#include <algorithm>

#include "kit/dialog_layer.h"
#include "kit/text_table.h"
#include "kit/window.h"

namespace kit {
namespace {

std::vector<std::shared_ptr<Dialog>>& shownDialogs() {
  static std::vector<std::shared_ptr<Dialog>> shown;
  return shown;
}

void showNewest() {
  const auto& shown = shownDialogs();
  for (const auto& dialog : shown) dialog->layer().setHidden(dialog != shown.back());
  Window* window = Window::main();
  if (!window) return;
  // What was typed into goes on when the last dialog has gone.
  if (!shown.empty())
    shown.back()->layer().forceActiveFocus();
  else if (View* typing = window->firstResponder())
    typing->becomeFirstResponder();
}

}  // namespace

Dialog::Dialog(std::shared_ptr<DialogLayer> layer) : layer_(std::move(layer)) {
  layer_->on_press = [this](int button) {
    const auto self = shared_from_this();
    if (!isShown()) return;
    if (on_click) on_click(button);
    dismiss(button);
  };
}

Dialog::~Dialog() = default;

View& Dialog::card() { return *layer_->card; }
View& Dialog::layer() { return *layer_; }

bool Dialog::isShown() const {
  const auto& shown = shownDialogs();
  return std::any_of(shown.begin(), shown.end(), [this](const auto& each) { return each.get() == this; });
}

void Dialog::show() {
  Window* window = Window::main();
  if (!window) return;
  layer_->endLeaving();
  if (isShown()) return;
  shownDialogs().push_back(shared_from_this());
  layer_->setTouchable(true);
  layer_->setFrame(window->overlay().bounds());
  window->overlay().addSubview(layer_);
  showNewest();
  layer_->enter();
}

void Dialog::dismiss(int button, bool animated) {
  if (!isShown()) return;
  const auto self = shared_from_this();
  std::erase(shownDialogs(), self);
  layer_->leave(animated, [self, button] {
    if (self->on_dismiss) self->on_dismiss(button);
  });
  showNewest();
}

void Dialog::dismissAll() {
  while (!shownDialogs().empty()) shownDialogs().back()->dismiss(-1, false);
}

Alert::Alert(QString title, QString message, QStringList buttons)
    : Alert(make<DialogLayer>(DialogLayer::Place::Middle), title, message, buttons) {}

Alert::Alert(std::shared_ptr<DialogLayer> layer, QString title, QString message, QStringList buttons)
    : Dialog(std::move(layer)) {
  layer_->addText(title, font(17, true), look::text);
  layer_->addText(message, font(14), look::text);
  layer_->cancel = buttons.isEmpty() ? -1 : 0;
  layer_->proposed = std::min(1, int(buttons.size()) - 1);
  for (int at = 0; at < buttons.size(); ++at) layer_->addButton(buttons[at], look::accent, at == layer_->proposed);
}

ActionSheet::ActionSheet(QString title, Buttons buttons)
    : ActionSheet(make<DialogLayer>(DialogLayer::Place::Bottom), title, buttons) {}

ActionSheet::ActionSheet(std::shared_ptr<DialogLayer> layer, QString title, Buttons buttons)
    : Dialog(std::move(layer)),
      titles_(buttons.others),
      cancels_(!buttons.cancel.isNull()),
      destructive_(buttons.destructive.isNull() ? -1 : std::clamp(buttons.destructiveAt, 0, int(titles_.size()))) {
  if (destructive_ >= 0) titles_.insert(destructive_, buttons.destructive);
  if (cancels_) titles_ << buttons.cancel;
  layer_->addText(title, font(13), look::secondText);
  for (int at = 0; at < count(); ++at)
    layer_->addButton(titles_[at], at == destructiveIndex() ? look::alarm : look::accent, at == cancelIndex());
  layer_->cancel = cancelIndex();
}

int ActionSheet::cancelIndex() const { return cancels_ ? count() - 1 : -1; }
int ActionSheet::destructiveIndex() const { return destructive_; }
void ActionSheet::setContent(std::shared_ptr<View> view) {
  layer_->setContent(std::move(view));
  layer_->proposed = 0;  // takes what was chosen there
}

void tell(const QString& title, const QString& message, std::function<void()> closed) {
  auto alert = std::make_shared<Alert>(title, message, QStringList{localized("TKN_OK")});
  alert->on_dismiss = [closed = std::move(closed)](int) {
    if (closed) closed();
  };
  alert->show();
}

}  // namespace kit
