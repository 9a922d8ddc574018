#pragma once

#include "kit/button.h"
#include "kit/image_view.h"

/// Builders that add what they make to a view and return it, and pictures in another size.
namespace screens {

std::shared_ptr<kit::Label> buildLabel(kit::View&, const QString& text, QPointF at, const QFont&,
                                       QColor);  // one line
std::shared_ptr<kit::Label> buildLabel(kit::View&, const QString& text, QRectF frame, const QFont&, QColor);
std::shared_ptr<kit::ImageView> buildImage2(kit::View&, const kit::Picture&, QRectF frame);
std::shared_ptr<kit::Button> buildMainButton(kit::View&, QRectF frame, const char* title,
                                             std::function<void()> tapped);  // what a page is for
std::shared_ptr<kit::Button> buildBlankBtn(kit::View&, QRectF frame, std::function<void()> tapped);
std::shared_ptr<kit::Button> buildBlankBtn(kit::View&, std::function<void()> tapped);       // over the whole view
std::shared_ptr<kit::Button> buildBlankBtnScale(kit::View&, std::function<void()> tapped);  // and all below it

/// Small marks of a person, by flags that read "true". All lie in one place, where the last one shows.
void buildMarks(kit::View&, QRectF place, const QString& isVip, const QString& isStar,
                const QString& isOrganization);

void setHeight(kit::View&, double height);  // origin and width stay

bool needsToScale(const kit::Picture&, QSizeF);                // larger either way
kit::Picture scaleAndCropToSize(const kit::Picture&, QSizeF);  // fills it, and cuts what hangs over
kit::Picture scaleToSize(const kit::Picture&, QSizeF);         // fits in, and may be smaller
kit::Picture imageByScalingProportionallyToSize(const kit::Picture&, QSizeF);  // fits in, with clear bands

}  // namespace screens
