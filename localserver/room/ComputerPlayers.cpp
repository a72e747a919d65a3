/*
 * Makes up computer players from the characters in the data, keeps them in chips and lets one of
 * them speak. A new player gets an id, a name and a picture that are free at this table, then
 * passes through `keepInChips`. For small talk, a speaker is drawn first, then the last results
 * give the subject, and a line not yet in the caller's `said` is sent to every seat.
 */
#include "localserver/room/ComputerPlayers.h"

#include "localserver/Tables.h"

namespace localserver {

namespace {

// An empty `cardsLeft` means no result yet, while a 0 in it means a win. So the test is for the
// value's presence, not for the number.
bool isNew(const Seat& seat) { return !seat.cardsLeft; }

// Whether the player was left with so many cards that they counted more than once.
bool lostBadly(const Seat& seat) { return pointsFor(*seat.cardsLeft) > *seat.cardsLeft; }

// The subject of the small talk, by its name in the data.
const char* subjectFor(const Seat& speaker, const std::vector<Seat>& seats) {
  // Must come first: the other subjects read `cardsLeft`, which is certain to be there only once
  // nobody is new.
  if (std::ranges::any_of(seats, isNew)) return "greeting";
  if (speaker.cardsLeft == 0) return "won";
  if (lostBadly(speaker)) return "lostBadly";
  const auto needsComfort = [](const Seat& seat) { return seat.line && lostBadly(seat); };
  return std::ranges::any_of(seats, needsComfort) ? "comfort" : "praise";
}

}  // namespace

std::unique_ptr<Account> newComputerPlayer(World& world, const std::vector<Seat>& seats,
                                           const Value& table) {
  const auto isHere = [&](const std::function<bool(const Account& player)>& test) {
    return std::ranges::any_of(seats, [&](const Seat& seat) { return test(*seat.player); });
  };
  auto computer = std::make_unique<Account>();
  int number = 0;
  do {
    // Counts up until the id is free at this table: if b1 and b2 are seated, the new one is b3.
    computer->id = QString("b%1").arg(++number);
  } while (isHere([&](const Account& player) { return player.id == computer->id; }));
  QList<Value> characters = world.data("players")["computerPlayers"].items();
  characters.removeIf([&](const Value& character) {
    return isHere([&](const Account& player) {
      return player.nick == character["nick"].toText() ||
             player.picture() == character["portrait"].toInt();
    });
  });
  // `value` gives a default Value for an index outside the list, so running out of characters
  // doesn't read past its end.
  const Value character = characters.value(world.random(static_cast<int>(characters.size())));
  computer->nick = character["nick"].toText();
  computer->portrait = character["portrait"].toInt();
  computer->bot = true;
  // The data names a level, but the account stores experience.
  computer->experience = experienceAt(character["level"].toInt());
  computer->games = character["playerStats"]["games"].toInt();
  computer->wins = character["playerStats"]["wins"].toInt();
  computer->biggestWin = character["playerStats"]["biggestChipsWin"].toInt();
  keepInChips(world, *computer, table);
  return computer;
}

void keepInChips(World& world, Account& computer, const Value& table) {
  if (computer.chips >= minimumChips(table)) return;
  // Replaces the old chips instead of adding to them. If `kMinimumUnits` were 10 and the unit 50,
  // he would get 10 to 49 units, so 500 to 2450 chips.
  computer.chips = (kMinimumUnits + world.random(4 * kMinimumUnits)) * table["unit"].toInt();
}

void makeSmallTalk(World& world, const std::vector<Seat>& seats, QList<Value>& said) {
  QList<const Seat*> speakers;
  for (const Seat& seat : seats) {
    if (seat.isComputer()) speakers += &seat;
  }
  if (speakers.isEmpty()) return;
  const Seat& speaker = *speakers[world.random(static_cast<int>(speakers.size()))];
  const QString subject = subjectFor(speaker, seats);
  // Greetings are always spoken, remarks on the last game only about half the time.
  if (subject != "greeting" && world.random(2) == 0) return;
  QList<Value> words = world.data("players")["smallTalk"][subject].items();
  words.removeIf([&](const Value& text) { return said.contains(text); });
  // When all lines on this subject are used up, he stays silent once and everything may be said
  // again from the next call on.
  if (words.isEmpty()) return said.clear();
  said += words[world.random(static_cast<int>(words.size()))];
  for (const Seat& seat : seats) {
    // `said` keeps the text as it is in the data, and `spoken` is applied for each listener. So
    // repeats are recognised whatever form a player gets.
    seat.send(message("chatroom", Value::Member{"player", speaker.player->id},
                      Value::Member{"message", world.spoken(said.last(), *seat.player)}));
  }
}

}  // namespace localserver
