#pragma once

#include "square/picture_wall.h"

/// The photographs that the server finds for a text.
class ZRImageSearchResult : public PictureWall {
 public:
  enum Kind { Tag, Effect, TagAndTitle };

  /// `name` is what the title shows; null: the text itself, which for a filter is its id.
  ZRImageSearchResult(Kind, const QString& text, const QString& name = {});

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  void show(const Page&) override;

 private:
  const Kind kind_;
  const QString searcgText1_, name_;
  QString updateTime_ = "";  // when the server looked, for the next page
};
