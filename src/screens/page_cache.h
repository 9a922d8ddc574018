#pragma once

#include <QJsonObject>
#include <optional>

/// The last good reply of a screen, kept under a name of the screen's choosing so that it has something to show
/// at once next time. All of it belongs to the signed-in user and goes with them. Any thread.
namespace page_cache {

bool has(const QString& name);
std::optional<QJsonObject> read(const QString& name);          // nothing: none, or unreadable
void write(const QString& name, const QJsonObject& reply);     // a little later; the last one counts
void remove(const QString& name);                              // and what was still to be written
void removeAll();

}  // namespace page_cache
