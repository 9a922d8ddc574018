#pragma once

#include <QJsonObject>

class EventDataObject;

/// Older commands and records call the parts of a post by other names. These are the same posts in the words of
/// today, which is all that post views understand.
namespace photo {

QJsonObject inNewWords(const EventDataObject&);
QJsonObject inNewWords(const QJsonValue& detail);  // the "data" of "place_detail"

}  // namespace photo
