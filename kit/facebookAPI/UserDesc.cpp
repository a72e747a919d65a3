#include "kit/facebookAPI/UserDesc.h"

#include "platform/Date.h"

namespace kit::facebookAPI {

namespace {

bool isName(const QString& text) { return !text.isEmpty() && text.toLower() != "null"; }

}  // namespace

UserDesc::UserDesc(const platform::Value& record, const QString& photo)
    : UserID(record["id"].toText()),
      SocialID("fb_" + UserID),
      UserName(SocialID),
      FirstName(record["first_name"].toText()),
      LastName(record["last_name"].toText()),
      Email(record["email"].toText()),
      Gender(record["gender"].toText()),
      PhotoURL(photo),
      picture(platform::make<UserPicture>(photo)),
      userObject(record) {}

QString UserDesc::getMostSutableUserName() const {
  return isName(FirstName) && isName(LastName) ? FirstName + u' ' + LastName
                                               : getMostSutableUserNameMinimal();
}

QString UserDesc::getMostSutableUserNameMinimal() const {
  return isName(FirstName) ? FirstName : UserName;
}

int UserDesc::Age() const {
  const int year = Birthday().section(u'/', 2, 2).toInt();
  return year > 0 ? platform::Date().year() - year : 0;
}

}  // namespace kit::facebookAPI
