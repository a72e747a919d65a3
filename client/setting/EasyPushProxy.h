#pragma once

#include "client/common/AbstractProxy.h"
#include "platform/services/Device.h"

namespace der2::setting {

// Registers the device for push notifications, keeps its token for the login, and takes over what a
// notification carries. Belongs to no core.
class EasyPushProxy : public common::AbstractProxy {
 public:
  void init();
  // {source, bonusKey}: what brought the player here, with the start or in the middle of a game.
  static void takeInvitation(const Value& invitation);

  // A token of this run; one that comes after the login waits for the next start.
  bool gotNewToken = false;
  QString NewToken;

 private:
  void onToken(const platform::PushEvent& event);
  void onNotification(const platform::PushEvent& event);
  void onNotice(const platform::PushEvent& event);
};

}  // namespace der2::setting
