#pragma once

#include <QByteArray>
#include <QJsonObject>
#include <QStringList>

/// The files that travel inside the program, by their path in this folder ("strings/en.json", "icons/heart.svg").
namespace resources::embedded {

QByteArray read(const QString& path);
QJsonObject rows(const QString& path);
QStringList list(const QString& folder);

}  // namespace resources::embedded
