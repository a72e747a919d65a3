#pragma once

#include "client/common/AbstractCommand.h"

namespace der2::rest {

class RestHTTPProxy;
class RestWebSocketProxy;

// Wires the request layer up, once, in the Core.
class InitRestCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class AbstractRestCommand : public common::AbstractCommand {
 protected:
  Ref<RestHTTPProxy> restHTTPProxy() const;
  Ref<RestWebSocketProxy> restWebSocketProxy() const;
};

// "restRequest": hands a request to the transport that its class names.
class RestRequestCommand : public AbstractRestCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "sendBulkRequest": sends what was gathered for an address.
class BulkRequestCommand : public AbstractRestCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::rest
