#pragma once

#include <QJsonObject>

#include "kit/button.h"

/// Somebody who is to get a message, by name. Without a name or a number it is empty.
class ZRMsgReceiverView : public kit::View {
 public:
  explicit ZRMsgReceiverView(const QJsonObject& receiver);
  const QString recid;
};
