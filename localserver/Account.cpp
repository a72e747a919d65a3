/*
 * Converts a player between its fields, its stored form and the record that clients get, and
 * derives the level and the picture. `eachField` is the one list of stored fields: `toValue` walks
 * it to write and `change` walks it to read. `fromValue` applies `change` to a fresh account, so
 * fields that the input lacks keep their defaults. The `read` overloads convert by the type of the
 * field and keep numbers within its range.
 */
#include "localserver/Account.h"

#include <cmath>
#include <limits>

namespace localserver {

namespace {

constexpr int kPortraits = 12;
// Amounts up to this are exact in JSON, and adding to them cannot overflow.
constexpr qint64 kMost = qint64{1} << 53;

// Calls `visit` with the name and the value of every stored field, for reading and for writing.
template <class Player, class Visit>
void eachField(Player& player, const Visit& visit) {
  // A new field must be added here, or it is lost at the next start. The names are the keys in the
  // stored data, so renaming one drops what was saved under the old name. `bot` and `portrait` are
  // left out and so are not stored.
  visit("id", player.id);
  visit("nick", player.nick);
  visit("guestId", player.guestId);
  visit("facebookId", player.facebookId);
  visit("locale", player.locale);
  visit("speaks", player.speaks);
  visit("sessions", player.sessions);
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
  visit("greetedDay", player.greetedDay);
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
void read(const Value& stored, qint64& field) {
  // A negative amount becomes 0 and one above the limit is cut to it, so damaged input can't bring
  // in an amount that later sums would overflow.
  field = std::clamp<qint64>(stored.toInt64(), 0, kMost);
}
void read(const Value& stored, int& field) {
  const qint64 most = std::numeric_limits<int>::max();
  // Clamped before the cast, which would turn 2147483648 into a negative number.
  field = static_cast<int>(std::clamp<qint64>(stored.toInt64(), 0, most));
}
void read(const Value& stored, Value& field) {
  // A value of another kind is ignored, so a number can't take the place of a list that other code
  // goes through. The copy keeps later changes of the account out of the input.
  if (stored.kind() == field.kind()) field = stored.copy();
}

}  // namespace

// Level 1 begins at 0, level 2 at 100 and level 3 at 300. The 64-bit factor stands first so that
// the whole product is computed in 64 bits.
qint64 experienceAt(int level) { return qint64{50} * level * (level - 1); }

// For 300 the root is 5, which gives level 3; for 299 the result is about 2.996, cut to 2. The
// experience must not be negative, or the root may not exist.
int levelOf(qint64 experience) {
  // `experienceAt`, solved for the level.
  return static_cast<int>((1 + std::sqrt(1 + static_cast<double>(experience) / 12.5)) / 2);
}

int Account::picture() const {
  if (portrait > 0) return portrait;
  // Id 1001 gives 1001 % 12 + 1 = 6. Text that doesn't fit an `int` counts as 0 and gives picture
  // 1.
  return (facebookId.isEmpty() ? id : facebookId).toInt() % kPortraits + 1;
}

// With 150 experience the player is at level 2, which runs from 100 to 300, and `nextChipsBonus`
// is 100 * 3 = 300.
Value Account::record() const {
  return Value::object(
      {{"id", id},
       {"nick", nick},
       {"avatarURL", QString("{static}/avatars/%1.png").arg(picture())},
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

Value Account::publicRecord() const {
  const Value all = record();
  // `record` builds a new object for each call, so the removal affects no other record.
  all.remove(u"socials");
  return all;
}

Value Account::toValue() const {
  const Value stored = Value::object();
  eachField(*this, [&](const char* name, const auto& field) { stored.set(name, field); });
  return stored;
}

Account Account::fromValue(const Value& stored) {
  Account account;
  account.change(stored);
  return account;
}

void Account::change(const Value& fields) {
  eachField(*this, [&](const char* name, auto& field) {
    if (fields.has(QString(name))) read(fields[name], field);
  });
}

}  // namespace localserver
