#pragma once

#include "kit/facebookAPI/FacebookPermissionsConf.h"
#include "kit/facebookAPI/IFacebook.h"

namespace kit::facebookAPI {

// The kinds of applications. Any other word means `MOBILE`.
struct FacebookProfiler {
  inline static const QString WEB = QStringLiteral("web");
  inline static const QString MOBILE = QStringLiteral("mobile");
  inline static const QString DESKTOP = QStringLiteral("desktop");
  // The application supplies its own connection.
  inline static const QString CUSTOM = QStringLiteral("custom");
  // No social network: a made-up user and immediate answers.
  inline static const QString PROXY = QStringLiteral("proxy");
};

// The application's access to the social network. Forwards calls to the connection for its profile,
// and reports them to analytics. Each request to the graph API is answered exactly once; after 10
// seconds it fails. Pages that the player sees have no time limit.
class FacebookConnection : public IFacebook {
 public:
  explicit FacebookConnection(const QString& profile = FacebookProfiler::MOBILE,
                              const FacebookPermissionsConf& permissionConfig = {},
                              const platform::Ref<IFacebook>& iFacebook = nullptr);

  // The first connection that has logged in.
  static platform::Ref<FacebookConnection> Instance();
  // Sends "connect" at each login.
  static const platform::Ref<platform::EventDispatcher>& dispatcher();

  void init(const QString& appID, const Callback& onComplete, const Callback& onFail,
            const QString& accessToken = {}) override;
  void logout(const Callback& onComplete = {}) override;
  bool isLogged() const override { return paradigm_->isLogged(); }
  void api(const QString& path, const Callback& answer, const Value& params = {},
           const QString& requestMethod = "GET") override;
  void getAllFriends(const Callback& answer, bool checkForCache = true) override;
  void getAppUsersFriends(const Callback& answer) override;
  void getAppUsersFriendsOfOther(const QString& appID, const Callback& answer) override;
  void invite(const QString& message, const QString& title, const Callback& answer = {},
              const QStringList& users = {}) override;
  void postOnWall(const QString& message) override;
  void postOnPageWall(const QString& message, const QString& pageName) override;
  void postVideo(const QString& link, const Value& story) override;
  void postImage(const QString& imageLink, const Value& story) override;
  void achievementPublish(const QString& id, const QString& appSecret, const Callback& answer,
                          const Value& params = {}, const QString& requestMethod = "POST") override;
  void fqlQuery(const QString& query, const Callback& answer) override;
  void showDialogue(const QString& path, const Callback& answer, const Value& params = {}) override;
  void leavePage() override { paradigm_->leavePage(); }
  void requestNewPublishPermissions(const Callback& answer) override;
  Value userObject() const override { return paradigm_->userObject(); }
  platform::Ref<UserDesc> userDesc() const override { return paradigm_->userDesc(); }
  Value getSession() const override { return paradigm_->getSession(); }

 private:
  void report(const QString& label, const QString& detail = {}, const QString& more = {}) const;
  void reportLogin() const;

  const bool isReal_;
  const platform::Ref<IFacebook> paradigm_;
};

}  // namespace kit::facebookAPI
