#pragma once

#include "standin/command.h"

/// Advertisements, camera filters and what they are packed in.
namespace standin {

QJsonArray advertisements(const Asked&, int most);
QString launchAdVersion(const Asked&);  // "1": none; /control/set "launch_ad" announces another
QString effectName(const Asked&, const QString& id);
QImage throughFilter(const QString& id, const QImage&);  // one of the market's, as the client shows it
QByteArray package(World&, const QString& name);         // a zip with a folder of its name; empty: there is none

}  // namespace standin
