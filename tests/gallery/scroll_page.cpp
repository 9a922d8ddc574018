#include "gallery/page.h"
#include "kit/controls.h"
#include "kit/gesture.h"
#include "kit/image_view.h"

namespace gallery {

Page scrollPage() {
  return {"Pages and zoom",
          "Two fingers, or Ctrl and the wheel",
          [](QRectF frame) -> std::shared_ptr<kit::View> {
            Cards cards(frame);
            auto& album = cards.add("Page by page", 220);
            auto pages = album.add<kit::ScrollView>(QRectF(0, 0, 320, 200));
            pages->setPaging(true);
            pages->setIndicators(false);
            pages->setBounces(false, true);
            for (int at = 0; at < 4; ++at)
              pages->add<kit::ImageView>(QRectF(at * 320, 0, 320, 200), photograph(at, {320, 200}));
            pages->setContentSize({4 * 320, 200});
            auto dots = album.add<kit::PageControl>(QRectF(0, 200, 320, 20));
            dots->setPages(4);
            pages->on_scroll = [pages = pages.get(), dots] {
              dots->setPage(int(pages->offset().x() / 320 + 0.5));
            };

            auto& zooming = cards.add("Closer", 200);
            auto zoom = zooming.add<kit::ScrollView>(QRectF(0, 0, 320, 200));
            auto picture = zoom->add<kit::ImageView>(QRectF(0, 0, 320, 200), photograph(1, {640, 400}));
            zoom->setContentSize({320, 200});
            zoom->setZoom(1, 4);
            zoom->zoomed = [picture = picture.get()] { return picture; };
            zoom->addGesture(std::make_shared<kit::TapGesture>(
                [zoom = zoom.get()] { zoom->setZoomScale(zoom->zoomScale() > 1 ? 1 : 2.5, true); }, 2));
            return cards.view;
          },
          {}};
}

}  // namespace gallery
