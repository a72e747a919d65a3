/*
 * Keys for reading and building a user's record, kept as shared strings. UserDesc uses several of
 * them to pick values out of the record. FacebookSettings spells its default field lists as plain
 * text, so a key changed here must be changed there too.
 */
#pragma once

#include <QString>

namespace kit::facebookAPI {

// Possible fields in the social network's record of a user.
struct FacebookFields {
  // Being inline, each constant is one object for the whole program, however many files include
  // the header. UserDesc puts "fb_" before the value of this field: "42" gives the SocialID
  // "fb_42".
  inline static const QString ID = QStringLiteral("id");
  inline static const QString NAME = QStringLiteral("name");
  // UserDesc joins it with the last name for display, unless either is empty or "null".
  inline static const QString FIRST_NAME = QStringLiteral("first_name");
  inline static const QString MIDDLE_NAME = QStringLiteral("middle_name");
  inline static const QString LAST_NAME = QStringLiteral("last_name");
  inline static const QString GENDER = QStringLiteral("gender");
  inline static const QString LOCALE = QStringLiteral("locale");
  inline static const QString LANGUAGES = QStringLiteral("languages");
  inline static const QString AGE_RANGE = QStringLiteral("age_range");
  // The constant and its text differ. In a friend's record, "true" marks someone who has the game.
  inline static const QString APP_INSTALLED = QStringLiteral("installed");
  inline static const QString TIMEZONE = QStringLiteral("timezone");
  inline static const QString UPDATED_TIME = QStringLiteral("updated_time");
  inline static const QString VERIFIED = QStringLiteral("verified");
  inline static const QString BIO = QStringLiteral("bio");
  // Month first, as in "01/31/1990".
  inline static const QString BIRTHDAY = QStringLiteral("birthday");
  inline static const QString CURRENCY = QStringLiteral("currency");
  inline static const QString DEVICES = QStringLiteral("devices");
  inline static const QString EDUCATION = QStringLiteral("education");
  inline static const QString HOMETOWN = QStringLiteral("hometown");
  inline static const QString LOCATION = QStringLiteral("location");
  inline static const QString POLITICAL = QStringLiteral("political");
  inline static const QString PAYMENT_PRICEPOINTS = QStringLiteral("payment_pricepoints");
  inline static const QString FAV_ATHLETES = QStringLiteral("favorite_athletes");
  inline static const QString QUOTES = QStringLiteral("quotes");
  inline static const QString RELATIONSHIP_STATUS = QStringLiteral("relationship_status");
  inline static const QString RELIGION = QStringLiteral("religion");
  inline static const QString SECURITY_SETTINGS = QStringLiteral("security_settings");
  inline static const QString SIGNIFICANT_OTHER = QStringLiteral("significant_other");
  inline static const QString WORK = QStringLiteral("work");
  inline static const QString WEBSITE = QStringLiteral("website");
  inline static const QString URL = QStringLiteral("url");
  // Part of the default friends fields, but not of the default user fields.
  inline static const QString PICTURE = QStringLiteral("picture");
};

}  // namespace kit::facebookAPI
