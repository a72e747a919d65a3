#include "localserver/Account.h"

namespace localserver {

namespace {

constexpr int kPortraits = 7;

// Every stored field with its name, for reading and writing alike.
template <class Player, class Visit>
void eachField(Player& player, const Visit& visit) {
  visit("id", player.id);
  visit("nick", player.nick);
  visit("guestId", player.guestId);
  visit("facebookId", player.facebookId);
  visit("locale", player.locale);
  visit("session", player.session);
  visit("bought", player.bought);
  visit("friendsSaved", player.friendsSaved);
  visit("chips", player.chips);
  visit("coins", player.coins);
  visit("staked", player.staked);
  visit("experience", player.experience);
  visit("games", player.games);
  visit("wins", player.wins);
  visit("biggestWin", player.biggestWin);
  visit("friendsCount", player.friendsCount);
  visit("options", player.options);
  visit("openedTables", player.openedTables);
  visit("openedBoosts", player.openedBoosts);
  visit("doubleExperienceUntil", player.doubleExperienceUntil);
  visit("tickets", player.tickets);
  visit("orders", player.orders);
  visit("claimedBonuses", player.claimedBonuses);
  visit("freeSpins", player.freeSpins);
  visit("nextFreeSpin", player.nextFreeSpin);
  visit("lastDay", player.lastDay);
  visit("gamesThatDay", player.gamesThatDay);
  visit("gamesDayBefore", player.gamesDayBefore);
  visit("dailyBonusDay", player.dailyBonusDay);
  visit("challengeDay", player.challengeDay);
  visit("chipsToHandOver", player.chipsToHandOver);
  visit("lastVideo", player.lastVideo);
  visit("quest", player.quest);
  visit("inbox", player.inbox);
  visit("giftsDay", player.giftsDay);
  visit("giftsSentTo", player.giftsSentTo);
  visit("invitedFriends", player.invitedFriends);
  visit("invitationsSent", player.invitationsSent);
  visit("mayPublish", player.mayPublish);
  visit("posts", player.posts);
}

void read(const Value& stored, QString& field) { field = stored.toText(); }
void read(const Value& stored, bool& field) { field = stored.toFlag(); }
void read(const Value& stored, int& field) { field = stored.toInt(); }
void read(const Value& stored, qint64& field) { field = stored.toInt64(); }
void read(const Value& stored, Value& field) {
  if (stored.kind() == field.kind()) field = stored;
}

}  // namespace

int experienceAt(int level) { return 50 * level * (level - 1); }

int levelOf(int experience) {
  int level = 1;
  while (experience >= experienceAt(level + 1)) ++level;
  return level;
}

Value Account::record() const {
  const int portrait = static_cast<int>(qHash(id, size_t{0}) % kPortraits) + 1;
  return Value::object(
      {{"id", id},
       {"nick", nick},
       {"avatarURL", QString("{static}/avatars/%1.png").arg(portrait)},
       {"level", level()},
       {"experience", experience},
       {"levelExpStart", experienceAt(level())},
       {"levelExpStop", experienceAt(level() + 1)},
       {"chips", chips},
       {"coins", coins},
       {"nextChipsBonus", 100 * (level() + 1)},
       {"nextCoinsBonus", 1},
       {"numInvitationsSent", invitationsSent},
       {"numBuddies", friendsCount},
       {"lastSeenMinutes", 0},
       {"playerStats",
        Value::object({{"games", games}, {"wins", wins}, {"biggestChipsWin", biggestWin}})},
       {"bAllowGift", options["sendingGifts"].toFlag()},
       {"superuser", superuser},
       {"bot", bot},
       {"askToLike", false},
       {"socials", facebookId.isEmpty() ? Value() : Value::object({{"fbId", facebookId}})}});
}

Value Account::toValue() const {
  const Value stored = Value::object();
  eachField(*this, [&](const char* name, const auto& field) { stored.set(name, field); });
  return stored;
}

Account Account::fromValue(const Value& stored) {
  Account account;
  eachField(account, [&](const char* name, auto& field) {
    if (stored.has(QString(name))) read(stored[name], field);
  });
  return account;
}

}  // namespace localserver
