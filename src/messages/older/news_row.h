#pragma once

#include "screens/g_data_object_v2.h"

/// What somebody has done lately: whom they follow now, or what they like. Nothing shows without a name and a
/// date.
class NewsRow : public GDataObjectV2 {
 public:
  using GDataObjectV2::GDataObjectV2;
  std::shared_ptr<kit::View> createCell() override;

 protected:
  static constexpr double right = 310;
  virtual void fill(kit::View& row, double room) = 0;  // `room`: where the age begins

  QJsonArray list() const;
  /// A name that opens its page. Answers where what follows it begins.
  double addName(kit::View&, double x, const QJsonObject& person, double widest) const;
  static double addText(kit::View&, double x, const QString&);
};

/// Whom they follow now, ten at most.
class GAttentionCellData : public NewsRow {
 public:
  using NewsRow::NewsRow;
  int getCellHeight() override;

 protected:
  void fill(kit::View&, double room) override;
};

/// The photographs they like: one wide, two side by side, more in three columns.
class GPraiseCellData : public NewsRow {
 public:
  using NewsRow::NewsRow;
  int getCellHeight() override;

 protected:
  void fill(kit::View&, double room) override;

 private:
  QRectF place(int picture) const;
  void clickPic(int picture) const;
};
