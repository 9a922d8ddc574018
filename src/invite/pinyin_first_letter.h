#pragma once

#include <QString>

/// "A" to "Z" for the section of a list of names, after the pinyin of Chinese ones; "#" for all others.
QChar sectionLetter(const QString& name);

QChar pinyinFirstLetter(QChar);  // "a" to "z" for a Chinese character, else "#"
