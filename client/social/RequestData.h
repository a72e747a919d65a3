#pragma once

#include "client/common/Names.h"
#include "platform/Callback.h"
#include "platform/EventDispatcher.h"

namespace der2::social {

// A request to one friend, or to whom the player chooses. Sends "complete" once it is answered.
class RequestData : public platform::EventDispatcher {
 public:
  RequestData(const QString& title, const QString& message, const Value& data,
              const QString& to = {}, const Value& excludeIds = {},
              const platform::Callback& onAnswer = {});

  // What the network's page is opened with.
  Value FB_UI_Body() const;
  void callback(const Value& result);
  // A request that came from a friend, with its data read.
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
