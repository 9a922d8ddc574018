#include "gallery/page.h"
#include "kit/button.h"
#include "kit/text_input.h"
#include "kit/window.h"

namespace gallery {
namespace {

std::shared_ptr<kit::TextField> field(kit::View& card, int row, const QString& hint, kit::Keyboard keyboard) {
  auto field = card.add<kit::TextField>(QRectF(15, row * 44, 290, 44));
  field->setFont(kit::font(16));
  field->setPlaceholder(hint);
  field->setKeyboard(keyboard);
  field->setClearButton(true);
  if (row > 0) card.add<kit::View>(QRectF(15, row * 44, 305, 0.5))->setBackground(kit::look::hairline);
  return field;
}

std::shared_ptr<kit::View> emojiPanel(kit::TextInput& input) {
  auto panel = kit::make<kit::View>(QRectF(0, 0, 320, 160));
  panel->setBackground(kit::look::card);
  panel->add<kit::View>(QRectF(0, 0, 320, 0.5))->setBackground(kit::look::hairline);
  const QStringList emoji = {"😀", "😍", "😂", "😭", "👍🏽", "👩🏽‍🎨", "🇨🇳", "❤️",
                             "🌸", "🍜", "📷", "🎂", "🐼",        "☀️"};
  for (int at = 0; at < emoji.size(); ++at) {
    auto key = panel->add<kit::Button>(QRectF(6 + at % 7 * 44, 8 + at / 7 * 48, 44, 48),
                                       [&input, text = emoji[at]] { input.insert(text); });
    key->setTitle(emoji[at]);
    key->setFont(kit::font(26));
  }
  auto back = panel->add<kit::Button>(QRectF(220, 112, 90, 40), [&input] { input.deleteBackward(); });
  back->setTitle("Delete");
  back->setTitleColor(kit::look::accent);
  return panel;
}

void fillMessage(kit::View& card) {
  auto text = card.add<kit::GrowingTextView>(QRectF(15, 10, 230, 36), 1, 4);
  text->setFont(kit::font(15));
  text->setPlaceholder("Say something");
  text->setBorder(1, kit::look::hairline);
  text->setCornerRadius(5);
  text->setTag(1);
  auto emoji = card.add<kit::Button>(QRectF(255, 6, 50, 44));
  emoji->setTitle("☺");
  emoji->setFont(kit::font(24));
  emoji->setTitleColor(kit::look::accent);
  emoji->on_tap = [text = text.get(), panel = emojiPanel(*text), shown = false]() mutable {
    shown = !shown;
    text->setInputPanel(shown ? panel : nullptr);
    text->becomeFirstResponder();
  };
}

}  // namespace

Page typingPage() {
  return {"Typing",
          "Fields, Chinese, emoji, searching",
          [](QRectF frame) -> std::shared_ptr<kit::View> {
            Cards cards(frame);
            auto search = cards.view->add<kit::SearchBar>(QRectF(0, 0, 320, 44));
            auto* bar = search.get();
            search->field().setPlaceholder("People and places");
            search->field().on_begin = [bar] { bar->setCancelShown(true); };
            search->on_search = search->on_cancel = [bar] {
              bar->field().resignFirstResponder();
              bar->setCancelShown(false);
            };
            cards.y = 36;
            auto& form = cards.add("Fields; Tab and Return go on to the next", 176);
            const std::shared_ptr<kit::TextField> fields[] = {
                field(form, 0, "Name · 姓名", kit::Keyboard::Text), field(form, 1, "E-mail", kit::Keyboard::Email),
                field(form, 2, "Phone", kit::Keyboard::Phone), field(form, 3, "Password", kit::Keyboard::Text)};
            fields[3]->setSecure(true);
            fields[3]->on_return = [last = fields[3].get()] { last->resignFirstResponder(); };
            for (int at = 0; at < 3; ++at)
              fields[at]->on_return = [next = fields[at + 1].get()] { next->becomeFirstResponder(); };
            fillMessage(cards.add("Grows to four lines; with a panel for emoji", 100));
            return cards.view;
          },
          {{"emoji", [](kit::View& page) {
              auto text = page.find<kit::TextInput>(1);
              text->setText("今天的光线真好 👩🏽‍🎨\nSee you at the lake?");
              text->setInputPanel(emojiPanel(*text));
              text->becomeFirstResponder();
            }}}};
}

}  // namespace gallery
