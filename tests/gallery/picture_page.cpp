#include "gallery/page.h"
#include "kit/image_view.h"
#include "kit/look.h"

namespace gallery {

Page picturePage() {
  return {"Pictures",
          "Fitting, corners, shadows",
          [](QRectF frame) -> std::shared_ptr<kit::View> {
            using Fit = kit::ImageView::Fit;
            Cards cards(frame);
            auto& fits = cards.add("Stretch, inside, fill", 122);
            double x = 15;
            for (const Fit fit : {Fit::Stretch, Fit::Inside, Fit::Fill}) {
              auto picture = fits.add<kit::ImageView>(QRectF(x, 15, 90, 92), photograph(1, {150, 100}));
              picture->setBackground(kit::look::page);
              picture->setFit(fit);
              x += 100;
            }
            auto& shapes = cards.add("Round, framed, lifted", 122);
            auto round = shapes.add<kit::ImageView>(QRectF(15, 15, 90, 90), photograph(2, {90, 90}));
            round->setCornerRadius(45);
            round->setClipsToBounds(true);
            auto framed = shapes.add<kit::ImageView>(QRectF(115, 15, 90, 90), photograph(3, {90, 90}));
            framed->setBorder(3, kit::look::hairline);
            auto lifted = shapes.add<kit::ImageView>(QRectF(215, 15, 90, 90), photograph(0, {90, 90}));
            lifted->setShadow(kit::rgb(0, 0.4), 8, {0, 3});
            auto& changing = cards.add("One after the other", 150);
            auto cycle = changing.add<kit::ImageView>(QRectF(0, 0, 320, 150));
            cycle->setImages({photograph(0, {320, 150}), photograph(1, {320, 150}), photograph(2, {320, 150})}, 6);
            return cards.view;
          },
          {}};
}

}  // namespace gallery
