#pragma once

#include "client/common/Names.h"
#include "platform/Value.h"

namespace der2::common {

// The login data of a guest, and the base for that of a social player.
class SocialParameters : public platform::Object {
 public:
  SocialParameters(const QString& defaultName, const QString& firstName, const QString& lastName,
                   const QString& email, const QString& gender)
      : defaultName_(defaultName),
        firstName_(firstName),
        lastName_(lastName),
        email_(email),
        gender_(gender) {}

  // Empty for a guest.
  virtual QString socialId() const { return {}; }
  virtual Value loginParameters() const;

 private:
  QString defaultName_;
  QString firstName_;
  QString lastName_;
  QString email_;
  QString gender_;
};

class FacebookSocialParameters : public SocialParameters {
 public:
  FacebookSocialParameters(const QString& fbId, const QString& accessToken, bool like,
                           const QString& defaultName, const QString& firstName,
                           const QString& lastName, const QString& email, const QString& gender)
      : SocialParameters(defaultName, firstName, lastName, email, gender),
        fbId_(fbId),
        accessToken_(accessToken),
        like_(like) {}

  QString socialId() const override { return fbId_; }
  const QString& accessToken() const { return accessToken_; }
  // Kept, but never sent: the server always gets false.
  bool like() const { return like_; }
  Value loginParameters() const override;

 private:
  QString fbId_;
  QString accessToken_;
  bool like_;
};

}  // namespace der2::common
