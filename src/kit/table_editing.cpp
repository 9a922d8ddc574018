#include <QKeyEvent>
#include <algorithm>

#include "kit/animation.h"
#include "kit/gesture.h"
#include "kit/glyph.h"
#include "kit/key_focus.h"
#include "kit/table_rows.h"
#include "kit/text_table.h"
#include "kit/window.h"

namespace kit {

void TableView::setEditing(bool on, bool animated) {
  if (on == rows_->editing) return;
  open(std::nullopt);
  rows_->editing = on;
  animate(animated ? 0.3 : 0, [this] {
    for (const auto& [row, cell] : rows_->shown) prepareEditing(*cell, rows_->layout.path(row));
  });
}

bool TableView::isEditing() const { return rows_->editing; }

void TableView::prepareEditing(TableCell& cell, IndexPath path) {
  const bool isOpen = rows_->open == path;
  const Edit style = edit_style && (rows_->editing || isOpen) ? edit_style(path) : Edit::None;
  if (style == Edit::None && !cell.sign_ && !cell.remove_) return;
  const auto button = [&cell](std::shared_ptr<Button> old, bool wanted, std::function<void()> tapped) {
    if (!wanted) return std::shared_ptr<Button>();
    if (!old) old = make<Button>();
    old->on_tap = std::move(tapped);
    return old;
  };
  auto sign = button(cell.sign_, rows_->editing && style != Edit::None,
                     [this, &cell, style] { style == Edit::Insert ? decide(cell, style) : open(pathOf(cell)); });
  if (sign)
    sign->setImage(glyph(style == Edit::Insert ? Glyph::Plus : Glyph::Minus, 22,
                         style == Edit::Insert ? look::accent : look::alarm));
  auto remove = button(cell.remove_, isOpen, [this, &cell] { decide(cell, Edit::Delete); });
  if (remove && !cell.remove_) {
    remove->setBackground(look::alarm);
    remove->setTitle(delete_title ? delete_title(path) : localized("TKN_DELETE"));
    remove->setTitleColor(Qt::white);
    remove->setFrame({width(), 0, std::max(74.0, remove->sizeThatFits(size()).width() + 30), cell.height()});
  }
  cell.edit(sign, remove, isOpen ? rows_->pulled : 0);
}

void TableView::swipe(PanGesture& pan) {
  using State = Gesture::State;
  if (pan.state() == State::Began) open(rowAt(pan.location() + offset()), 0);
  const auto cell = rows_->open ? cellAt(*rows_->open) : nullptr;
  if (!cell) return;
  const double full = cell->remove_->width(), by = std::max(0.0, -pan.translation().x());
  if (pan.state() == State::Began || pan.state() == State::Changed) {
    rows_->pulled = by < full ? by : full + (by - full) / 3;
    return prepareEditing(*cell, *rows_->open);
  }
  const bool opens =
      pan.state() == State::Ended && pan.velocity().x() < 300 && (by > full / 2 || pan.velocity().x() < -300);
  open(opens ? rows_->open : std::nullopt);
}

void TableView::open(std::optional<IndexPath> path, std::optional<double> pulled) {
  const auto before = rows_->open;
  if (before && before != path) {
    rows_->open = std::nullopt;
    if (const auto cell = cellAt(*before))
      animate(
          0.25, [&] { cell->edit(cell->sign_, cell->remove_, 0); },
          [this, self = weak_from_this(), cell](bool) {
            if (!self.expired() && (!rows_->open || cellAt(*rows_->open) != cell))
              cell->edit(cell->sign_, nullptr, 0);
          });
    if (on_end_editing) on_end_editing(*before);
  }
  const auto cell = path ? cellAt(*path) : nullptr;
  if (!cell) return;
  rows_->open = path;
  if (before != path) {
    rows_->pulled = 0;
    withoutAnimation([&] { prepareEditing(*cell, *path); });
    if (on_begin_editing) on_begin_editing(*path);
  }
  rows_->pulled = pulled.value_or(cell->remove_->width());
  animate(0.25, [&] { prepareEditing(*cell, *path); });
}

bool TableCell::keyInside(const QKeyEvent& event) {
  auto* table = dynamic_cast<TableView*>(superview());
  return table && table->openByKey(*this, event.key());
}

bool TableView::openByKey(TableCell& cell, int key) {
  const auto path = pathOf(cell);
  const bool opens = key == Qt::Key_Delete && edit_style && path && edit_style(*path) == Edit::Delete;
  const bool closes = key == Qt::Key_Escape && path && rows_->open == path;
  if (!opens && !closes) return false;
  open(opens ? path : std::nullopt);
  phoneWindow()->keys().enter(opens ? *cell.remove_ : static_cast<View&>(cell));
  return true;
}

void TableView::decide(const TableCell& cell, Edit style) {
  const auto path = pathOf(cell);
  const bool wasOpen = rows_->open == path;
  if (!path) return;
  if (on_edit) on_edit(*path, style);
  if (rows_->open)
    open(std::nullopt);
  else if (wasOpen && on_end_editing)
    on_end_editing(*path);
}

View* TableView::hitTest(QPointF point) {
  View* hit = ScrollView::hitTest(point);
  if (!hit || !rows_->open) return hit;
  // While a delete button is out, it alone can be tapped; anything else puts it away.
  const auto cell = cellAt(*rows_->open);
  return cell && cell->remove_ && hit->isInside(cell->remove_.get()) ? hit : this;
}

bool TableView::touch(const Touch& touch) {
  if (!rows_->open) return false;
  if (touch.phase == Touch::Phase::Began) open(std::nullopt);
  return true;
}

}  // namespace kit
