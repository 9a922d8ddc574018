#pragma once

#include "kit/view.h"

/// Above what is nearby: the name of the place, and a map of it.
class ZRNearPeopleHeader : public kit::View {
 public:
  ZRNearPeopleHeader(const QString& title, const QString& imgURL, std::function<void()> openMap);

  const QString localTitle, mapURL;
};
