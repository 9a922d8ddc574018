#include "effects/tools.h"

#include <cmath>

#include "effects/shelf.h"
#include "kit/controls.h"
#include "kit/text_table.h"

namespace effects {
namespace {

using StepsPtr = std::shared_ptr<Steps>;
constexpr double sliderHeight = Tool::height - Shelf::height;

std::shared_ptr<kit::View> makePanel() {
  return kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, Tool::height));
}
std::shared_ptr<Shelf> addShelf(kit::View& panel, bool belowSlider) {
  const double top = belowSlider ? sliderHeight : sliderHeight / 2;
  return panel.add<Shelf>(QRectF(0, top, kit::screenWidth, Shelf::height));
}

/// With pictures that take a while the first time.
void fillLater(const std::shared_ptr<Shelf>& shelf, std::function<std::vector<Shelf::Item>()> make,
               std::function<void(Shelf&)> filled) {
  kit::work(std::move(make),
            [alive = std::weak_ptr(shelf), filled = std::move(filled)](const std::vector<Shelf::Item>& items) {
              const auto shelf = alive.lock();
              if (!shelf) return;
              shelf->setItems(items);
              filled(*shelf);
            });
}

Shelf::Item item(const char* picture, const char* name, bool waits = false) {
  return {kit::Picture::named(picture), kit::localized(name), waits};
}

void doStep(const StepsPtr& steps, const std::function<void(Edits&)>& make) {
  steps->change(make);
  steps->rest();
}

// Filters

std::shared_ptr<kit::View> filterPanel(const StepsPtr& steps) {
  const auto panel = makePanel();
  const QRectF place(0, sliderHeight / 2, kit::screenWidth, Shelf::height);
  const auto chosen = [steps](const ZRImageFilterObj& filter) {
    doStep(steps, [&](Edits& edits) { edits.effect = filter.id; });
  };
  panel->addSubview(makeFilterShelf(place, steps->now().effect, chosen).view);
  return panel;
}

// Blur

std::shared_ptr<kit::View> blurPanel(const StepsPtr& steps) {
  const auto panel = makePanel();
  const auto slider = panel->add<kit::Slider>(QRectF(20, 0, 280, sliderHeight), 0, 1);
  slider->takesArrows = false;  // they move the blur
  const auto shelf = addShelf(*panel, true);
  shelf->setItems({item("edit_none", "TKN_EDIT_NONE"), item("blur_circle", "TKN_BLUR_CIRCLE"),
                   item("blur_line", "TKN_BLUR_LINE")});
  static constexpr Recipe::Blur::Kind kinds[] = {Recipe::Blur::None, Recipe::Blur::Circle, Recipe::Blur::Line};
  const auto show = [steps, slider = slider.get(), shelf = shelf.get()] {
    const Recipe::Blur& blur = steps->now().blur;
    shelf->choose(int(std::ranges::find(kinds, blur.kind) - kinds));
    slider->setHidden(blur.kind == Recipe::Blur::None);
    slider->setValue(blur.strength);
  };
  show();
  shelf->on_choose = [steps, show](int at) {
    doStep(steps, [&](Edits& edits) { edits.blur.kind = kinds[at]; });
    show();
  };
  slider->on_change = [steps, slider = slider.get()] {
    steps->change([&](Edits& edits) { edits.blur.strength = slider->value(); });
  };
  slider->on_rest = [steps] { steps->rest(); };
  return panel;
}

void moveBlur(Edits& edits, const Grip::Change& change, QSize) {
  Recipe::Blur& blur = edits.blur;
  if (blur.kind == Recipe::Blur::None) return;
  blur.center += change.by;
  blur.center = {std::clamp(blur.center.x(), 0.0, 1.0), std::clamp(blur.center.y(), 0.0, 1.0)};
  blur.reach = std::clamp(blur.reach * change.scale, 0.03, 0.6);
  blur.angle = std::remainder(blur.angle + change.turn, 180);
}

/// Where the sharp part ends.
void drawSharpPart(QPainter& painter, const Edits& edits, double side) {
  const Recipe::Blur& blur = edits.blur;
  if (blur.kind == Recipe::Blur::None) return;
  const double reach = blur.reach * side;
  painter.setRenderHint(QPainter::Antialiasing);
  painter.translate(blur.center * side);
  painter.rotate(blur.angle);
  for (const auto& [color, width] :
       {std::pair(QColor(0, 0, 0, 60), 3.0), std::pair(QColor(255, 255, 255, 200), 1.0)}) {
    painter.setPen(QPen(color, width));
    if (blur.kind == Recipe::Blur::Circle) painter.drawEllipse(QPointF(), reach, reach);
    for (const double at : {-reach, reach})
      if (blur.kind == Recipe::Blur::Line) painter.drawLine(QPointF(-2 * side, at), QPointF(2 * side, at));
  }
}

// Crop and turn

