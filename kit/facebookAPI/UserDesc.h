#pragma once

#include "kit/facebookAPI/UserPicture.h"

namespace kit::facebookAPI {

// A user of the social network, out of his record there. What the record lacks reads "undefined".
class UserDesc : public platform::Object {
 public:
  UserDesc(const platform::Value& record, const QString& photo);

  // The first and last name, as far as he has them; else the user name.
  QString getMostSutableUserName() const;
  QString getMostSutableUserNameMinimal() const;
  // 0 when the birthday names no year.
  int Age() const;

  const QString UserID;
  // The id with "fb_" before it.
  const QString SocialID;
  const QString UserName;
  const QString FirstName;
  const QString LastName;
  const QString Email;
  const QString Gender;
  const QString PhotoURL;
  const platform::Ref<UserPicture> picture;
  // The record itself, shared with the connection. `Birthday`, `Locale`, `Website` and `Link` are
  // read from it and may be null.
  const platform::Value userObject;

  QString Birthday() const { return optional("birthday"); }
  QString Locale() const { return optional("locale"); }
  QString Website() const { return optional("website"); }
  QString Link() const { return optional("link"); }

 private:
  QString optional(const char* field) const { return userObject[field].toText(QString()); }
};

}  // namespace kit::facebookAPI
