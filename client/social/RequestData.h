#pragma once

#include "platform/Callback.h"
#include "platform/EventDispatcher.h"

namespace der2::social {

// A request to one friend, or to whom the player chooses. Sends "complete" once it is answered.
class RequestData : public platform::EventDispatcher {
 public:
  RequestData(const QString& title, const QString& message, const platform::Value& data,
              const QString& to = {}, const platform::Value& excludeIds = {},
              const platform::Callback& onAnswer = {});

  // What the network's page is opened with.
  platform::Value FB_UI_Body() const;
  void callback(const platform::Value& result);
  // A request that came from a friend, with its data read.
  static platform::Value parseAppRequest(const platform::Value& appRequest);

 private:
  const QString title_;
  const QString message_;
  const platform::Value data_;
  const QString to_;
  const platform::Value excludeIds_;
  const platform::Callback onAnswer_;
};

}  // namespace der2::social
