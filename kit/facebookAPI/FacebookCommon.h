#pragma once

#include "kit/facebookAPI/IFacebook.h"
#include "kit/log/Logger.h"
#include "platform/services/Social.h"

namespace kit::facebookAPI {

// What all connections through the social network's graph API share: the user, friends and stories.
class FacebookCommon : public IFacebook {
 public:
  bool isLogged() const override { return user_.isObject(); }
  void logout(const Callback& onComplete = {}) override;
  void api(const QString& path, const Callback& answer, const Value& params = {},
           const QString& requestMethod = "GET") override;
  void getAllFriends(const Callback& answer, bool checkForCache = true) override;
  void getAppUsersFriends(const Callback& answer) override;
  void getAppUsersFriendsOfOther(const QString& appID, const Callback& answer) override;
  void postOnWall(const QString& message) override;
  void postOnPageWall(const QString& message, const QString& pageName) override;
  void postVideo(const QString& link, const Value& story) override;
  void postImage(const QString& imageLink, const Value& story) override;
  void achievementPublish(const QString& id, const QString& appSecret, const Callback& answer,
                          const Value& params = {}, const QString& requestMethod = "POST") override;
  // Always throws, because the network does not support such queries.
  void fqlQuery(const QString& query, const Callback& answer) override;
  void requestNewPublishPermissions(const Callback& answer) override;
  Value userObject() const override { return user_; }
  platform::Ref<UserDesc> userDesc() const override;
  Value getSession() const override { return library().session(); }

  // Parameters of the dialog that sends a request to `users` or, if that is empty, to people
  // without the game.
  static Value request(const QString& message, const QString& title, const QStringList& users);
  static Value byName(const Value& people);
  // Wraps a callback so that it receives lists of people sorted by name.
  static Callback sorted(const Callback& answer);
  static log::Logger& logger();

 protected:
  virtual platform::SocialGraph& library() const = 0;

  // The steps of a login. A new login ends an earlier one as failed.
  void begin(const QString& appID, const Callback& onComplete, const Callback& onFail);
  void readUser(const QString& path);
  void getMeHandler(const Value& user, const Value& failure);
  void end(bool loggedIn);
  // A callback for (result, failure) that is ignored once the current login has ended.
  template <class Step>
  Callback during(Step step) {
    return platform::callback(
        this, [this, step, login = login_](const Value& result, const Value& failure) {
          if (login == login_) step(result, failure);
        });
  }

  QString appID_;

 private:
  int login_ = 0;
  Callback onComplete_;
  Callback onFail_;
  Value user_;
  // The friends who can be invited.
  Value friends_;
};

}  // namespace kit::facebookAPI
