#pragma once

#include "platform/Value.h"

namespace localserver {

using platform::Value;

// The level that an amount of experience gives, and where a level begins.
int levelOf(qint64 experience);
qint64 experienceAt(int level);

// A player: a person, or one of the computer's.
struct Account {
  QString id;
  QString nick;
  QString guestId;
  QString facebookId;
  // What he has chosen; and what his game speaks, which changes with its next start.
  QString locale;
  QString speaks;
  // Digests of the latest session ids, the newest last: the file must not let anybody in.
  Value sessions = Value::list();
  bool bot = false;
  // The number of a picture; 0 leaves it to `picture`.
  int portrait = 0;
  // Has the developer menu; an option of the server, not stored.
  bool superuser = false;
  // Has bought something.
  bool bought = false;
  bool friendsSaved = false;

  qint64 chips = 0;
  qint64 coins = 0;
  // Antes of games that are not over. They are chips again after a crash.
  qint64 staked = 0;
  qint64 experience = 0;
  int games = 0;
  int wins = 0;
  int biggestWin = 0;
  int friendsCount = 0;

  Value options = Value::object({{"autoPass", false},
                                 {"sound", true},
                                 {"music", true},
                                 {"quickPlay", false},
                                 {"sendingGifts", true}});
  // Ids of what was opened for coins.
  Value openedTables = Value::list();
  Value openedBoosts = Value::list();
  qint64 doubleExperienceUntil = 0;

  // What a ticket brings, by its id; with the `link` that it came by.
  Value tickets = Value::object();
  // What was ordered in the store and is not paid yet, by the id of the order: packages may change
  // before it is.
  Value orders = Value::object();
  Value claimedBonuses = Value::list();
  int freeSpins = 0;
  // When there will be another one, if none is left.
  qint64 nextFreeSpin = 0;

  // Days count from any fixed one; games are those of the last day played and of the day before.
  int lastDay = 0;
  int gamesThatDay = 0;
  int gamesDayBefore = 0;
  // When he last collected the daily bonus, and when he last heard of it.
  int dailyBonusDay = 0;
  int greetedDay = 0;
  int challengeDay = 0;
  qint64 chipsToHandOver = 0;
  qint64 lastVideo = 0;

  Value quest =
      Value::object({{"like", false}, {"invite", false}, {"share", false}, {"buy", false}});
  Value inbox = Value::list();
  int giftsDay = 0;
  Value giftsSentTo = Value::list();
  Value invitedFriends = Value::list();
  int invitationsSent = 0;
  bool mayPublish = false;
  Value posts = Value::list();

  int level() const { return levelOf(experience); }
  // The one that the social network has of him; else guests who come one after the other differ.
  int picture() const;
  int freeSpinsAt(qint64 now) const {
    return freeSpins == 0 && now >= nextFreeSpin ? 1 : freeSpins;
  }
  // As clients read it.
  Value record() const;
  // The same for everybody: without the ids of social networks, which are enough to log in.
  Value publicRecord() const;

  Value toValue() const;
  static Account fromValue(const Value& stored);
  // Takes over those fields that are there, under the names of `toValue`.
  void change(const Value& fields);
};

}  // namespace localserver
