#pragma once

#include "client/common/Names.h"
#include "client/common/SocialParameters.h"
#include "kit/facebookAPI/FacebookConnection.h"
#include "kit/facebookAPI/FacebookConnectionNative.h"

namespace der2::social {

// The game's one door to the player's account at the social network. Lives as long as the run.
class BrisloSocialConnection : public platform::Object {
 public:
  using Callback = platform::Callback;

  static BrisloSocialConnection& getInstance();
  BrisloSocialConnection();

  // Whether there is a network to log in to.
  static bool isAvailable();

  // Logs in, first by the phone's own login. Ends at one of the two, on a later turn; a new attempt
  // ends the one before it. The back key ends it as refused.
  void init(const Callback& onComplete, const Callback& onFail);
  // The player has turned away from the login or the page that he sees: it ends as refused.
  void leave();
  // Ends the login here, in the phone and in the network's own pages.
  void logout(const Callback& onComplete = {});

  // The graph: `answer` gets (result, failure), one of them set.
  void api(const QString& path, const Callback& answer, const Value& params = {},
           const QString& method = "GET");
  // Opens a page of the network, such as "/apprequests"; the back key closes it.
  void showDialogue(const QString& path, const Callback& answer, const Value& params);
  const Ref<kit::facebookAPI::FacebookConnection>& fbConnection() const { return fbConnection_; }

  bool isPublishPermissionGranted() const { return isPublishPermissionGranted_; }
  // Asks the player for it. Nothing follows when he refuses.
  void getPublishActionsPermission(const Callback& onSuccess);

  // Who logs in to the game; none before a login.
  Ref<common::FacebookSocialParameters> socialParameters() const;
  // The next start logs in by itself. His language and currency are the game's from now on.
  void rememberUser() const;

 private:
  void end(bool loggedIn);
  void onNativeInitComplete();
  void onInitComplete();
  void onPermission();

  // None where the phone has no login of its own.
  const Ref<kit::facebookAPI::FacebookConnectionNative> native_;
  const Ref<kit::facebookAPI::FacebookConnection> fbConnection_;
  // Of the login under way.
  Callback onComplete_;
  Callback onFail_;
  int attempt_ = 0;
  // How the last one ended.
  bool isLoggedIn_ = false;
  Callback permissionGranted_;
  bool isPublishPermissionGranted_ = false;
};

}  // namespace der2::social
