#pragma once

#include "client/common/AbstractCommand.h"

namespace der2::rest {

class RestHTTPProxy;
class RestWebSocketProxy;

// Sets up the request layer, once, in the Core.
class InitRestCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class AbstractRestCommand : public common::AbstractCommand {
 protected:
  Ref<RestHTTPProxy> restHTTPProxy() const;
  Ref<RestWebSocketProxy> restWebSocketProxy() const;
};

// "restRequest": passes a request to the transport for its class.
class RestRequestCommand : public AbstractRestCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "sendBulkRequest": sends the requests gathered for an address.
class BulkRequestCommand : public AbstractRestCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::rest
