#pragma once

#include <QString>

namespace core {

/// One line for whoever looks into a fault. Say what was done and how it ended, never what people wrote.
/// What looks like a secret is masked before the line is written, but don't count on it.
void log(const QString& line);

/// The same text with the values of passwords, tokens, session ids, codes and the like replaced by "***".
/// Understands request envelopes and replies, also when they are cut off, escaped or part of a longer text.
QString redacted(const QString& text);

}  // namespace core
