#pragma once

#include "kit/facebookAPI/FacebookPermissionsConf.h"
#include "kit/facebookAPI/IFacebook.h"

namespace kit::facebookAPI {

// What an application holds: passes everything on to the phone's connection and reports it. Each
// call ends exactly once: what has not answered after 10 seconds has failed. Pages that the player
// reads have all the time they need.
class FacebookConnection : public IFacebook {
 public:
  explicit FacebookConnection(const FacebookPermissionsConf& permissionConfig = {});

  void init(const QString& appID, const Callback& onComplete, const Callback& onFail,
            const QString& accessToken = {}) override;
  void logout(const Callback& onComplete = {}) override;
  bool isLogged() const override { return paradigm_->isLogged(); }
  void api(const QString& path, const Callback& answer, const Value& params = {},
           const QString& requestMethod = "GET") override;
  void getAllFriends(const Callback& answer) override;
  void getAppUsersFriends(const Callback& answer) override;
  void showDialogue(const QString& path, const Callback& answer, const Value& params = {}) override;
  void leavePage() override { paradigm_->leavePage(); }
  Value userObject() const override { return paradigm_->userObject(); }
  platform::Ref<UserDesc> userDesc() const override { return paradigm_->userDesc(); }
  Value getSession() const override { return paradigm_->getSession(); }

 private:
  const platform::Ref<IFacebook> paradigm_;
};

}  // namespace kit::facebookAPI
