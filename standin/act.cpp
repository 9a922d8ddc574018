#include "standin/server.h"

namespace standin {

QJsonObject act(World&, const QJsonObject&) { return {{"ok", false}}; }

}  // namespace standin
