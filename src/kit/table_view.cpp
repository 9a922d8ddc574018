#include "kit/table_view.h"

#include <algorithm>

#include "kit/animation.h"
#include "kit/gesture.h"
#include "kit/table_rows.h"

namespace kit {
namespace {

constexpr double plainTitle = 24, groupedTitle = 36, groupedGap = 16;

std::shared_ptr<View> makeTitle(const QString& text, double width, bool plain) {
  auto head = make<View>(QRectF(0, 0, width, plain ? plainTitle : groupedTitle));
  head->setBackground(look::page);
  head->add<Label>(QRectF(15, plain ? 0 : 10, width - 30, 24), text, font(12, plain), look::secondText);
  return head;
}

}  // namespace

TableView::TableView(QRectF frame, Style style) : ScrollView(frame), rows_(std::make_unique<Rows>()) {
  setBounces(true);
  rows_->style = style;
  rows_->attic->setHidden(true);
  addSubview(rows_->attic);
  setBackground(style == Style::Plain ? look::card : look::page);
  auto pan = std::make_shared<PanGesture>([this](PanGesture& pan) { swipe(pan); }, PanGesture::Axis::Horizontal);
  pan->should_begin = [this, pan = pan.get()] {
    const auto row = rowAt(pan->location() + offset());
    return row && !rows_->editing && pan->translation().x() < 0 && edit_style && edit_style(*row) == Edit::Delete;
  };
  addGesture(pan);
}

TableView::~TableView() = default;

// Laying out

void TableView::reload() {
  rows_->loaded = true;
  rows_->selected = rows_->open = std::nullopt;
  withoutAnimation([this] {
    for (const auto& [row, cell] : std::exchange(rows_->shown, {})) recycle(cell);
    measure();
    tile();
  });
}

void TableView::measure() {
  Rows& own = *rows_;
  for (const Rows::Ends& each : std::exchange(own.ends, {}))
    for (const auto& view : {each.header, each.footer})
      if (view) view->removeFromSuperview();
  own.firstSection = own.endSection = 0;
  own.width = width();
  own.layout = {};
  const bool plain = own.style == Style::Plain;
  double y = own.header ? own.header->frame().height() : 0;
  const int count = sections ? sections() : 1;
  for (int at = 0; at < count; ++at) {
    Rows::Ends ends;
    ends.height = header_height ? header_height(at) : std::nullopt;
    if (header_view && !ends.height) ends.header = header_view(at);
    if (const QString title = header_title && !ends.header ? header_title(at) : QString(); !title.isEmpty())
      ends.header = makeTitle(title, width(), plain);
    if (footer_view) ends.footer = footer_view(at);
    RowLayout::Section section{int(own.layout.rows.size()), rows ? rows(at) : 0, y, 0, 0, 0};
    section.header = ends.height   ? *ends.height
                     : ends.header ? ends.header->frame().height()
                     : plain       ? 0
                                   : groupedGap;
    section.footer = ends.footer ? ends.footer->frame().height() : 0;
    y += section.header;
    for (int row = 0; row < section.rows; ++row) {
      const double high = height ? height({at, row}) : rowHeight;
      own.layout.rows.push_back({y, high});
      y += high;
    }
    section.end = y += section.footer;
    own.layout.sections.push_back(section);
    own.ends.push_back(std::move(ends));
  }
  own.layout.end = y;
  if (own.header) own.header->setFrame({0, 0, width(), own.header->frame().height()});
  if (own.footer) own.footer->setFrame({0, y, width(), own.footer->frame().height()});
  setContentSize({width(), y + (own.footer ? own.footer->frame().height() : 0)});

  if (own.letters) own.letters->removeFromSuperview();
  const QStringList letters = index_titles ? index_titles() : QStringList();
  own.letters = letters.isEmpty() ? nullptr : add<IndexBar>(letters, index_search);
  if (own.letters)
    own.letters->on_pick = [this](int letter) {
      if (letter < 0) return setOffset(range().topLeft());
      if (letter < int(rows_->layout.sections.size()))
        setOffset({0, std::min(rows_->layout.sections[size_t(letter)].top - insets().top(), range().bottom())});
    };
}

void TableView::tile() {
  Rows& own = *rows_;
  if (!own.loaded || own.moving) return;
  const double top = offset().y(), bottom = top + View::height();
  const int first = own.layout.firstBelow(top), count = int(own.layout.rows.size());
  while (!own.shown.empty() && own.shown.begin()->first < first)
    recycle(own.shown.extract(own.shown.begin()).mapped());
  while (!own.shown.empty() && own.layout.rows[size_t(own.shown.rbegin()->first)].top >= bottom)
    recycle(own.shown.extract(std::prev(own.shown.end())).mapped());
  for (int row = first; row < count && own.layout.rows[size_t(row)].top < bottom; ++row)
    if (!own.shown.contains(row)) show(row);
  placeSections();
  if (own.letters)
    own.letters->setFrame({width() - IndexBar::wide, top + insets().top(), IndexBar::wide,
                           View::height() - insets().top() - insets().bottom()});
}

void TableView::placeSections() {
  Rows& own = *rows_;
  const double top = offset().y() + insets().top(), bottom = offset().y() + View::height();
  const int first = own.layout.sectionAt(offset().y());
  int end = first;
  while (end < int(own.ends.size()) && own.layout.sections[size_t(end)].top < bottom) ++end;
  for (int at = own.firstSection; at < own.endSection; ++at)
    for (const auto& view : {own.ends[size_t(at)].header, own.ends[size_t(at)].footer})
      if (view && (at < first || at >= end)) view->setHidden(true);
  for (int at = own.firstSection; at < own.endSection; ++at) {
    Rows::Ends& ends = own.ends[size_t(at)];
    if (ends.height && ends.header && (at < first || at >= end))
      std::exchange(ends.header, nullptr)->removeFromSuperview();
  }
  for (int at = first; at < end; ++at) {
    if (Rows::Ends& ends = own.ends[size_t(at)]; ends.height && !ends.header && header_view)
      ends.header = header_view(at);
    const RowLayout::Section& section = own.layout.sections[size_t(at)];
    const auto place = [this](const std::shared_ptr<View>& view, double y) {
      if (!view) return;
      if (!view->superview()) insertSubviewBelow(view, rows_->letters.get());
      view->setHidden(false);
      view->setFrame({0, y, width(), view->frame().height()});
    };
    const double last = section.end - section.footer - section.header;
    const bool sticks = own.style == Style::Plain;
    place(own.ends[size_t(at)].header,
          sticks ? std::clamp(top, section.top, std::max(last, section.top)) : section.top);
    place(own.ends[size_t(at)].footer, section.end - section.footer);
  }
  own.firstSection = first;
  own.endSection = end;
}

void TableView::show(int row) {
  const IndexPath path = rows_->layout.path(row);
  std::shared_ptr<TableCell> made = cell ? cell(path) : nullptr;
  if (!made) made = make<TableCell>();
  made->setFrame(rowRect(path));
  made->setAlpha(1);
  insertSubview(made, 1);
  if (!made->separator_) made->separator_ = made->add<View>();
  made->separator_->setBackground(separator);
  made->separator_->setFrame({separatorInset, made->height() - 0.5, width() - separatorInset, 0.5});
  made->shade(rows_->selected == path);
  rows_->shown[row] = made;
  prepareEditing(*made, path);
  if (on_show) on_show(path, *made);
}

void TableView::recycle(const std::shared_ptr<TableCell>& cell) {
  cell->shading_.cancel();
  rows_->attic->addSubview(cell);
  rows_->spare[cell->reuseName()].push_back(cell);
}

std::shared_ptr<TableCell> TableView::dequeue(const QString& reuseName) {
  auto& spare = rows_->spare[reuseName];
  if (spare.empty()) return nullptr;
  auto cell = std::move(spare.back());
  spare.pop_back();
  return cell;
}

void TableView::didScroll() {
  if (rows_) withoutAnimation([this] { tile(); });
  ScrollView::didScroll();
}

void TableView::layoutSubviews() {
  ScrollView::layoutSubviews();
  if (!rows_->loaded || rows_->width != width()) return reload();
  withoutAnimation([this] { tile(); });
}

// Changing rows

void TableView::reloadRow(IndexPath path) {
  moveRows([path](IndexPath each) { return each == path ? std::nullopt : std::optional(each); }, false);
}

void TableView::insertRows(std::vector<IndexPath> paths, bool animated) {
  std::sort(paths.begin(), paths.end());
  moveRows(
      [&paths](IndexPath each) {
        for (const IndexPath& inserted : paths)
          if (inserted.section == each.section && inserted.row <= each.row) ++each.row;
        return std::optional(each);
      },
      animated);
}

void TableView::deleteRows(std::vector<IndexPath> paths, bool animated) {
  moveRows(
      [&paths](IndexPath each) {
        int before = 0;
        for (const IndexPath& gone : paths) {
          if (gone == each) return std::optional<IndexPath>();
          before += gone.section == each.section && gone.row < each.row;
        }
        return std::optional(IndexPath{each.section, each.row - before});
      },
      animated);
}

void TableView::moveRows(const std::function<std::optional<IndexPath>(IndexPath)>& now, bool animated) {
  Rows& own = *rows_;
  if (!own.loaded) return;
  const RowLayout before = own.layout;
  const auto old = std::exchange(own.shown, {});
  std::vector<std::shared_ptr<TableCell>> gone;
  own.moving = true;
  withoutAnimation([this] { measure(); });
  own.moving = false;
  for (const auto& [row, cell] : old) {
    const auto path = now(before.path(row));
    const int at = path ? own.layout.row(*path) : -1;
    at < 0 ? gone.push_back(cell) : void(own.shown[at] = cell);
  }
  for (auto* kept : {&own.selected, &own.open})
    if (*kept) *kept = now(**kept);
  const double shift = before.end - own.layout.end;
  std::vector<std::shared_ptr<TableCell>> fresh;
  withoutAnimation([&] {
    const auto kept = own.shown;
    tile();
    for (const auto& [row, cell] : own.shown) {
      if (kept.contains(row) || !animated) continue;
      // What a removal uncovers comes up from below; what is new fades in.
      shift > 0 ? cell->setFrame(cell->frame().translated(0, shift)) : cell->setAlpha(0);
    }
  });
  animate(
      animated ? 0.3 : 0,
      [&] {
        for (const auto& cell : gone) cell->setAlpha(0);
        for (const auto& [row, cell] : own.shown) {
          cell->setAlpha(1);
          cell->setFrame(rowRect(own.layout.path(row)));
        }
      },
      [this, self = weak_from_this(), gone](bool) {
        if (self.expired()) return;
        for (const auto& cell : gone) {
          cell->edit(nullptr, nullptr, 0);
          recycle(cell);
        }
      });
}

void TableView::setHeader(std::shared_ptr<View> view) {
  if (rows_->header && rows_->header != view) rows_->header->removeFromSuperview();
  rows_->header = std::move(view);
  if (rows_->header && rows_->header->superview() != this) insertSubview(rows_->header, 1);
  if (rows_->loaded) moveRows([](IndexPath each) { return std::optional(each); }, false);
}

void TableView::setFooter(std::shared_ptr<View> view) {
  if (rows_->footer && rows_->footer != view) rows_->footer->removeFromSuperview();
  rows_->footer = std::move(view);
  if (rows_->footer && rows_->footer->superview() != this) insertSubview(rows_->footer, 1);
  if (rows_->loaded) moveRows([](IndexPath each) { return std::optional(each); }, false);
}

View* TableView::header() const { return rows_->header.get(); }
View* TableView::footer() const { return rows_->footer.get(); }

// Finding rows

std::vector<IndexPath> TableView::visibleRows() const {
  std::vector<IndexPath> paths;
  for (const auto& [row, cell] : rows_->shown) paths.push_back(rows_->layout.path(row));
  return paths;
}

std::shared_ptr<TableCell> TableView::cellAt(IndexPath path) const {
  const auto found = rows_->shown.find(rows_->layout.row(path));
  return found == rows_->shown.end() ? nullptr : found->second;
}

std::optional<IndexPath> TableView::rowAt(QPointF content) const {
  const int row = rows_->layout.firstBelow(content.y());
  if (row >= int(rows_->layout.rows.size()) || rows_->layout.rows[size_t(row)].top > content.y())
    return std::nullopt;
  return rows_->layout.path(row);
}

std::optional<IndexPath> TableView::pathOf(const TableCell& cell) const {
  for (const auto& [row, each] : rows_->shown)
    if (each.get() == &cell) return rows_->layout.path(row);
  return std::nullopt;
}

QRectF TableView::rowRect(IndexPath path) const {
  const int row = rows_->layout.row(path);
  if (row < 0) return {};
  const RowLayout::Row& found = rows_->layout.rows[size_t(row)];
  return {0, found.top, width() - (rows_->letters ? IndexBar::wide - 8 : 0), found.height};
}

// Choosing

std::optional<IndexPath> TableView::selected() const { return rows_->selected; }

void TableView::select(const TableCell& cell) {
  const auto path = pathOf(cell);
  const auto shown = path ? cellAt(*path) : nullptr;
  if (!shown) return;
  if (rows_->editing || (may_select && !may_select(*path))) return shown->shade(false);
  if (rows_->selected != path) deselect(false);
  rows_->selected = path;
  shown->shade(true);
  if (on_select) on_select(*path);
}

void TableView::deselect(bool animated) {
  const auto path = std::exchange(rows_->selected, std::nullopt);
  if (const auto cell = path ? cellAt(*path) : nullptr) cell->shade(false, animated);
}

}  // namespace kit
