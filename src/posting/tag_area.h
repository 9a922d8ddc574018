#pragma once

#include <QStringList>

#include "kit/button.h"

/// The tags that a post can carry, up to three of them: what the server proposes, and the user's own.
class TagArea : public kit::View {
 public:
  explicit TagArea(const QStringList& chosen);

  std::function<void()> on_change;  // of what is chosen, or of its height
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
