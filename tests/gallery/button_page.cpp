#include "gallery/page.h"
#include "kit/controls.h"

namespace gallery {
namespace {

void fillButtons(kit::View& card) {
  auto filled = card.add<kit::Button>(QRectF(15, 15, 140, 40));
  filled->setTitle("Follow");
  filled->setTitleColor(Qt::white);
  filled->setBackground(kit::look::accent);
  filled->setCornerRadius(5);
  filled->on_tap = [button = filled.get()] {
    button->setTitle(button->title() == "Follow" ? "Following" : "Follow");
  };
  auto framed = card.add<kit::Button>(QRectF(165, 15, 140, 40));
  framed->setTitle("Message");
  framed->setTitleColor(kit::look::accent);
  framed->setBorder(1, kit::look::accent);
  framed->setCornerRadius(5);

  auto liked = card.add<kit::Button>(QRectF(15, 65, 140, 40));
  liked->setTitle("♡  Like");
  liked->setTitle("♥  Liked", kit::Button::State::Selected);
  liked->setTitleColor(kit::look::secondText);
  liked->setTitleColor(kit::look::alarm, kit::Button::State::Selected);
  liked->on_tap = [button = liked.get()] { button->setSelected(!button->isSelected()); };
  auto off = card.add<kit::Button>(QRectF(165, 65, 140, 40));
  off->setTitle("Not now");
  off->setEnabled(false);
}

void fillSwitches(kit::View& card) {
  card.add<kit::Label>(QRectF(15, 0, 200, 52), "Sound", kit::font(16));
  card.add<kit::Switch>(QPointF(254, 10))->setOn(true);
  card.add<kit::Label>(QRectF(15, 52, 200, 52), "Private account", kit::font(16));
  card.add<kit::Switch>(QPointF(254, 62));
}

void fillProgress(kit::View& card) {
  auto bar = card.add<kit::ProgressBar>(QRectF(15, 14, 290, 10));
  bar->setProgress(0.4);
  auto more = card.add<kit::Button>(QRectF(15, 34, 120, 36), [bar = bar.get()] {
    bar->setProgress(bar->progress() >= 1 ? 0 : bar->progress() + 0.2, true);
  });
  more->setTitle("Load more");
  more->setTitleColor(kit::look::accent);
  double x = 180;
  for (const double size : {14.0, 20.0, 32.0}) {
    card.add<kit::Spinner>(QPointF(x, 52), size)->start();
    x += 48;
  }
}

}  // namespace

Page buttonPage() {
  return {"Buttons and switches",
          "All that is tapped, and all that waits",
          [](QRectF frame) -> std::shared_ptr<kit::View> {
            Cards cards(frame);
            fillButtons(cards.add("Buttons", 120));
            fillSwitches(cards.add("Switches", 104));
            fillProgress(cards.add("Progress", 82));
            auto& choices = cards.add("One of several", 90);
            auto segments =
                choices.add<kit::SegmentedControl>(QRectF(15, 15, 290, 30), QStringList{"New", "Near", "热门"});
            auto dots = choices.add<kit::PageControl>(QRectF(15, 58, 290, 20));
            dots->setPages(3);
            segments->on_change = [segments = segments.get(), dots] { dots->setPage(segments->selected()); };
            return cards.view;
          },
          {}};
}

}  // namespace gallery
