#pragma once

#include <memory>

#include "kit/forward.h"

namespace records {

/// What a list shows in one row. It is made on any thread; the list asks for its height once a reload, and for
/// its view, on the main thread, each time the row comes into sight.
class ListRow {
 public:
  virtual ~ListRow() = default;
  virtual double rowHeight() = 0;
  virtual std::shared_ptr<kit::View> rowView() = 0;

  /// What it shows is no longer what its view does: the list makes a new one when it is given its rows again.
  bool hasChanged = false;

  /// Brings a view that another row of the list made up to date; false: it needs one of its own.
  virtual bool changeSubView(kit::View& /*holds the row's view*/) { return false; }
  virtual void setPressed(bool) {}
  virtual bool isStrip() const { return false; }  // an advertisement: no row the server would count
};

}  // namespace records
