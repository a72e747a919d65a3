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
  void requestNewPublishPermissions(const Callback& answer) override;
  Value userObject() const override { return paradigm_->userObject(); }
  platform::Ref<UserDesc> userDesc() const override { return paradigm_->userDesc(); }
  Value getSession() const override { return paradigm_->getSession(); }

  // Those who have another application.
  void getAppUsersFriendsOfOther(const QString& appID, const Callback& answer);
  // Without users: all who don't have the game.
  void invite(const QString& message, const QString& title, const Callback& answer = {},
              const QStringList& users = {});
  // Stories. Nobody hears whether they could be told.
  void postOnWall(const QString& message);
  void postOnPageWall(const QString& message, const QString& pageName);
  // {"message", "name", "caption", "description"}, as far as there are such.
  void postVideo(const QString& link, const Value& story);
  void postImage(const QString& imageLink, const Value& story);
  void achievementPublish(const QString& id, const Callback& answer, const Value& params = {},
                          const QString& requestMethod = "POST");

 private:
  void post(const QString& place, const Value& story);
  void report(const QString& label, const QString& detail = {}, const QString& more = {}) const;
  void reportLogin() const;

  const platform::Ref<IFacebook> paradigm_;
};

}  // namespace kit::facebookAPI
