#include <QKeyEvent>
#include <QLocale>
#include <algorithm>
#include <cmath>

#include "kit/animation.h"
#include "kit/controls.h"
#include "kit/device.h"
#include "kit/table_view.h"

namespace kit {

/// One column: a list that always rests with a row in the middle.
class PickerWheel : public TableView {
 public:
  PickerWheel(Picker& picker, int column) {
    setBackground(QColor());
    setIndicators(false);
    scrollsToTop = false;
    rowHeight = Picker::rowHeight;
    separator = QColor();
    rows = [&picker, column](int) { return picker.rows ? picker.rows(column) : 0; };
    cell = [this, &picker, column](IndexPath path) { return makeRow(picker, column, path.row); };
    on_select = [this](IndexPath path) {
      deselect(false);
      setOffset(offsetOf(path.row), true);
    };
    rest_ = [this, &picker, column] {
      const int row = nearest();
      if (row >= 0 && row != std::exchange(selected_, row) && picker.on_select) picker.on_select(column, row);
    };
    on_rest = on_animation_end = rest_;
    on_drag_end = [this](bool goesOn) {
      if (!goesOn) rest_();
    };
  }

  bool key(const QKeyEvent&) override { return false; }  // the picker turns one of them
  void turn(int rowsOn) {
    setOffset(offsetOf(std::clamp(selected_ + rowsOn, 0, std::max(0, rows(0) - 1))));
    rest_();
  }

  int selected() const { return selected_; }
  void select(int row, bool animated) {
    selected_ = std::clamp(row, 0, std::max(0, rows(0) - 1));
    setOffset(offsetOf(selected_), animated);
  }
  void reloadRows() {
    reload();
    select(selected_, false);
  }

 protected:
  QPointF restFor(QPointF, QPointF to) const override {
    const double top = range().top();
    return {to.x(), top + std::round((to.y() - top) / rowHeight) * rowHeight};
  }

  void didScroll() override {
    TableView::didScroll();
    const double middle = offset().y() + View::height() / 2;
    for (const IndexPath& path : visibleRows())
      if (const auto row = cellAt(path)) {
        const double away = std::abs(row->center().y() - middle) / View::height() * 2;
        withoutAnimation([&] { row->content().setAlpha(std::max(0.15, 1 - away * 1.1)); });
      }
  }

  void layoutSubviews() override {
    const double around = (View::height() - rowHeight) / 2;
    const bool fresh = insets().top() != around;
    setInsets({0, around, 0, around});
    TableView::layoutSubviews();
    if (fresh) select(selected_, false);
  }

 private:
  QPointF offsetOf(int row) const { return {0, range().top() + row * rowHeight}; }
  int nearest() const { return int(std::lround((offset().y() - range().top()) / rowHeight)); }

  std::shared_ptr<TableCell> makeRow(Picker& picker, int column, int row) {
    auto made = dequeue("row");
    if (!made) {
      made = make<TableCell>("row");
      made->setBackground(QColor());
      made->setHighlights(false);
    }
    made->content().removeAllSubviews();
    const QRectF whole(0, 0, width(), rowHeight);
    if (picker.row_view) {
      const auto view = picker.row_view(column, row);
      made->content().addSubview(view);
      view->setCenter(whole.center());
    } else {
      auto label =
          made->content().add<Label>(whole, picker.title ? picker.title(column, row) : QString(), font(19));
      label->setAlignment(Qt::AlignCenter);
    }
    return made;
  }

