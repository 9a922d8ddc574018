#pragma once

#include <QString>
#include <QStringList>

#include "kit/picture.h"

/// What ships with the product: its texts in each language, and the catalogue that draws its pictures.
namespace resources {

/// Reads what the first screen needs, on any thread, so that it is there by then.
void readAhead();

/// Makes `kit::localized` and `kit::Picture::named` answer from here. Called once, early in main.
void install();

/// The text of a key in "en" or "zh-Hans"; null if the table has no such key.
QString text(const QString& key, const QString& language);

/// Everything the catalogue can draw, without ".png", sorted.
QStringList pictureNames();

/// Draws one picture of the catalogue, sharp at the given pixel ratio. Any thread.
/// Views ask for `kit::Picture::named`, which remembers the answers.
kit::Picture drawPicture(const QString& name, double ratio);

}  // namespace resources
