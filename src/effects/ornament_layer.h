#pragma once

#include "effects/grip.h"
#include "effects/open.h"

namespace effects {

/// Ornaments that can be taken hold of. The one held last shows how far it goes, with a cross that removes it, and
/// is the one that the keys mean. A tap on it, or F2, changes what a label says.
class OrnamentLayer : public kit::View {
 public:
  OrnamentLayer(QRectF frame, std::function<void()> changed);

  void setOrnaments(const std::vector<Ornament>&);
  std::vector<Ornament> ornaments() const;
  void choose(Grip*);  // null: none

  kit::View* hitTest(QPointF) override;
  bool key(const QKeyEvent&) override;

 private:
  class Item;
  void add(const Ornament&);
  void write(Item&);  // a label anew
  void remove(Item&);
  std::function<void()> changed_;
  std::weak_ptr<Grip> chosen_;
  bool wasChosen_ = false;  // before the finger came down
};

}  // namespace effects
