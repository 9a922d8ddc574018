#pragma once

#include <QJsonObject>

/// The advertisement that may cover the screen at launch. Its record and pictures are fetched ahead of time.
namespace shell {

void getShowAD();  // fetches a new record, and then the pictures

/// What is to be shown at this launch, at most once a day; empty: nothing.
QJsonObject dueShowAD();

}  // namespace shell
