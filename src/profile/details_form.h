#pragma once

#include <QJsonObject>

#include "kit/button.h"
#include "kit/scroll_view.h"

/// A page of white rows, each with a caption and what is said beside it.
class DetailsForm : public kit::ScrollView {
 public:
  explicit DetailsForm(QRectF frame);

  struct Row {
    std::shared_ptr<kit::View> view;
    double x, width;  // of the room beside the caption
  };
  void beginBlock();                                                                 // apart from what is above it
  Row addRow(const QString& caption, double high = 44, double top = 12);             // of the caption
  std::shared_ptr<kit::Label> addText(const QString& caption, const QString& text);  // as high as that needs
  /// The outside services that the person has linked; a tap opens their page there.
  void addNetworks(const QJsonObject& connection_info);

 private:
  void addLine(double x);

  double y_ = 0;
  bool isNewBlock_ = true;
};

/// The sign of a birthday, "1990-01-20"; null: there is none for such a text.
QString constellation(const QString& birthday);
