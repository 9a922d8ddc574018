#include "protocol/json_center.h"

#include "kit/device.h"
#include "protocol/json_request.h"

namespace ZRJsonCenter {

namespace {
struct BusySign {
  BusySign() { kit::networkBusy(true); }
  ~BusySign() { kit::networkBusy(false); }
};
}  // namespace

Reply getBasiceReq(const QJsonObject& envelope) {
  const BusySign busy;
  return ZRJSONRequest().invokeService(envelope);
}

Reply getBasiceReqWithoutAlert(const QJsonObject& envelope) {
  const BusySign busy;
  return ZRJSONRequest().invokeServiceWithOutNetAlert(envelope);
}

Reply getJsonRequest(const QString& command, const protocol::Data& data) {
  return protocol::counted(protocol::Order::SidHeadersData, command, data);
}

Reply getJsonRequest2(const QString& command, const protocol::Data& data) {
  const Reply reply = getJsonRequest(command, data);
  return reply.ok() ? reply : Reply();
}

}  // namespace ZRJsonCenter
