/*
 * Holds the settings in one object and hands out references to its members, so an assignment
 * through an accessor changes what later requests read. apply does this for the members that an
 * application has set.
 */
#include "kit/facebookAPI/FacebookSettings.h"

#include "kit/facebookAPI/FacebookPermissionsConf.h"
#include "platform/PerRun.h"

namespace kit::facebookAPI {

namespace {

struct Settings {
  QString userFields = QStringLiteral("gender,email,first_name,last_name,name,birthday,id");
  QString friendsFields = QStringLiteral("installed,name,picture");
  QStringList permissions{"publish_stream", "user_photos",           "user_website",
                          "user_status",    "user_about_me",         "email",
                          "user_birthday",  "friends_relationships", "user_relationships"};
  QString site;
  QString graph;
};

Settings& settings() {
  // Created at the first call and shared by all the accessors.
  static platform::PerRun<Settings> settings;
  return *settings;
}

}  // namespace

QString& FacebookSettings::USER_FIELDS() { return settings().userFields; }
QString& FacebookSettings::FRIENDS_FIELDS() { return settings().friendsFields; }
QStringList& FacebookSettings::EXTENDED_PERMISSIONS() { return settings().permissions; }
QString& FacebookSettings::SITE() { return settings().site; }
QString& FacebookSettings::GRAPH() { return settings().graph; }

void FacebookSettings::apply(const FacebookPermissionsConf& wanted) {
  if (wanted.Permissions) EXTENDED_PERMISSIONS() = *wanted.Permissions;
  // An empty text is ignored here, while an empty list of permissions or friends fields does
  // replace the old one.
  if (wanted.RequestedUserFields && !wanted.RequestedUserFields->isEmpty()) {
    USER_FIELDS() = *wanted.RequestedUserFields;
  }
  // The fields "installed" and "name" become "installed,name".
  if (wanted.RequestedFriendsFields) FRIENDS_FIELDS() = wanted.RequestedFriendsFields->join(u',');
}

}  // namespace kit::facebookAPI
