#pragma once

#include <QJsonArray>
#include <QString>
#include <memory>

#include "kit/forward.h"

class EventDataObject;

/// One post on a page of its own.
namespace photo {

/// The post as the older photo page shows it. It asks for its picture itself, and names itself as the record's
/// `parent` and `btnDelegate`.
std::shared_ptr<kit::View> makeOlderPostView(std::shared_ptr<EventDataObject>);

void openPost(const QString& placeId, const QJsonArray& among = {});  // a swipe leads to the others

}  // namespace photo
