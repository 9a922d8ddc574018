#pragma once

#include "kit/button.h"
#include "kit/image_view.h"
#include "kit/scroll_view.h"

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
  Label& text();                                    // the stock title, made on first use
  Label& detail();                                  // grey, at the right
  ImageView& image();                               // left of the title
  void setAccessory(Accessory);
  void setAccessoryView(std::shared_ptr<View>);
  void setHighlights(bool);                         // shades while touched; on by default
  const QString& reuseName() const { return reuseName_; }
  virtual void prepareForReuse() {}

 protected:
  void layoutSubviews() override;

 private:
  friend class TableView;
  QString reuseName_;
  std::shared_ptr<View> content_, accessory_, shade_;
  std::shared_ptr<Label> text_, detail_;
  std::shared_ptr<ImageView> image_;
  bool highlights_ = true;
};

/// A list of rows. It asks for all heights once a reload, and for a cell only when its row comes into sight.
/// A question that is left unset has the answer named beside it.
class TableView : public ScrollView {
 public:
  enum class Style { Plain, Grouped };              // Plain: section headers stay at the top while theirs scrolls
  enum class Edit { None, Delete, Insert };

  explicit TableView(QRectF frame = {}, Style = Style::Plain);
  ~TableView() override;

  std::function<int()> sections;                                    // 1
  std::function<int(int section)> rows;                             // 0
  std::function<double(IndexPath)> height;                          // rowHeight
  std::function<std::shared_ptr<TableCell>(IndexPath)> cell;
  std::function<QString(int section)> header_title;                 // none
  std::function<std::shared_ptr<View>(int section)> header_view;    // none; its height counts
  std::function<std::shared_ptr<View>(int section)> footer_view;
  std::function<QStringList()> index_titles;                        // no letters at the right edge
  std::function<Edit(IndexPath)> edit_style;                        // None: the row can't be swiped
  std::function<QString(IndexPath)> delete_title;                   // "Delete" in the user's language

  std::function<bool(IndexPath)> may_select;                        // yes
  std::function<void(IndexPath)> on_select;
  std::function<void(IndexPath, Edit)> on_edit;
  std::function<void(IndexPath)> on_begin_editing, on_end_editing;  // a row was swiped open, closed
  std::function<void(IndexPath, TableCell&)> on_show;

  double rowHeight = 44;
  QColor separator = look::hairline;                                // invalid: none

  void reload();                                    // keeps the offset where it still fits
  void reloadRow(IndexPath);
  void insertRows(std::vector<IndexPath>, bool animated = true);    // after the data changed
  void deleteRows(std::vector<IndexPath>, bool animated = true);
  std::shared_ptr<TableCell> dequeue(const QString& reuseName);     // empty: make one

  void setHeader(std::shared_ptr<View>);            // scrolls with the rows; set again when its height changes
  void setFooter(std::shared_ptr<View>);
  View* header() const;
  View* footer() const;

  void setEditing(bool, bool animated = true);
  bool isEditing() const;
  void deselect(bool animated = true);
  std::vector<IndexPath> visibleRows() const;
  std::shared_ptr<TableCell> cellAt(IndexPath) const;               // only while in sight
  std::optional<IndexPath> rowAt(QPointF content) const;
  std::optional<IndexPath> pathOf(const TableCell&) const;
  QRectF rowRect(IndexPath) const;
  void scrollToRow(IndexPath, bool animated = true);

 protected:
  void didScroll() override;
  void layoutSubviews() override;

 private:
  struct Rows;
  std::unique_ptr<Rows> rows_;
};

}  // namespace kit
