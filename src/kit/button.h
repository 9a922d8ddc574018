#pragma once

#include "kit/label.h"

namespace kit {

/// A view that is pressed. Touches that leave it by more than a finger's width no longer count as inside.
class Control : public View {
 public:
  using View::View;

  std::function<void()> on_tap;  // released inside
  std::function<void()> on_down;
  std::function<void()> on_double_down;  // the second touch of a double tap, after its on_down
  std::function<void()> on_up_outside;   // released outside, or the touch was taken away
  std::function<void()> on_change;       // a value was changed by the user

  bool takesReturn = false;  // the page is for this: Return presses it when nothing else has the keys

  void setEnabled(bool);
  bool isEnabled() const { return enabled_; }
  void setSelected(bool);
  bool isSelected() const { return selected_; }
  bool isHighlighted() const { return highlighted_; }
  void setHighlighted(bool);

  bool touch(const Touch&) override;
  bool ownsTaps() const override { return true; }

 protected:
  virtual void stateChanged() {}

 private:
  bool enabled_ = true, selected_ = false, highlighted_ = false;
};

/// A title, a picture left of it and a picture behind both, each by state; a state without its own takes
/// the normal one, paler while pressed or disabled.
class Button : public Control {
 public:
  enum class State { Normal, Highlighted, Selected, Disabled };

  explicit Button(QRectF frame = {}, std::function<void()> tapped = {});

  void setTitle(const QString&, State = State::Normal);
  QString title() const;
  void setTitleColor(QColor, State = State::Normal);
  void setImage(const Picture&, State = State::Normal);
  void setBackgroundImage(const Picture&, State = State::Normal);
  void setFont(const QFont&);
  void setTitleInsets(QMarginsF);
  void setImageInsets(QMarginsF);
  void setAlignment(Qt::Alignment);  // of title and picture together
  void setLines(int);
  void setTextShadow(QColor, QSizeF offset);

  QSizeF sizeThatFits(QSizeF room) const override;

 protected:
  void draw(QPainter&) override;
  bool drawsContent() const override { return true; }
  QRectF drawnArea() const override;
  void stateChanged() override;

 private:
  struct Face {
    QString title;
    QColor color;
    Picture image, background;
  };
  struct Places {
    TextLayout title;
    QPointF titleAt;
    QRectF titleArea, image;
  };
  template <class Value>
  const Value& current(Value Face::*part, bool (*given)(const Value&)) const;
  const QString& currentTitle() const;
  const Picture& currentImage() const;
  const Picture& currentBackground() const;
  QColor currentColor() const;
  Places arrange() const;

  Face faces_[4];
  QFont font_ = kit::font(15);
  QMarginsF titleInsets_, imageInsets_;
  Qt::Alignment alignment_ = Qt::AlignCenter;
  int lines_ = 1;
  bool hasBackgrounds_ = false;
  TextShadow shadow_;
};

}  // namespace kit
