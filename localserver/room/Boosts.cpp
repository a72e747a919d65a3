/*
 * Decides which boosts a player can use, takes coins for them and tells which are in effect. A
 * boost with `seconds` runs by the clock and is kept in the account; any other is noted in the
 * seat's `boostsUsed` and can't be used again while it is listed there. The records and letters
 * for the client rest on the same tests as `useBoost`, so a boost shown as usable is refused only
 * for lack of coins, unless something changed in between.
 */
#include "localserver/room/Boosts.h"

namespace localserver {

namespace {

Value definitionOf(const World& world, const QString& id) {
  for (const Value& boost : world.data("boosts").items()) {
    if (boost["id"].toText() == id) return boost;
  }
  return {};
}

// Either the level or a purchase opens a boost. One for level 5 is locked for a player of level 3
// until he reaches level 5 or `openBoost` adds its id.
bool isLocked(const Account& player, const Value& boost) {
  return player.level() < boost["level"].toInt() &&
         !player.openedBoosts.items().contains(boost["id"]);
}

int secondsLeft(const World& world, const Account& player, const Value& boost) {
  if (!boost.has(u"seconds")) return 0;
  const qint64 left = player.doubleExperienceUntil - world.clock.now();
  // Rounds milliseconds up to whole seconds: 1500 give 2, and 1 still gives 1. So 0 means that the
  // time is really over, which `isUsable` relies on.
  return left > 0 ? static_cast<int>((left + 999) / 1000) : 0;
}

bool isUsable(const World& world, const Seat& seat, const Account* holderOfTwo,
              const Value& boost) {
  const QString id = boost["id"].toText();
  const bool pointless = id == "Show2Spade" ? !holderOfTwo || holderOfTwo == seat.player
                                            : id == "CardExplosion" && !seat.playsForChips;
  // A running boost can't be bought again, so its time is never extended.
  return !pointless && !isLocked(*seat.player, boost) && !seat.boostsUsed.contains(id) &&
         secondsLeft(world, *seat.player, boost) == 0;
}

}  // namespace

const Account* holderOfTwo(const std::vector<Seat>& seats, const Game& game) {
  // Hands and seats share their index, so `seats` needs an entry for each seat of the game.
  for (int seat = 0; seat < game.seats(); ++seat) {
    if (game.hand(seat).contains({kTwoOfSpades}))
      return seats[static_cast<std::size_t>(seat)].player;
  }
  return nullptr;
}

Value boostRecords(World& world, const Seat& seat, const Account* holderOfTwo) {
  const Value records = Value::list();
  for (const Value& boost : world.data("boosts").items()) {
    // Works on a copy, so that the fields for this player don't end up in the world's data.
    const Value record = boost.copy();
    record.remove(u"seconds");
    record.set("active", isUsable(world, seat, holderOfTwo, boost));
    record.set("timeLeft", secondsLeft(world, *seat.player, boost));
    record.set("locked", isLocked(*seat.player, boost));
    records.append(record);
  }
  return world.spoken(records, *seat.player);
}

// Keeps the order of the data: "lu-" means that the first boost is locked, the second usable and
// the third neither, perhaps because it is running.
QString boostStates(const World& world, const Seat& seat, const Account* holderOfTwo) {
  QString states;
  for (const Value& boost : world.data("boosts").items()) {
    if (isLocked(*seat.player, boost))
      states += 'l';
    else
      states += isUsable(world, seat, holderOfTwo, boost) ? 'u' : '-';
  }
  return states;
}

Value activeBoosts(World& world, const Seat& seat) {
  const Value active = Value::object();
  for (const Value& boost : world.data("boosts").items()) {
    const QString id = boost["id"].toText();
    // Of the boosts without `seconds`, only this one stays in effect after its use.
    const bool lasts = id == "CardExplosion" && seat.boostsUsed.contains(id);
    if (lasts || secondsLeft(world, *seat.player, boost) > 0) active.set(id, true);
  }
  return active;
}

bool useBoost(World& world, Seat& seat, const Account* holderOfTwo, const QString& id) {
  const Value boost = definitionOf(world, id);
  const int price = boost["coins"].toInt();
  // Every test comes before the coins are taken, so a refusal changes nothing.
  if (boost.isAbsent() || !isUsable(world, seat, holderOfTwo, boost) ||
      seat.player->coins < price) {
    return false;
  }
  seat.player->coins -= price;
  if (boost.has(u"seconds")) {
    // The clock counts milliseconds: 600 seconds end 600000 after now. Setting the time loses
    // nothing, as `isUsable` has made sure that none was left.
    seat.player->doubleExperienceUntil = world.clock.now() + 1000 * boost["seconds"].toInt64();
  } else {
    seat.boostsUsed.append(id);
  }
  return true;
}

bool openBoost(World& world, Account& player, const QString& id) {
  const Value boost = definitionOf(world, id);
  const int price = boost["unlockCoins"].toInt();
  // Requiring a locked boost keeps a player from paying twice, or for one that his level has
  // opened. Unlocking has its own price and doesn't use the boost.
  if (boost.isAbsent() || !isLocked(player, boost) || player.coins < price) return false;
  player.coins -= price;
  player.openedBoosts.append(boost["id"]);
  return true;
}

}  // namespace localserver
