#pragma once

#include <QStringList>

#include "kit/text_input.h"

namespace screens {

/// "@name " as it goes where the cursor is: apart from the word before.
QString mentionFor(const kit::TextInput&, const QString& name);

/// A name ends where another letter can't belong to it. Whoever types on right behind one that was picked gets the
/// blank between; true: it is done, and the change as it was asked for is not to be.
bool keepApart(kit::TextInput&, const QStringList& picked, int start, int length, const QString& by);

}  // namespace screens
