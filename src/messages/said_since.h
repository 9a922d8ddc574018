#pragma once

#include <QJsonArray>
#include <optional>

namespace messages {

/// All that was said in the conversation with somebody after a message of theirs, oldest first. Nothing: the
/// server doesn't answer. On a worker.
std::optional<QJsonArray> saidSince(const QString& userId, qint64 place);

}  // namespace messages
