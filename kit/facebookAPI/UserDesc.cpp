/*
 * Turns the network's user record into a description with plain fields, and chooses the name to
 * show. Missing names fall back in steps: first and last name, first name alone, then UserName,
 * which starts as the SocialID.
 */
#include "kit/facebookAPI/UserDesc.h"

#include "platform/Date.h"

namespace kit::facebookAPI {

namespace {

// The word "null" in any letter case counts as no name, just like an empty text.
bool isName(const QString& text) { return !text.isEmpty() && text.toLower() != "null"; }

}  // namespace

// UserID must be declared before SocialID, and SocialID before UserName, because each is built
// from the one before: "42", "fb_42", "fb_42".
UserDesc::UserDesc(const platform::Value& record, const QString& photo)
    : UserID(record[FacebookFields::ID].toText()),
      SocialID("fb_" + UserID),
      UserName(SocialID),
      FirstName(record[FacebookFields::FIRST_NAME].toText()),
      LastName(record[FacebookFields::LAST_NAME].toText()),
      Email(record["email"].toText()),
      Gender(record[FacebookFields::GENDER].toText()),
      PhotoURL(photo),
      picture(platform::make<UserPicture>(photo)),
      userObject(record) {}

platform::Ref<UserDesc> UserDesc::createUser(const QString& userName, const QString& firstName,
                                             const QString& lastName, const QString& userID,
                                             const QString& photoURL, unsigned coins) {
  const auto user =
      platform::make<UserDesc>(platform::Value::object({{FacebookFields::ID, userID},
                                                        {FacebookFields::FIRST_NAME, firstName},
                                                        {FacebookFields::LAST_NAME, lastName},
                                                        {FacebookFields::GENDER, ""},
                                                        {"email", ""}}),
                               photoURL);
  // Replaces the SocialID that the constructor put there.
  user->UserName = userName;
  user->Coins = coins;
  return user;
}

QString UserDesc::getMostSutableUserName() const {
  return isName(FirstName) && isName(LastName) ? FirstName + u' ' + LastName
                                               : getMostSutableUserNameMinimal();
}

QString UserDesc::getMostSutableUserNameMinimal() const {
  return isName(FirstName) ? FirstName : UserName;
}

int UserDesc::Age() const {
  // Just the years count: "01/31/1990" read in 2020 gives 30 on every day of that year. Without a
  // third part, as in "01/31", toInt gives 0 and so does Age.
  const int year = Birthday().section(u'/', 2, 2).toInt();
  return year > 0 ? platform::Date().year() - year : 0;
}

}  // namespace kit::facebookAPI
