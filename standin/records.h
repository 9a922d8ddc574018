#pragma once

#include "standin/command.h"

/// What rows of the database look like in a reply.
namespace standin {

QString picture(const Asked&, const QString& name, int width, const char* form = "jpg");    // its address
QJsonArray services(const Asked&, const QString& person);     // outside services, and which are linked

}  // namespace standin
