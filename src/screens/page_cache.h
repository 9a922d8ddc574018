#pragma once

#include <QJsonObject>
#include <functional>
#include <optional>

/// The last good reply of a screen, kept under a name of the screen's choosing so that it has something to show
/// at once next time. All of it belongs to the signed-in user: it goes with them, and nobody else sees it.
/// Any thread.
namespace page_cache {

std::optional<QJsonObject> read(const QString& name);
/// A little later; the last one counts. `asked` is the generation of the account that asked for it.
void write(const QString& name, const QJsonObject& reply, int asked);
/// What is kept, or still to be written; `how` runs at once, if there is any.
void change(const QString& name, const std::function<void(QJsonObject& reply)>& how, int asked);
void remove(const QString& name);  // and what was still to be written
void removeAll();

void forgetWithUser();  // from now on; the screens call it

}  // namespace page_cache
