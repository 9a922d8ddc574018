#pragma once

#include <QJsonArray>
#include <QStringList>

#include "kit/view.h"

/// A day of a timeline: its date, and thumbnails of the pictures taken then.
class ZRImageCell : public kit::View {
 public:
  using View::View;

  QJsonArray calendarArr;  // all days of the timeline, in the order shown
  std::function<void(const QString& id, const QStringList& all)> clickItemInCell;  // `all` of the timeline

  void createCell(const QJsonObject& day);  // once; it is then as high as it needs

 private:
  static QStringList ids(const QJsonArray& days);
};
