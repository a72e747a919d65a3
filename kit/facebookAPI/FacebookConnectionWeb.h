/*
 * Declares a connection that builds on FacebookCommon and adds what differs in a browser: the
 * library to use, the login steps and the invitation dialog.
 */
#pragma once

#include "kit/facebookAPI/FacebookCommon.h"

namespace kit::facebookAPI {

// The connection of a web page, whose library shows login and dialogs itself.
class FacebookConnectionWeb : public FacebookCommon {
 public:
  void init(const QString& appID, const Callback& onComplete, const Callback& onFail,
            const QString& accessToken = {}) override;
  void getAppUsersFriendsOfOther(const QString& appID, const Callback& answer) override;
  void invite(const QString& message, const QString& title, const Callback& answer = {},
              const QStringList& users = {}) override;
  // The default method repeats the one in IFacebook, since defaults depend on the static type of
  // the caller's pointer.
  void achievementPublish(const QString& id, const QString& appSecret, const Callback& answer,
                          const Value& params = {}, const QString& requestMethod = "POST") override;
  // Always throws: not supported.
  void showDialogue(const QString& path, const Callback& answer, const Value& params = {}) override;
  // The answer is never called, so a caller must not wait for it.
  void requestNewPublishPermissions(const Callback&) override {}

 protected:
  platform::SocialGraph& library() const override;
};

}  // namespace kit::facebookAPI
