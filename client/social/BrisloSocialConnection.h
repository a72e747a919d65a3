#pragma once

#include "client/common/Names.h"
#include "client/common/SocialParameters.h"
#include "kit/facebookAPI/FacebookConnection.h"
#include "kit/facebookAPI/FacebookConnectionNative.h"

namespace der2::social {

// The game's only access to the player's account at the social network.
class BrisloSocialConnection : public platform::Object {
 public:
  using Callback = platform::Callback;

  static BrisloSocialConnection& getInstance();
  BrisloSocialConnection();

  // Whether there is a network to log in to.
  static bool isAvailable();

  // Logs in, on the phone's own login page if there is one, and calls one of the callbacks. A new
  // attempt or the back key makes a login in progress fail.
  void init(const Callback& onComplete, const Callback& onFail);
  // Closes the network's page that the player sees. A login in progress fails.
  void leave();
  // Logs out in the game, on the phone and in the network's own pages.
  void logout(const Callback& onComplete = {});

  // Calls the network's graph. `answer` gets (result, failure), one of them set.
  void api(const QString& path, const Callback& answer, const Value& params = {},
           const QString& method = "GET");
  // Opens a page of the network, such as "/apprequests"; the back key closes it.
  void showDialogue(const QString& path, const Callback& answer, const Value& params);
  const Ref<kit::facebookAPI::FacebookConnection>& fbConnection() const { return fbConnection_; }

  bool isPublishPermissionGranted() const { return isPublishPermissionGranted_; }
  // Asks the player for the publish permission. Nothing is called if he refuses.
  void getPublishActionsPermission(const Callback& onSuccess);

  // The data for the game's own login; null until the player has logged in to the network.
  Ref<common::FacebookSocialParameters> socialParameters() const;
  // Makes the next start log in by itself, and takes over the player's language and currency.
  void rememberUser() const;

 private:
  void end(bool loggedIn);
  void onNativeInitComplete();
  void onInitComplete();
  void onPermission();

  // Null if the phone has no login of its own.
  const Ref<kit::facebookAPI::FacebookConnectionNative> native_;
  const Ref<kit::facebookAPI::FacebookConnection> fbConnection_;
  // The callbacks of the login in progress.
  Callback onComplete_;
  Callback onFail_;
  int attempt_ = 0;
  // Whether the last login has succeeded.
  bool isLoggedIn_ = false;
  Callback permissionGranted_;
  bool isPublishPermissionGranted_ = false;
};

}  // namespace der2::social
