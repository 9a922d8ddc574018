#include "gallery/page.h"
#include "kit/controls.h"
#include "kit/dialogs.h"

namespace gallery {
namespace {

void alert() {
  const QStringList buttons{"Keep", "Delete"};
  std::make_shared<kit::Alert>("Delete this photograph?", "It goes from your page and from everyone's lists.",
                               buttons)
      ->show();
}

void sheet() {
  std::make_shared<kit::ActionSheet>("Photograph by Mei",
                                     kit::ActionSheet::Buttons{"Cancel", "Report", {"Save", "Share"}})
      ->show();
}

void dateSheet() {
  auto sheet = std::make_shared<kit::ActionSheet>("Birthday", kit::ActionSheet::Buttons{"Done", {}, {}});
  sheet->setContent(kit::make<kit::DatePicker>(QRectF(0, 0, 300, 180)));
  sheet->show();
}

}  // namespace

Page dialogPage() {
  struct Entry {
    const char* title;
    void (*open)();
  };
  static constexpr Entry entries[] = {{"Ask", alert}, {"Choose", sheet}, {"Choose a date", dateSheet}};
  return {"Dialogs",
          "By touch, or Return, Escape and arrows",
          [](QRectF frame) -> std::shared_ptr<kit::View> {
            Cards cards(frame);
            auto& card = cards.add("Open one", 150);
            double y = 0;
            for (const Entry& entry : entries) {
              auto button = card.add<kit::Button>(QRectF(0, y, 320, 50), entry.open);
              button->setTitle(entry.title);
              button->setTitleColor(kit::look::accent);
              button->setFont(kit::font(16));
              y += 50;
            }
            return cards.view;
          },
          {{"alert", [](kit::View&) { alert(); }},
           {"sheet", [](kit::View&) { sheet(); }},
           {"date", [](kit::View&) { dateSheet(); }}}};
}

}  // namespace gallery
