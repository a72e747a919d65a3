#pragma once

#include "platform/Value.h"

namespace localserver {

using platform::Value;

// The level that an amount of experience gives, and where a level begins.
int levelOf(int experience);
int experienceAt(int level);

// A player: a person, or one of the computer's.
struct Account {
  QString id;
  QString nick;
  QString guestId;
  QString facebookId;
  QString locale;
  // A digest of the session id: the file must not let anybody in.
  QString session;
  bool bot = false;
  // Has the developer menu; an option of the server, not stored.
  bool superuser = false;
  // Has bought something.
  bool bought = false;
  bool friendsSaved = false;

  int chips = 0;
  int coins = 0;
  // Antes of games that are not over. They are chips again after a crash.
  int staked = 0;
  int experience = 0;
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

  // What a ticket brings, by its id.
  Value tickets = Value::object();
  // The store's product, by the id of its order.
  Value orders = Value::object();
  Value claimedBonuses = Value::list();
  int freeSpins = 0;
  // When there will be another one, if none is left.
  qint64 nextFreeSpin = 0;

  // Days count from any fixed one; games are those of the last day played and of the day before.
  int lastDay = 0;
  int gamesThatDay = 0;
  int gamesDayBefore = 0;
  int dailyBonusDay = 0;
  int challengeDay = 0;
  int chipsToHandOver = 0;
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
  int freeSpinsAt(qint64 now) const {
    return freeSpins == 0 && now >= nextFreeSpin ? 1 : freeSpins;
  }
  // As clients read it.
  Value record() const;

  Value toValue() const;
  static Account fromValue(const Value& stored);
};

}  // namespace localserver
