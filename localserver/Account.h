#pragma once

#include "platform/Value.h"

namespace localserver {

using platform::Value;

// The level for an amount of experience, and the experience at which a level begins.
int levelOf(qint64 experience);
qint64 experienceAt(int level);

// A player: a person or a computer player.
struct Account {
  QString id;
  QString nick;
  QString guestId;
  QString facebookId;
  // The language that the player has chosen, and the one that his game uses until its next start.
  QString locale;
  QString speaks;
  // Hashes of the latest session ids, newest last: the file must not be enough to log in.
  Value sessions = Value::list();
  bool bot = false;
  // The number of the avatar picture; if 0, `picture` derives one.
  int portrait = 0;
  // Has the developer menu. Set by an option of the server, not stored.
  bool superuser = false;
  bool bought = false;
  bool friendsSaved = false;

  qint64 chips = 0;
  qint64 coins = 0;
  // Antes paid into games that are not over. After a crash, the player gets them back.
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
  // Ids of tables and boosts that the player has unlocked with coins.
  Value openedTables = Value::list();
  Value openedBoosts = Value::list();
  qint64 doubleExperienceUntil = 0;

  // Rewards that wait to be collected, by ticket id. Those of a bonus link name it as `link`.
  Value tickets = Value::object();
  // Unpaid store orders by id, with their contents: packages may change before the payment.
  Value orders = Value::object();
  Value claimedBonuses = Value::list();
  int freeSpins = 0;
  // When the next free spin is due, if none is left.
  qint64 nextFreeSpin = 0;

  // Days are numbered as in `World::today`. The games are those of `lastDay` and the day before.
  int lastDay = 0;
  int gamesThatDay = 0;
  int gamesDayBefore = 0;
  // When the daily bonus was last collected, and when it was last checked whether to offer it.
  int dailyBonusDay = 0;
  int greetedDay = 0;
  int challengeDay = 0;
  qint64 chipsToHandOver = 0;
  // The time up to which videos have been paid. Several of them may be reported late.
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
  // Facebook users have the same picture as in the simulated network. Guests who arrive one after
  // the other get different pictures.
  int picture() const;
  int freeSpinsAt(qint64 now) const {
    return freeSpins == 0 && now >= nextFreeSpin ? 1 : freeSpins;
  }
  // The player's record in the form that clients read.
  Value record() const;
  // The record without the Facebook id, which is enough to log in. Only friends and players at the
  // same table get that id, for sending gifts.
  Value publicRecord() const;

  Value toValue() const;
  static Account fromValue(const Value& stored);
  // Sets the fields that are given, under the names that `toValue` uses.
  void change(const Value& fields);
};

}  // namespace localserver
