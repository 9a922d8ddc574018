#pragma once

#include <QStringList>

#include "kit/button.h"

/// The tags that a post can carry, up to three of them: what the server proposes, and the user's own.
class TagArea : public kit::View {
 public:
  explicit TagArea(const QString& chosen);  // on the camera; null: none

  std::function<void()> on_height;
  const QStringList& selectTagArray() const { return selectTagArray_; }

 private:
  void setNewTag();  // the lists may have changed
  void build();
  void addTag(int index);
  void addEnd(int index);
  void selectTag(const QString&);

  QStringList tagArray_, activityTags_, selectTagArray_;
  bool isExpanded_ = false;
};
