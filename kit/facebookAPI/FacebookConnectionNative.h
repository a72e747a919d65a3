#pragma once

#include "kit/facebookAPI/IFacebook.h"

namespace kit::facebookAPI {

// The phone's own login. The graph is then reached with its token.
class FacebookConnectionNative : public IFacebook {
 public:
  FacebookConnectionNative();

  void init(const QString& appID, const Callback& onComplete, const Callback& onFail,
            const QString& accessToken = {}) override;
  void logout(const Callback& onComplete = {}) override;
  bool isLogged() const override;
  void leavePage() override { end(false); }

 private:
  void end(bool loggedIn);

  // Of the login under way.
  Callback onComplete_;
  Callback onFail_;
};

}  // namespace kit::facebookAPI
