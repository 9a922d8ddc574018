#pragma once

#include <QDate>
#include <QStringList>

#include "kit/button.h"
#include "kit/tasks.h"

namespace kit {

/// A turning ring: something is on its way.
class Spinner : public View {
 public:
  explicit Spinner(QPointF center = {}, double size = 20, QColor = look::secondText);
  void start();
  void stop();  // hides it too
  bool isSpinning() const { return spinning_; }

 protected:
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }

 private:
  QColor color_;
  bool spinning_ = false;
};

class Switch : public Control {
 public:
  explicit Switch(QPointF at = {});  // always 51 × 31
  void setOn(bool, bool animated = false);
  bool isOn() const { return on_; }
  bool touch(const Touch&) override;
  bool followsDrags() const override { return true; }

 private:
  std::shared_ptr<View> track_, knob_;
  bool on_ = false;
};

/// A knob on a line. The wheel moves it too, and so do page up and down and the arrow keys.
class Slider : public Control {
 public:
  Slider(QRectF frame, double least, double most);
  void setValue(double);
  double value() const { return value_; }
  std::function<void()> on_rest;  // after a row of changes
  bool takesArrows = true;
  bool touch(const Touch&) override;
  bool followsDrags() const override { return true; }
  bool key(const QKeyEvent&) override;

 protected:
  void layoutSubviews() override;
  void wheelEvent(QWheelEvent*) override;

 private:
  void choose(double value);
  void step(double by);  // shares of the whole
  double least_, most_, value_;
  std::shared_ptr<View> track_, done_, knob_;
  Delayed resting_;
};

class ProgressBar : public View {
 public:
  explicit ProgressBar(QRectF frame = {}, QColor = look::accent);
  void setProgress(double, bool animated = false);  // 0 to 1
  double progress() const { return progress_; }

 protected:
  void layoutSubviews() override;

 private:
  std::shared_ptr<View> track_, done_;
  double progress_ = 0;
};

/// A dot for each page, and one of them on.
class PageControl : public View {
 public:
  explicit PageControl(QRectF frame = {});
  void setPages(int count);
  void setPage(int);
  int page() const { return page_; }
  void setColors(QColor off, QColor on);

 protected:
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }

 private:
  int pages_ = 0, page_ = 0;
  QColor off_ = look::hint, on_ = look::accent;
};

class SegmentedControl : public Control {
 public:
  SegmentedControl(QRectF frame, QStringList titles);
  void select(int);  // -1: none
  int selected() const { return selected_; }
  bool touch(const Touch&) override;
  bool keyInside(const QKeyEvent&) override;  // left and right
  bool followsDrags() const override { return true; }

 protected:
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }

 private:
  void choose(int);
  QStringList titles_;
  int selected_ = 0, pressed_ = -1;
};

/// Wheels side by side. Rows are texts, or views of your own. Arrow keys go from wheel to wheel and turn them.
class Picker : public View {
 public:
  static constexpr double rowHeight = 36;

  explicit Picker(QRectF frame = {0, 0, 320, 216});
  std::function<int()> columns;  // 1
  std::function<int(int column)> rows;
  std::function<QString(int column, int row)> title;
  std::function<std::shared_ptr<View>(int column, int row)> row_view;  // instead of a title
  std::function<double(int column)> column_width;                      // even shares
  std::function<void(int column, int row)> on_select;                  // by the user, when the wheel rests
  void reload(int column = -1);                                        // -1: all
  void select(int column, int row, bool animated = false);
  int selected(int column) const;
  bool key(const QKeyEvent&) override;

 protected:
  void layoutSubviews() override;
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }

 private:
  std::vector<std::shared_ptr<class PickerWheel>> wheels_;
  int turned_ = 0;  // by keys
};

/// Three wheels in the order of the user's language.
class DatePicker : public View {
 public:
  explicit DatePicker(QRectF frame = {0, 0, 320, 216});
  void setRange(QDate first, QDate last);
  void setDate(QDate, bool animated = false);  // the nearest inside the range
  QDate date() const { return date_; }
  std::function<void(QDate)> on_change;  // by the user

 protected:
  void layoutSubviews() override;

 private:
  enum class Unit { Year, Month, Day };
  Unit unit(int column) const;
  void show(bool animated);
  void picked(int column, int row);

  std::shared_ptr<Picker> picker_;
  QDate date_ = QDate::currentDate(), first_{1900, 1, 1}, last_{2100, 12, 31};
};

}  // namespace kit
