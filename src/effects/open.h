#pragma once

#include <QString>

/// Filters for photographs, and the packages that bring more of them.
namespace effects {

void loadFilterData();                        // at start, before any package is asked for
void freshFilter(const QString& newVersion);  // the server has other filters to offer

// Packages that have been fetched, by their address
bool isPackageStored(const QString& url);

}  // namespace effects
