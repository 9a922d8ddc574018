#include "gallery/page.h"
#include "kit/animation.h"
#include "kit/gesture.h"
#include "kit/image_view.h"
#include "kit/label.h"

namespace gallery {

Page gesturePage() {
  return {"Gestures and movement",
          "Drag, tap twice, hold, swipe",
          [](QRectF frame) -> std::shared_ptr<kit::View> {
            auto page = kit::make<kit::View>(frame);
            page->setBackground(kit::look::page);
            auto told = page->add<kit::Label>(QRectF(15, 20, 290, 24), "Drag the card, tap it twice or hold it");
            told->setAlignment(Qt::AlignCenter);
            auto card = page->add<kit::ImageView>(QRectF(70, 110, 180, 180), photograph(3, {180, 180}));
            card->setShadow(kit::rgb(0, 0.3), 12, {0, 4});
            auto* moved = card.get();
            auto* label = told.get();
            card->addGesture(
                std::make_shared<kit::PanGesture>([moved, label, from = QPointF()](kit::PanGesture& pan) mutable {
                  if (pan.state() == kit::Gesture::State::Began) from = moved->center();
                  moved->setCenter(from + pan.translation());
                  if (pan.state() != kit::Gesture::State::Ended) return;
                  label->setText("It goes back by itself");
                  kit::animate(0.3, [moved] { moved->setCenter({160, 200}); });
                }));
            card->addGesture(std::make_shared<kit::TapGesture>(
                [moved, label] {
                  label->setText("Tapped twice");
                  kit::spring(*moved, {1, 1.2, 0.95, 1}, 0.5);
                },
                2));
            card->addGesture(std::make_shared<kit::LongPressGesture>([label](kit::Gesture::State state) {
              if (state == kit::Gesture::State::Began) label->setText("Held");
            }));
            return page;
          },
          {}};
}

}  // namespace gallery
