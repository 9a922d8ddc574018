#pragma once

#include "kit/image_view.h"
#include "kit/label.h"
#include "kit/text_table.h"

namespace messages {

/// What a list of messages shows when there are none.
inline std::shared_ptr<kit::View> emptyView(const char* picture, const char* text) {
  constexpr double side = 78, top = 80;
  auto view = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 240));
  view->add<kit::ImageView>(QRectF((view->width() - side) / 2, top, side, side), kit::Picture::named(picture));
  auto label = view->add<kit::Label>(QRectF(30, top + side + 10, view->width() - 60, 60), kit::localized(text),
                                     kit::font(14), kit::look::secondText);
  label->setAlignment(Qt::AlignHCenter);
  label->setLines(0);
  return view;
}

}  // namespace messages
