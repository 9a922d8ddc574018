#pragma once

#include <QString>
#include <functional>

namespace kit {

/// The text of a key in the user's language; a key without a text shows as itself.
QString localized(const QString& key);
QString localized(const QString& count, const char* one, const char* many);  // the word for so many
bool isEnglish();                                                            // the user's language

/// Where `localized` looks: a null answer means there is no such key.
void setTextSource(std::function<QString(const QString& key)>);

}  // namespace kit
