#pragma once

#include "photo/zr_event2_controller.h"

/// The older photo page. It goes through a list of ids, and asks for each post with the older command.
class ZREventController : public ZREvent2Controller {
 public:
  ZREventController(const QString& placeid, const QStringList& idarray);

  void rightClick() override;  // home

 protected:
  void addBar() override;
  Job askDetail(const QString& id) const override;
  Detail readDetail(const QJsonValue& data) const override;
};