  std::function<void()> rest_;
  int selected_ = 0;
};

Picker::Picker(QRectF frame) : View(frame) {}

void Picker::reload(int column) {
  const int count = columns ? columns() : 1;
  while (int(wheels_.size()) > count) {
    wheels_.back()->removeFromSuperview();
    wheels_.pop_back();
  }
  while (int(wheels_.size()) < count) wheels_.push_back(add<PickerWheel>(*this, int(wheels_.size())));
  layoutSubviews();
  for (int at = 0; at < count; ++at)
    if (column < 0 || column == at) wheels_[size_t(at)]->reloadRows();
}

void Picker::select(int column, int row, bool animated) {
  if (wheels_.empty()) reload();
  if (column >= 0 && column < int(wheels_.size())) wheels_[size_t(column)]->select(row, animated);
}

int Picker::selected(int column) const {
  return column >= 0 && column < int(wheels_.size()) ? wheels_[size_t(column)]->selected() : 0;
}

void Picker::layoutSubviews() {
  if (wheels_.empty()) return reload();
  double left = 0;
  for (size_t at = 0; at < wheels_.size(); ++at) {
    const double wide = column_width ? column_width(int(at)) : width() / double(wheels_.size());
    wheels_[at]->setFrame({left, 0, wide, height()});
    wheels_[at]->layoutIfNeeded();
    left += wide;
  }
}

bool Picker::key(const QKeyEvent& event) {
  const auto is = [&](int one, int other) { return event.key() == one ? -1 : event.key() == other ? 1 : 0; };
  const int aside = is(Qt::Key_Left, Qt::Key_Right), rows = is(Qt::Key_Up, Qt::Key_Down);
  if ((!aside && !rows) || wheels_.empty() || !isInReach()) return false;
  turned_ = std::clamp(turned_ + aside, 0, int(wheels_.size()) - 1);
  if (rows) wheels_[size_t(turned_)]->turn(rows);
  for (const auto& wheel : wheels_)
    wheel->setBorder(wheel == wheels_[size_t(turned_)] && wheels_.size() > 1 ? 2 : 0, look::accent);
  return true;
}

void Picker::draw(QPainter& painter) {
  for (const double side : {-0.5, 0.5})
    painter.fillRect(QRectF(0, std::round(height() / 2 + side * rowHeight), width(), 0.5), look::hairline);
}

DatePicker::DatePicker(QRectF frame) : View(frame), picker_(add<Picker>(bounds())) {
  picker_->columns = [] { return 3; };
  picker_->rows = [this](int column) {
    switch (unit(column)) {
      case Unit::Year:
        return last_.year() - first_.year() + 1;
      case Unit::Month:
        return 12;
      case Unit::Day:
        break;
    }
    return date_.daysInMonth();
  };
  picker_->title = [this](int column, int row) -> QString {
    const bool chinese = device().language.startsWith("zh");
    switch (unit(column)) {
      case Unit::Year:
        return QString::number(first_.year() + row) + (chinese ? "年" : "");
      case Unit::Month:
        return chinese ? QString::number(row + 1) + "月" : QLocale::c().monthName(row + 1);
      case Unit::Day:
        break;
    }
    return QString::number(row + 1) + (chinese ? "日" : "");
  };
  picker_->column_width = [this](int column) {
    constexpr double shares[] = {0.32, 0.46, 0.22};  // the month's name takes most, a day least
    return device().language.startsWith("zh") ? width() / 3 : width() * shares[int(unit(column))];
  };
  picker_->on_select = [this](int column, int row) { picked(column, row); };
  show(false);
}

DatePicker::Unit DatePicker::unit(int column) const {
  if (device().language.startsWith("zh")) return Unit(column);
  return column == 0 ? Unit::Month : column == 1 ? Unit::Day : Unit::Year;
}

void DatePicker::setRange(QDate first, QDate last) {
  first_ = first;
  last_ = std::max(first, last);
  setDate(date_);
}

void DatePicker::setDate(QDate date, bool animated) {
  date_ = std::clamp(date, first_, last_);
  picker_->reload();
  show(animated);
}

void DatePicker::show(bool animated) {
  const int rows[] = {date_.year() - first_.year(), date_.month() - 1, date_.day() - 1};
  for (int column = 0; column < 3; ++column) {
    const int row = rows[int(unit(column))];
    if (picker_->selected(column) != row) picker_->select(column, row, animated);
  }
}

void DatePicker::picked(int column, int row) {
  int year = date_.year(), month = date_.month(), day = date_.day();
  switch (unit(column)) {
    case Unit::Year:
      year = first_.year() + row;
      break;
    case Unit::Month:
      month = row + 1;
      break;
    case Unit::Day:
      day = row + 1;
      break;
  }
  const QDate before = date_;
  const int days = QDate(year, month, 1).daysInMonth();
  date_ = std::clamp(QDate(year, month, std::min(day, days)), first_, last_);
  if (date_.daysInMonth() != before.daysInMonth())
    for (int at = 0; at < 3; ++at)
      if (unit(at) == Unit::Day) picker_->reload(at);
  show(true);
  if (date_ != before && on_change) on_change(date_);
}

void DatePicker::layoutSubviews() { picker_->setFrame(bounds()); }

}  // namespace kit
