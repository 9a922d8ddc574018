#pragma once

#include <QString>

/// People's own pages.
namespace profile {

/// The home page of a person, known by id or, from a mention, only by name.
void openHomePage(const QString& userId, const QString& userName = {});

}  // namespace profile
