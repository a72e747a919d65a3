#pragma once

#include "client/common/Names.h"
#include "platform/Callback.h"
#include "platform/EventDispatcher.h"

namespace der2::social {

// A request to one friend, or to those that the player chooses. Sends "complete" when answered.
class RequestData : public platform::EventDispatcher {
 public:
  RequestData(const QString& title, const QString& message, const Value& data,
              const QString& to = {}, const Value& excludeIds = {},
              const platform::Callback& onAnswer = {});

  // The parameters for the network's page.
  Value FB_UI_Body() const;
  void callback(const Value& result);
  // Parses the "data" of a request that came from a friend.
  static Value parseAppRequest(const Value& appRequest);

 private:
  const QString title_;
  const QString message_;
  const Value data_;
  const QString to_;
  const Value excludeIds_;
  const platform::Callback onAnswer_;
};

}  // namespace der2::social
