#include <map>

#include "gallery/page.h"
#include "kit/table_view.h"

namespace gallery {
namespace {

const QStringList& names() {
  static const QStringList all = {"Ada",     "Ai 艾",   "Ben",     "Bo 波",   "Carla",  "Chen 陈", "Dao 道",
                                  "Dora",    "Emil",    "Fang 方", "Gao 高",  "Greta",  "Hua 华",  "Ines",
                                  "Jun 军",  "Kai",     "Lan 兰",  "Li 李",   "Mei 梅", "Noor",    "Omar",
                                  "Ping 平", "Qiu 秋",  "Rosa",    "Shan 山", "Sven",   "Tao 涛",  "Uma",
                                  "Vera",    "Wang 王", "Xia 夏",  "Yan 燕",  "Yuki",   "Zhao 赵", "Zoe"};
  return all;
}

}  // namespace

Page listPage() {
  return {"List",
          "Sections that stay on top, letters, reused rows",
          [](QRectF frame) -> std::shared_ptr<kit::View> {
            auto letters = std::make_shared<QStringList>();
            auto people = std::make_shared<std::map<QString, QStringList>>();
            for (const QString& name : names()) (*people)[name.left(1)] << name;
            for (const auto& [letter, some] : *people) *letters << letter;

            auto list = kit::make<kit::TableView>(frame);
            list->rowHeight = 60;
            list->separatorInset = 68;
            list->sections = [letters] { return int(letters->size()); };
            list->rows = [letters, people](int section) { return int(people->at(letters->at(section)).size()); };
            list->header_title = [letters](int section) { return letters->at(section); };
            list->index_titles = [letters] { return *letters; };
            list->cell = [letters, people, list = list.get()](kit::IndexPath path) {
              auto cell = list->dequeue("person");
              if (!cell) {
                cell = kit::make<kit::TableCell>("person");
                cell->image().setFrame({0, 0, 40, 40});
                cell->image().setCornerRadius(20);
                cell->image().setClipsToBounds(true);
                cell->setAccessory(kit::TableCell::Accessory::Arrow);
              }
              cell->text().setText(people->at(letters->at(path.section))[path.row]);
              cell->image().setImage(photograph(path.section + path.row, {40, 40}));
              return cell;
            };
            list->on_select = [list = list.get()](kit::IndexPath) { list->deselect(); };
            return list;
          },
          {{"scrolled", [](kit::View& page) {
              static_cast<kit::TableView&>(page).setOffset({0, 415});
            }}}};
}

Page editingPage() {
  return {
      "Editing a list",
      "Swipe a row, or tap Edit",
      [](QRectF frame) -> std::shared_ptr<kit::View> {
        auto albums = std::make_shared<QStringList>(QStringList{
            "Summer at the lake", "京都の秋", "Grandmother's garden", "夜市", "Black and white", "Birthday 🎂"});
        auto list = kit::make<kit::TableView>(frame, kit::TableView::Style::Grouped);
        auto* raw = list.get();
        list->rows = [albums](int) { return int(albums->size()) + 1; };
        list->cell = [albums, raw](kit::IndexPath path) {
          auto cell = raw->dequeue("album");
          if (!cell) cell = kit::make<kit::TableCell>("album");
          cell->text().setText(albums->value(path.row, "New album"));
          cell->detail().setText(path.row < albums->size() ? QString::number(12 + 7 * path.row) : QString());
          return cell;
        };
        list->edit_style = [albums](kit::IndexPath path) {
          return path.row < albums->size() ? kit::TableView::Edit::Delete : kit::TableView::Edit::Insert;
        };
        list->on_edit = [albums, raw](kit::IndexPath path, kit::TableView::Edit edit) {
          if (edit == kit::TableView::Edit::Delete) {
            albums->removeAt(path.row);
            raw->deleteRows({path});
          } else {
            albums->append("Album " + QString::number(albums->size() + 1));
            raw->insertRows({{0, int(albums->size()) - 1}});
          }
        };
        auto edit = kit::make<kit::Button>(QRectF(0, 0, 320, 44), [raw] { raw->setEditing(!raw->isEditing()); });
        edit->setTitle("Edit");
        edit->setTitleColor(kit::look::accent);
        list->setHeader(edit);
        return list;
      },
      {{"editing", [](kit::View& page) { static_cast<kit::TableView&>(page).setEditing(true, false); }}}};
}

}  // namespace gallery
