#pragma once

#include <QStringList>
#include <memory>

#include "kit/forward.h"

class EventDataObject;

/// What the older screens of other rooms open here.
namespace photo {

/// An older record's post, as every post is shown; above it, what somebody did with it. It names itself as the
/// record's `parent`.
std::shared_ptr<kit::View> makeOlderPostView(std::shared_ptr<EventDataObject>);
std::shared_ptr<kit::View> makeOlderPostHeader(std::shared_ptr<EventDataObject>);  // who posted it, when and where

/// A post on a page of its own, for lists that know only ids, with the older command and a way home.
void openOlderPost(const QString& placeId, const QStringList& among = {});

}  // namespace photo
