#pragma once

#include <QString>
#include <functional>
#include <memory>
#include <vector>

#include "kit/scroll_view.h"

namespace gallery {

/// A page of the gallery. For its pictures it is shown as it opens, and once more in each of its poses.
struct Page {
  struct Pose {
    QString name;
    std::function<void(kit::View& page)> take;
  };
  QString name, about;
  std::function<std::shared_ptr<kit::View>(QRectF frame)> make;
  std::vector<Pose> poses;
};

const std::vector<Page>& pages();

Page textPage();
Page buttonPage();
Page picturePage();
Page listPage();
Page editingPage();
Page typingPage();
Page pickerPage();
Page dialogPage();
Page scrollPage();
Page gesturePage();

/// A white card with a small grey heading above it; returns where the next one begins.
struct Cards {
  std::shared_ptr<kit::ScrollView> view;
  double y = 0;
  explicit Cards(QRectF frame);
  kit::View& add(const QString& heading, double height);
};

kit::Picture photograph(int number, QSizeF);  // a landscape of plain colours

}  // namespace gallery
