#include "gallery/page.h"
#include "kit/controls.h"

namespace gallery {

Page pickerPage() {
  return {"Wheels",
          "Dates, and anything else in columns",
          [](QRectF frame) -> std::shared_ptr<kit::View> {
            Cards cards(frame);
            auto& dates = cards.add("A date", 216);
            auto date = dates.add<kit::DatePicker>();
            date->setRange({1900, 1, 1}, {2014, 6, 30});
            date->setDate({1988, 3, 14});
            auto& places = cards.add("Two columns", 180);
            auto wheel = places.add<kit::Picker>(QRectF(0, 0, 320, 180));
            static const QStringList cities[] = {{"北京", "上海", "成都", "杭州", "厦门"},
                                                 {"Morning", "Noon", "Evening", "Night"}};
            wheel->columns = [] { return 2; };
            wheel->rows = [](int column) { return int(cities[column].size()); };
            wheel->title = [](int column, int row) { return cities[column][row]; };
            wheel->select(0, 2);
            wheel->select(1, 1);
            return cards.view;
          },
          {}};
}

}  // namespace gallery
