#pragma once

#include <optional>

#include "kit/button.h"
#include "kit/image_view.h"
#include "kit/scroll_view.h"
#include "kit/tasks.h"

namespace kit {

struct IndexPath {
  int section = 0;
  int row = 0;
  auto operator<=>(const IndexPath&) const = default;
};

/// One row of a table. Its own views go into `content()`, which makes room for accessory and edit buttons.
class TableCell : public View {
 public:
  enum class Accessory { None, Arrow, Check };

  explicit TableCell(QString reuseName = {});

  View& content() { return *content_; }
  Label& text();       // the stock title, made on first use
  Label& detail();     // grey, at the right
  ImageView& image();  // left of the title
  void setAccessory(Accessory);
  void setAccessoryView(std::shared_ptr<View>);
  void setHighlights(bool on) { highlights_ = on; }  // shades while touched and selected
  const QString& reuseName() const { return reuseName_; }

  bool touch(const Touch&) override;          // selects the row in its table
  bool keyInside(const QKeyEvent&) override;  // Delete opens it, as a swipe does; Escape closes it

 protected:
  void layoutSubviews() override;

 private:
  friend class TableView;
  void shade(bool on, bool animated = false);
  void edit(std::shared_ptr<Button> sign, std::shared_ptr<Button> remove, double open);
  void layoutStock();

  QString reuseName_;
  std::shared_ptr<View> shade_, content_, accessory_, separator_;
  std::shared_ptr<Label> text_, detail_;
  std::shared_ptr<ImageView> image_;
  std::shared_ptr<Button> sign_, remove_;  // while the row is edited: the round sign, the delete button
  double open_ = 0;                        // how far the delete button has been pulled in
  Delayed shading_;                        // a drag that begins on a row doesn't make it flash
  bool highlights_ = true;
};

/// A list of rows. It asks for all heights once a reload, and for a cell only when its row comes into sight.
/// A question that is left unset has the answer named beside it.
class TableView : public ScrollView {
 public:
  enum class Style { Plain, Grouped };  // Plain: section headers stay at the top while theirs scrolls
  enum class Edit { None, Delete, Insert };

  explicit TableView(QRectF frame = {}, Style = Style::Plain);
  ~TableView() override;

  std::function<int()> sections;            // 1
  std::function<int(int section)> rows;     // 0
  std::function<double(IndexPath)> height;  // rowHeight
  std::function<std::shared_ptr<TableCell>(IndexPath)> cell;
  std::function<QString(int section)> header_title;               // none
  std::function<std::shared_ptr<View>(int section)> header_view;  // none; its height counts
  std::function<std::shared_ptr<View>(int section)> footer_view;
  /// With it, headers are asked for only as their sections come into sight, and let go of after that.
  std::function<std::optional<double>(int section)> header_height;
  std::function<QStringList()> index_titles;       // no letters at the right edge; one a section
  bool index_search = false;                       // above them a magnifier, which leads to the very top
  std::function<Edit(IndexPath)> edit_style;       // None: the row can't be swiped
  std::function<QString(IndexPath)> delete_title;  // "Delete" in the user's language

  std::function<bool(IndexPath)> may_select;  // yes
  std::function<void(IndexPath)> on_select;
  std::function<void(IndexPath, Edit)> on_edit;                     // the user has decided; the data is yours
  std::function<void(IndexPath)> on_begin_editing, on_end_editing;  // a row was swiped open, closed
  std::function<void(IndexPath, TableCell&)> on_show;

  double rowHeight = 44;
  QColor separator = look::hairline;  // invalid: none
  double separatorInset = 15;

  void reload();                                                  // keeps the offset where it still fits
  void reloadRow(IndexPath);                                      // its height too
  void insertRows(std::vector<IndexPath>, bool animated = true);  // after the data changed; paths as they are now
  void deleteRows(std::vector<IndexPath>, bool animated = true);  // after the data changed; paths as they were
  std::shared_ptr<TableCell> dequeue(const QString& reuseName);   // empty: make one

  void setHeader(std::shared_ptr<View>);  // scrolls with the rows; set again when its height changes
  void setFooter(std::shared_ptr<View>);
  View* header() const;
  View* footer() const;

  void setEditing(bool, bool animated = true);
  bool isEditing() const;
  std::optional<IndexPath> selected() const;
  void deselect(bool animated = true);
  std::vector<IndexPath> visibleRows() const;
  std::shared_ptr<TableCell> cellAt(IndexPath) const;  // only while in sight
  std::optional<IndexPath> rowAt(QPointF content) const;
  std::optional<IndexPath> pathOf(const TableCell&) const;
  QRectF rowRect(IndexPath) const;

  View* hitTest(QPointF) override;
  bool touch(const Touch&) override;

 protected:
  /// After the data changed: where each row in sight is now, or that it has gone. Those that stay keep their
  /// cells.
  void moveRows(const std::function<std::optional<IndexPath>(IndexPath)>& now, bool animated);
  void didScroll() override;
  void layoutSubviews() override;

 private:
  friend class TableCell;
  struct Rows;
  void measure();
  void tile();
  void placeSections();
  void show(int row);
  void recycle(const std::shared_ptr<TableCell>&);
  void select(const TableCell&);
  void prepareEditing(TableCell&, IndexPath);
  bool openByKey(TableCell&, int key);
  void swipe(class PanGesture&);
  void open(std::optional<IndexPath>, std::optional<double> pulled = {});  // unset: wholly
  void decide(const TableCell&, Edit);
  std::unique_ptr<Rows> rows_;
};

}  // namespace kit
