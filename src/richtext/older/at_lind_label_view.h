#pragma once

#include <memory>

#include "kit/look.h"
#include "kit/view.h"

struct AtLindLabeDelegate {
  virtual ~AtLindLabeDelegate() = default;
  virtual bool clickButton(const QString& /*title of the link*/) { return false; }
};

/// A short text whose mentions, links and marked names are buttons. `GetTextHeight` says how high it will be.
class AtLindLabelView : public kit::View {
 public:
  using View::View;

  QFont font = kit::font(13);
  QColor textColor = kit::rgb(0x555555), linkColor = kit::rgb(0x476E96);
  std::weak_ptr<AtLindLabeDelegate> delegate;

  void SetLableText(const QString&);  // adds to what is already there
  static bool IsNeedAddLink(const QString&);
  static int GetTextHeight(const QString&, int width, const QFont&);
};