std::shared_ptr<kit::View> cutPanel(const StepsPtr& steps) {
  const auto panel = makePanel();
  const auto shelf = addShelf(*panel, false);
  shelf->setItems({item("cut_left", "TKN_CUT_LEFT", true), item("cut_right", "TKN_CUT_RIGHT", true),
                   item("cut_mirror", "TKN_CUT_MIRROR", true), item("cut_whole", "TKN_CUT_WHOLE", true)});
  shelf->on_choose = [steps](int at) {
    doStep(steps, [at](Edits& edits) {
      Cut& cut = edits.cut;
      if (at == 3) cut = {};
      if (at == 2) cut.mirrored = !cut.mirrored, cut.center.rx() = 1 - cut.center.x();
      if (at == 0) cut.turns = (cut.turns + 3) % 4, cut.center = {cut.center.y(), 1 - cut.center.x()};
      if (at == 1) cut.turns = (cut.turns + 1) % 4, cut.center = {1 - cut.center.y(), cut.center.x()};
    });
  };
  return panel;
}

void moveCut(Edits& edits, const Grip::Change& change, QSize original) {
  edits.cut = moved(edits.cut, original, change.by, change.scale);
}

// Light and colours

std::shared_ptr<kit::View> tonePanel(const StepsPtr& steps) {
  static constexpr double Tone::*values[] = {&Tone::brightness, &Tone::contrast, &Tone::saturation, &Tone::warmth};
  const auto panel = makePanel();
  const auto slider = panel->add<kit::Slider>(QRectF(20, 0, 280, sliderHeight), -1, 1);
  const auto shelf = addShelf(*panel, true);
  shelf->setItems({item("tone_brightness", "TKN_TONE_BRIGHTNESS"), item("tone_contrast", "TKN_TONE_CONTRAST"),
                   item("tone_saturation", "TKN_TONE_SATURATION"), item("tone_warmth", "TKN_TONE_WARMTH")});
  const auto chosen = std::make_shared<int>();
  shelf->on_choose = [steps, chosen, slider = slider.get(), shelf = shelf.get()](int at) {
    *chosen = at;
    shelf->choose(at);
    slider->setValue(steps->now().tone.*values[at]);
  };
  shelf->on_choose(0);
  slider->on_change = [steps, chosen, slider = slider.get()] {
    steps->change([&](Edits& edits) { edits.tone.*values[*chosen] = slider->value(); });
  };
  slider->on_rest = [steps] { steps->rest(); };
  return panel;
}

// Frames

constexpr struct {
  const char *name, *title;
} frames[] = {{"frame_white", "TKN_FRAME_WHITE"},     {"frame_black", "TKN_FRAME_BLACK"},
              {"frame_thin", "TKN_FRAME_THIN"},       {"frame_round", "TKN_FRAME_ROUND"},
              {"frame_instant", "TKN_FRAME_INSTANT"}, {"frame_wide", "TKN_FRAME_WIDE"},
              {"frame_film", "TKN_FRAME_FILM"}};

/// Each over the photograph that the filters show too.
std::vector<Shelf::Item> frameItems() {
  const QImage photograph = filters().front().icon.image;
  std::vector<Shelf::Item> items{item("edit_none", "TKN_EDIT_NONE")};
  for (const auto& [name, title] : frames) {
    QImage framed = photograph;
    drawFrame(framed, name);
    items.push_back({framed, kit::localized(title)});
  }
  return items;
}

std::shared_ptr<kit::View> framePanel(const StepsPtr& steps) {
  const auto panel = makePanel();
  fillLater(addShelf(*panel, false), frameItems, [steps](Shelf& shelf) {
    shelf.takesArrows = true;
    const auto found =
        std::ranges::find_if(frames, [now = steps->now().frame](const auto& each) { return now == each.name; });
    shelf.choose(found == std::end(frames) ? 0 : int(found - frames) + 1);
    shelf.on_choose = [steps, &shelf](int at) {
      shelf.choose(at);
      doStep(steps, [at](Edits& edits) { edits.frame = at == 0 ? QString() : frames[at - 1].name; });
    };
  });
  return panel;
}

// Stickers and labels

std::shared_ptr<kit::View> ornamentPanel(const StepsPtr& steps) {
  const auto panel = makePanel();
  panel->addSubview(makeOrnamentShelf(
      {0, sliderHeight / 2, kit::screenWidth, Shelf::height},
      [steps](const Ornament& one) { doStep(steps, [&](Edits& edits) { edits.ornaments.push_back(one); }); }));
  return panel;
}

}  // namespace

const std::array<Tool, 6> tools{{{"tool_filter", "TKN_EDIT_FILTER", filterPanel},
                                 {"tool_blur", "TKN_EDIT_BLUR", blurPanel, moveBlur, drawSharpPart},
                                 {"tool_cut", "TKN_EDIT_CUT", cutPanel, moveCut},
                                 {"tool_tone", "TKN_EDIT_TONE", tonePanel},
                                 {"tool_frame", "TKN_EDIT_FRAME", framePanel},
                                 {"tool_ornament", "TKN_EDIT_ORNAMENT", ornamentPanel}}};

}  // namespace effects
