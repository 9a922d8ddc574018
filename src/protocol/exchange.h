#pragma once

#include "core/reply.h"
#include "kit/http.h"

/// What commands and uploads have in common on their way.
namespace protocol {

struct Exchange {
  kit::http::Reply http;
  Reply answer;

  bool failed() const { return http.failure != kit::http::Reply::Failure::None; }
};

/// Sends and reads the answer, whatever its HTTP status. The log hears how it went, never what it carried.
Exchange exchange(const QString& command, const kit::http::Request&);

QByteArray processResponse(const QByteArray& answer);  // from its first "{"; null: there is nothing to read

QByteArray jsonText(const QJsonObject&);
kit::http::Request post(const QByteArray& json);  // an envelope as the one field of a form

}  // namespace protocol
