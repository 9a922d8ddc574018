#pragma once

#include <QString>

/// Emoji as old phones and old posts write them: one private code each, U+E001 to U+E537.
namespace richtext {

bool hasSoftBank(const QString&);
bool hasUniCode6(const QString&);  // anything that convertU2S would change
QString convertS2U(const QString&);
QString convertU2S(const QString&);

}  // namespace richtext
