#pragma once

#include <QJsonObject>
#include <QStringList>

/// What the signed-in user has looked for lately, the newest first. Kept for each user apart; without one there is
/// nothing, and nothing is kept. Main thread.
namespace SearchUtil {

QStringList getImageDataFile();           // texts of searches for pictures
QList<QJsonObject> getPeopleDataFile();   // people opened from a search, as friends are kept
void writeImageTag(const QString& text);  // also an empty one
void writePeopleDataFile(const QJsonObject& person);

}  // namespace SearchUtil
