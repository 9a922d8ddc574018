#pragma once

#include "protocol/command.h"

/// One function for each command of the server. They wait for the answer: call them on a worker.
/// Texts are sent as they are given; a null text is absent, and with it all that follows in its list.
namespace ZRJsonCenter {

Reply getBasiceReq(const QJsonObject& envelope);  // counted, see protocol::counted
Reply getBasiceReqWithoutAlert(const QJsonObject& envelope);
Reply getJsonRequest(const QString& command, const protocol::Data&);
Reply getJsonRequest2(const QString& command, const protocol::Data&);  // arrives only when the server agreed

}  // namespace ZRJsonCenter
