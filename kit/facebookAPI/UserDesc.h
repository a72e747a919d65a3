#pragma once

#include "kit/facebookAPI/FacebookFields.h"
#include "kit/facebookAPI/UserPicture.h"

namespace kit::facebookAPI {

// A user of the social network. Texts that the network's record lacks are "undefined".
class UserDesc : public platform::Object {
 public:
  UserDesc(const platform::Value& record, const QString& photo);
  // Creates a user without a record of the network.
  static platform::Ref<UserDesc> createUser(const QString& userName, const QString& firstName,
                                            const QString& lastName, const QString& userID,
                                            const QString& photoURL, unsigned coins);

  // The first and last name; the minimal version is the first name alone. Without a first name, the
  // user name.
  QString getMostSutableUserName() const;
  QString getMostSutableUserNameMinimal() const;
  // 0 if the birthday has no year.
  int Age() const;

  const QString UserID;
  // The id with "fb_" before it.
  const QString SocialID;
  QString UserName;
  const QString FirstName;
  const QString LastName;
  const QString Email;
  const QString Gender;
  const QString PhotoURL;
  const platform::Ref<UserPicture> picture;
  // For the application's own use.
  unsigned Coins = 0;
  bool RecievesEmails = false;
  // The record itself, shared with the connection. What follows is read from it and may be null.
  const platform::Value userObject;

  QString MiddleName() const { return optional(FacebookFields::MIDDLE_NAME); }
  QString Birthday() const { return optional(FacebookFields::BIRTHDAY); }
  QString Locale() const { return optional(FacebookFields::LOCALE); }
  QString Website() const { return optional(FacebookFields::WEBSITE); }
  QString Link() const { return optional("link"); }
  QString third_party_id() const { return optional("third_party_id"); }

 private:
  QString optional(const QString& field) const { return userObject[field].toText(QString()); }
};

}  // namespace kit::facebookAPI
