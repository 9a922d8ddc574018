#include "screens/questions.h"

#include "kit/text_table.h"
#include "screens/custom_alert_view.h"

using kit::localized;

namespace screens {

void ask(const QString& text, std::function<void()> yes, const Answers& answers) {
  const auto alert = std::make_shared<CustomAlertView>(QString(), text,
                                                       QStringList{localized(answers.no), localized(answers.yes)});
  alert->on_dismiss = [yes = std::move(yes), no = answers.refused](int button) {
    if (button == 1) yes();
    if (button == 0 && no) no();
  };
  alert->show();
}

void choose(const QString& title, std::vector<Choice> choices, std::function<void()> closed) {
  kit::ActionSheet::Buttons buttons{.cancel = localized("TKN_CANCEL")};
  for (const Choice& choice : choices) {
    if (choice.isRed) {
      buttons.destructive = choice.title;
      buttons.destructiveAt = int(buttons.others.size());
    } else {
      buttons.others << choice.title;
    }
  }
  const auto sheet = std::make_shared<CustomActionSheet>(title, buttons);
  sheet->on_dismiss = [choices = std::move(choices), closed = std::move(closed)](int button) {
    if (button >= 0 && button < int(choices.size())) choices[size_t(button)].action();
    if (closed) closed();
  };
  sheet->show();
}

void turnWheel(std::shared_ptr<kit::View> wheel, std::function<void()> taken) {
  const auto sheet = std::make_shared<CustomActionSheet>(
      QString(), kit::ActionSheet::Buttons{.cancel = localized("TKN_CANCEL"), .others = {localized("TKN_OK")}});
  sheet->setContent(std::move(wheel));
  sheet->on_dismiss = [taken = std::move(taken)](int button) {
    if (button == 0) taken();
  };
  sheet->show();
}

}  // namespace screens
