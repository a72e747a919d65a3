#pragma once

#include "client/common/AbstractProxy.h"
#include "platform/services/Device.h"

namespace der2::setting {

// Registers the device for push notifications, keeps its token for the login, and reads what a
// notification carries. Belongs to no core.
class EasyPushProxy : public common::AbstractProxy {
 public:
  void init();
  // Takes over {source, bonusKey} from the link or notification that has opened the game, at the
  // start or later.
  static void takeInvitation(const Value& invitation);

  // Whether a token has come in this run. The server gets it at the login; a token that comes later
  // is not sent in this run.
  bool gotNewToken = false;
  QString NewToken;

 private:
  void onToken(const platform::PushEvent& event);
  void onNotification(const platform::PushEvent& event);
  void onNotice(const platform::PushEvent& event);
};

}  // namespace der2::setting
