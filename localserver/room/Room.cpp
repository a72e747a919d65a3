/*
 * Runs a card table as a chain of timed steps: wait for guests, count down, deal, take turns, show
 * the result, and start over. Each step schedules the next one on the world's clock, and requests
 * from guests come in between through `hear`, which looks up the matching action. A seat's
 * position in `seats_` is also its hand's index in `game_`, so seats are added and removed only
 * while no game is set. A guest who goes during a game loses only his line; the room plays his
 * cards until the game is over.
 */
#include "localserver/room/Room.h"

#include "localserver/DailyPrizes.h"
#include "localserver/Tables.h"
#include "localserver/room/Boosts.h"
#include "localserver/room/ComputerPlayers.h"
#include "localserver/room/Payout.h"
#include "localserver/rules/Strategy.h"

namespace localserver {

namespace {

using Member = Value::Member;

constexpr int kLongestChat = 200;

Value idList(Cards cards) {
  const Value list = Value::list();
  for (const QString& id : cards.ids()) list.append(id);
  return list;
}

Value combinationLists(const QList<Combination>& choices) {
  const Value lists = Value::object();
  for (const KindName& kind : kKinds) {
    const Value sets = Value::list();
    for (const Combination& choice : choices) {
      if (choice.kind == kind.kind) sets.append(idList(choice.cards));
    }
    // Kinds without a choice are left out, so a player who can only pass gets an empty object.
    if (sets.size() > 0) lists.set(kind.id, sets);
  }
  return lists;
}

}  // namespace

Room::Room(World& world, const Times& times, Rules rules, std::function<void()> emptied)
    : world_(world), times_(times), rules_(std::move(rules)), emptied_(std::move(emptied)) {}

// Pending steps hold a pointer to this room and must not run after it is gone.
Room::~Room() { world_.clock.forget(this); }

// False from the deal until `endSummary`, even if guests have gone, because the seats must keep
// matching the hands.
bool Room::hasFreeSeat() const { return !game_ && static_cast<int>(seats_.size()) < rules_.seats; }

int Room::guests() const {
  return static_cast<int>(
      std::count_if(seats_.begin(), seats_.end(), [](const Seat& seat) { return seat.line; }));
}

// The pointer leads into `seats_` and is good only until a seat is added or removed.
Seat* Room::seatOf(const Line& line) {
  const auto found = std::find_if(seats_.begin(), seats_.end(),
                                  [&](const Seat& seat) { return seat.line == &line; });
  return found == seats_.end() ? nullptr : &*found;
}

// Callers treat this as the room's one pending step: `dismiss` and `comeBack` call it during a
// turn to give that turn a new end.
void Room::wait(int milliseconds, void (Room::*next)()) {
  world_.clock.after(this, milliseconds, [this, next] { (this->*next)(); });
}

// Needs a free seat, which the caller checks. A full table starts the countdown at once. Otherwise
// only the first guest starts the wait, so that later ones do not prolong it.
void Room::sit(Line& line, Account& player) {
  // Removes a computer player with the same picture; another one will take the seat.
  std::erase_if(seats_, [&](const Seat& seat) {
    return seat.isComputer() && seat.player->picture() == player.picture();
  });
  Seat seat;
  seat.player = &player;
  seat.line = &line;
  // Only levels gained during this visit are announced as new.
  seat.levelTold = player.level();
  seats_.push_back(std::move(seat));
  tellDefinitions(seats_.back());
  tellPlayers();
  // A game that the player has left may have cost him chips since his client was last told.
  tellChips(seats_.back(), player.chips);
  if (!hasFreeSeat()) {
    startCountdown();
  } else if (guests() == 1) {
    waitForPlayers();
  }
}

void Room::lost(Line& line) {
  // Unlike `closed`, this charges nothing and leaves the player's own account in the seat, so the
  // result of the game is booked to him.
  if (Seat* seat = seatOf(line)) dismiss(*seat);
}

void Room::closed(Line& line) {
  if (Seat* seat = seatOf(line)) leaveFor(*seat, priceOfLeaving(*seat));
}

int Room::mayCost(const Account& player) const {
  // Searches by account, not by line, so it also finds a player whose connection broke. After
  // `handOver` the seat holds another account, and the player is no longer found.
  const auto seat = std::ranges::find(seats_, &player, &Seat::player);
  return seat == seats_.end() ? 0 : priceOfLeaving(*seat);
}

void Room::giveUp(const Account& player) {
  const auto seat = std::ranges::find(seats_, &player, &Seat::player);
  if (seat == seats_.end()) return;
  // Has to come before `dismiss`, which clears the line and may remove the seat.
  seat->send(farewell(world_, player, "{gametable_otherDevice}"));
  dismiss(*seat);
}

void Room::tellAll(const Value& message) const {
  for (const Seat& seat : seats_) seat.send(message);
}

// Between games.

void Room::waitForPlayers() {
  if (!hasFreeSeat()) return startCountdown();
  wait(times_.freeSeatsFill, &Room::startCountdown);
}

void Room::freeSeats() {
  // Computer players stay for the next game. Seats without a line whose account is not a bot are
  // dropped.
  std::erase_if(seats_, [](const Seat& seat) { return !seat.line && !seat.player->bot; });
}

// Runs only without a game, since it removes seats. A running countdown is called off, and the
// wait for players begins again with the computer players who stayed.
void Room::regroup() {
  freeSeats();
  tellPlayers();
  if (std::exchange(countingDown_, false)) tellAll(message("countdownCancel"));
  if (isEmpty()) return emptied_();
  waitForPlayers();
}

void Room::fillSeats() {
  if (!hasFreeSeat()) return;
  while (hasFreeSeat()) {
    Seat seat;
    seat.computer = newComputerPlayer(world_, seats_, table());
    // The seat owns the account through `computer`, and `player` points to it. Moving the seat
    // into the vector does not move the account, so the pointer stays good.
    seat.player = seat.computer.get();
    seats_.push_back(std::move(seat));
  }
  tellPlayers();
}

// Fills the table first, so that guests see who will play while the countdown runs. The countdown
// is split into two waits: by default 1500 ms until `talk` and 3500 ms from there to `startGame`.
void Room::startCountdown() {
  fillSeats();
  countingDown_ = true;
  tellAll(message("countdownStart", Member{"duration", times_.countdown / 1000}));
  wait(times_.smallTalk, &Room::talk);
}

void Room::talk() {
  // Practice has no chat.
  if (unit() > 0) makeSmallTalk(world_, seats_, said_);
  wait(times_.countdown - times_.smallTalk, &Room::startGame);
}

// Works in two passes: `sendAway` only clears the line, so the loop can go on, and `freeSeats`
// removes the seats afterwards.
void Room::sendAwayWhoCannotPlay() {
  for (Seat& seat : seats_) {
    if (!seat.line) continue;
    if (seat.line->isGone()) {
      sendAway(seat, farewell(world_, *seat.player, "{gametable_socketDisconnected}"));
    } else if (seat.player->chips < chipsForGame(table())) {
      sendAway(seat,
               farewell(world_, *seat.player, "{TableView_NotEnoughChips}", shownMinimum(table())));
    }
  }
  freeSeats();
}

void Room::startGame() {
  // From here on `regroup` has no countdown to cancel.
  countingDown_ = false;
  sendAwayWhoCannotPlay();
  if (isEmpty()) return emptied_();
  // Computer players replace guests who were sent away, so that nobody has to wait.
  fillSeats();
  tellAll(message("gameStart"));
  // Before the chips are told below, so that guests see their balance without the ante.
  takeAntes();
  game_.emplace(deal(rules_.seats, rules_.cards, world_.generator()));
  for (const Seat& seat : seats_) {
    tellCards(seat);
    tellChips(seat, seat.player->chips);
  }
  tellPlayers();
  for (Seat& seat : seats_) {
    tellBoosts(seat);
    seat.send(message("doubleResults", Member{"enabled", false}));
  }
  // Keeps `acting` null, so that no move is accepted and a guest who leaves does not set off a
  // turn before the cards have arrived.
  dealing_ = true;
  wait(times_.deal, &Room::announceTurn);
}

void Room::takeAntes() {
  const int ante = kAnteUnits * unit();
  for (Seat& seat : seats_) {
    if (seat.isComputer()) keepInChips(world_, *seat.player, table());
    seat.boostsUsed.clear();
    seat.tookPart = false;
    // With a unit of 0 the ante is 0 too, and the game is practice.
    seat.playsForChips = ante > 0;
    // Taken before the ante is deducted, because `Payout.cpp` compares it with the balance after
    // the game to see whether a win made the next table easy to afford.
    seat.chipsBeforeGame = seat.player->chips;
    seat.player->chips -= ante;
    seat.player->staked += ante;
  }
  world_.accounts.changed();
}

// In a game.

void Room::announceTurn() {
  dealing_ = false;
  // The number goes on from game to game. `makeAction` compares it, so a tap meant for turn 7 is
  // refused once turn 8 has begun.
  ++turn_;
  tellTurn();
}

// A boost may have run out or been opened by a new level, or the two of spades been played.
void Room::tellChangedBoosts() {
  // Compares the current states with what `tellBoosts` last sent to each seat, so that a turn
  // without changes sends nothing.
  const Account* const holder = holderOfTwo(seats_, *game_);
  bool changed = false;
  for (Seat& seat : seats_) {
    if (seat.boostsTold == boostStates(world_, seat, holder)) continue;
    tellBoosts(seat);
    changed = true;
  }
  // The other players see which boosts are in effect.
  if (changed) tellPlayers();
}

// Also used to repeat a turn, as in `comeBack`. The number stays the same then, but the time
// starts anew.
void Room::tellTurn() {
  tellChangedBoosts();
  const Seat& acting = seatAt(game_->seat());
  for (const Seat& seat : seats_) {
    if (!seat.line) continue;
    // Each guest gets the combinations of his own hand, also when another player has the turn.
    seat.send(message("turn", Member{"turn", turn_}, Member{"player", acting.player->id},
                      Member{"duration", turnOf(acting) / 1000},
                      Member{"canPass", game_->canPass()},
                      Member{"combinations", combinationLists(game_->choices(indexOf(seat)))}));
  }
  wait(timeForTurn(), &Room::actForPlayer);
}

// By default a guest has 15000 + 1000 = 16000 ms, or 3000 + 1000 = 4000 ms if he is away and other
// guests wait. A seat without a line gets the thinking time of a computer player.
int Room::timeForTurn() {
  const Seat& seat = seatAt(game_->seat());
  if (!seat.line) {
    return times_.thinkLeast + world_.random(times_.thinkMost - times_.thinkLeast + 1);
  }
  return passesByItself(seat) ? times_.autoPass : turnOf(seat) + times_.grace;
}

bool Room::passesByItself(const Seat& seat) const {
  // A player who must lead cannot pass, so he always gets his full time.
  return seat.player->options["autoPass"].toFlag() && game_->canPass() &&
         game_->choices(indexOf(seat)).isEmpty();
}

// Ends a turn in which no move came. A guest who let his time run out is marked as away; one who
// passes by himself is not. An answering guest then passes if he may and otherwise plays his
// weakest card, while `chooseMove` decides for the others. No cards means a pass.
void Room::actForPlayer() {
  Seat& seat = seatAt(game_->seat());
  Cards cards;
  if (seat.line && !passesByItself(seat)) setAfk(seat, true);
  // For a guest who was cut off, the room plays like a computer player.
  if (!seat.answers()) {
    cards = chooseMove(*game_, hesitationAt(table()), world_.generator());
  } else if (!game_->canPass()) {
    cards = {game_->hand(game_->seat()).weakest()};
  }
  if (cards.isEmpty()) return pass(seat);
  game_->play(cards);
  announcePlay(seat, cards, !seat.player->bot);
}

// Expects that the cards have already been played, since it reports the size of the remaining hand
// and checks whether the game is over.
void Room::announcePlay(Seat& seat, Cards cards, bool byRoom) {
  tellAll(message("play", Member{"player", seat.player->id}, Member{"cards", idList(cards)},
                  Member{"onhand", game_->hand(indexOf(seat)).size()}, Member{"autoPlay", byRoom}));
  tellCards(seat);
  game_->isOver() ? endGame() : announceTurn();
}

void Room::pass(Seat& seat) {
  game_->pass();
  tellAll(message("pass", Member{"player", seat.player->id}));
  // If the next player may not pass, he leads a new round and the old cards go.
  if (!game_->canPass()) tellAll(message("clearTable"));
  announceTurn();
}

// Books the result at once, so that it also counts for players who leave while the last cards are
// shown.
void Room::endGame() {
  // Comes before `bookScores`, so the chips of a new level are in the balance that limits a debt.
  for (Seat& seat : seats_) gainExperience(world_, seat, *game_, indexOf(seat));
  const Value scores = bookScores(seats_, *game_, table());
  for (const Seat& seat : seats_) {
    if (seat.isComputer()) continue;
    const bool won = indexOf(seat) == game_->winner();
    // The first entry of the scores is read as the winner's, whose chips are the whole pot. The
    // others count with 0.
    countGameOfDay(world_, *seat.player, won ? scores.at(0)["chips"].toInt() : 0);
  }
  world_.accounts.changed();
  world_.clock.after(this, times_.lastCards, [=, this] { tellResult(scores); });
  // The game no longer counts as running, so a room without guests can be given up now.
  if (isEmpty()) emptied_();
}

void Room::tellResult(const Value& scores) {
  tellAll(message("playerWins", Member{"player", seatAt(game_->winner()).player->id}));
  // All seats hear of their experience before the first `tellGains`, which marks the level as
  // told.
  for (const Seat& seat : seats_) tellExperience(seat);
  tellAll(message("scores", Member{"scores", scores}));
  bool hasNews = false;
  for (Seat& seat : seats_) {
    // `|=` does not short-circuit, so every seat is told even after one has news.
    hasNews |= tellGains(world_, seat, table(), indexOf(seat) == game_->winner());
  }
  // With news, the summary takes 5000 + 4000 = 9000 ms by default; without, the next round begins
  // after 5000 ms.
  wait(times_.newLevel, hasNews ? &Room::tellNewLevels : &Room::endSummary);
}

void Room::tellNewLevels() {
  for (const Seat& seat : seats_) tellLevelGains(seat);
  wait(times_.summary - times_.newLevel, &Room::endSummary);
}

void Room::endSummary() {
  // Has to come first: `regroup` removes seats, which no game may refer to by index any more.
  game_.reset();
  for (Seat& seat : seats_) {
    if (!seat.line) continue;
    if (seat.leavesAfterGame) {
      sendAway(seat, message("kicked"));
    } else if (seat.afk && !seat.tookPart) {
      // Otherwise a player who is away would lose chips in one game after the other.
      sendAway(seat,
               farewell(world_, *seat.player,
                        seat.answers() ? "{gametable_away}" : "{gametable_socketDisconnected}"));
    } else {
      seat.send(message("phaseEnd", Member{"phase", "score"}));
      // Another game, which went on after a lost connection, may have ended meanwhile.
      tellChips(seat, seat.player->chips);
    }
  }
  regroup();
}

// What guests ask for.

const QHash<QString, Room::Action>& Room::actions() {
  static const QHash<QString, Action> actions{
      {"MakeAction", &Room::makeAction},
      {"chatroom", &Room::chat},
      {"UseBoost", &Room::useBoost},
      {"unlockBoost", &Room::unlockBoost},
      {"UseDoubleResults", &Room::doubleResults},
      {"leaveRoom", &Room::leave},
      {"setLeaveTableOnGameEnd", &Room::leaveAfterGame},
      {"ping", &Room::comeBack},
  };
  return actions;
}

// Returns true also for an unknown request from a seated guest: the lookup then gives a null
// action and nothing happens. The action may remove the seat, so it is not used afterwards.
bool Room::hear(Line& line, const Value& message) {
  Seat* seat = seatOf(line);
  if (!seat) return false;
  if (const Action action = actions().value(message["template"].toText())) {
    (this->*action)(*seat, message);
  }
  return true;
}

void Room::makeAction(Seat& seat, const Value& request) {
  const auto refuse = [&](const char* error) {
    seat.send(message("MakeAction", Member{"errors", Value::list({error})}));
  };
  // Called only once the move is known to be allowed. The answer goes out before the move is
  // announced to all, and a refused move neither counts as taking part nor ends the absence.
  const auto accept = [&] {
    seat.send(message("MakeAction"));
    seat.tookPart = true;
    setAfk(seat, false);
  };
  if (!hasTurn(seat) || request["turn"].toInt() != turn_) return refuse("NotYourTurn");
  if (request["action"].toText() == "pass") {
    if (!game_->canPass()) return refuse("CannotPass");
    accept();
    return pass(seat);
  }
  const auto cards = Cards::fromIds(request["cards"].toText().split(','));
  // `play` both checks and makes the move. Ids that do not form valid cards are refused in the
  // same way.
  if (!cards || !game_->play(*cards)) return refuse("IllegalCards");
  accept();
  announcePlay(seat, *cards, false);
}

void Room::chat(Seat& seat, const Value& request) {
  const QString text = request["message"].toText(QString()).trimmed().left(kLongestChat);
  // Text is trimmed and then cut to 200 UTF-16 units; a message of blanks only is dropped.
  if (text.isEmpty()) return;
  tellAll(message("chatroom", Member{"player", seat.player->id}, Member{"message", text}));
}

void Room::useBoost(Seat& seat, const Value& request) {
  if (!isPlaying()) return;
  const QString id = request["boostId"].toText();
  const Account* const holder = holderOfTwo(seats_, *game_);
  // A tap from before the connection stalled may arrive when the player has gone.
  const bool used = seat.answers() && localserver::useBoost(world_, seat, holder, id);
  if (used) {
    // The effect of this boost appears at the player who holds the two of spades, not at the one
    // who used it.
    const Account& shownAt = id == "Show2Spade" ? *holder : *seat.player;
    seat.send(message("boostEffect", Member{"boostId", id}, Member{"player", shownAt.id}));
  }
  world_.accounts.changed();
  tellBoosts(seat);
  if (used) tellPlayers();
}

void Room::unlockBoost(Seat& seat, const Value& request) {
  openBoost(world_, *seat.player, request["boostId"].toText());
  world_.accounts.changed();
  tellBoosts(seat);
}

void Room::tellBoosts(Seat& seat) {
  // Boosts are only shown during a game.
  if (isPlaying()) {
    const Account* const holder = holderOfTwo(seats_, *game_);
    // Remembers what was sent, for the comparison in `tellChangedBoosts`.
    seat.boostsTold = boostStates(world_, seat, holder);
    seat.send(message("boosts", Member{"boosts", boostRecords(world_, seat, holder)}));
  }
  // Always sent, since the client has already deducted a price.
  seat.send(message("onPlayerCoinsChange", Member{"newValue", seat.player->coins}));
}

// The stake is never doubled, and no screen has the button, but the request gets an answer.
void Room::doubleResults(Seat& seat, const Value&) {
  tellAll(message("doubleResultsButtonStatus", Member{"userId", seat.player->id}));
  seat.send(message("doubleResults", Member{"enabled", false}));
}

void Room::leave(Seat& seat, const Value& request) {
  const int price = priceOfLeaving(seat);
  // Leaving with a debt takes consent. With a debt of 120, the first request gets success false
  // and the price; a second one with `acceptConditions` set is carried out.
  const bool leaves = price == 0 || request["acceptConditions"].toFlag();
  seat.send(message("leaveRoom", Member{"success", leaves}, Member{"chipsCredit", price},
                    Member{"errors", Value::list()}));
  if (leaves) leaveFor(seat, price);
}

int Room::priceOfLeaving(const Seat& seat) const {
  // The ante is not part of the price, as it was taken at the start. Once the last card is played,
  // the result is booked and leaving is free.
  return isPlaying() ? debtOf(seat, *game_, indexOf(seat), table()) : 0;
}

void Room::leaveFor(Seat& seat, int price) {
  // The order matters: the price goes to the player's own account, then the seat changes to
  // another account, and only then is the line cleared.
  seat.player->chips -= price;
  if (isPlaying()) handOver(seat);
  dismiss(seat);
}

void Room::leaveAfterGame(Seat& seat, const Value& request) {
  seat.leavesAfterGame = request["value"].toFlag();
  // During a game the wish is only noted, and `endSummary` acts on it. Between games the guest
  // goes at once.
  if (game_ || !seat.leavesAfterGame) return;
  seat.send(message("kicked"));
  dismiss(seat);
}

void Room::comeBack(Seat& seat, const Value&) {
  if (!seat.afk) return;
  setAfk(seat, false);
  // The player gets the full time for his turn again.
  if (hasTurn(seat)) tellTurn();
}

void Room::tellDefinitions(const Seat& seat) const {
  const Value combinations = Value::list();
  for (const KindName& kind : kKinds) {
    combinations.append(Value::object({{"id", kind.id}, {"name", kind.name}}));
  }
  const Value spoken = world_.spoken(combinations, *seat.player);
  const Value record = tableRecord(world_, *seat.player, table());
  const auto member = [&](const char* key) { return Member{key, record[key]}; };
  seat.send(message("definitions", Member{"cards", idList(Cards::all())},
                    Member{"tableDefinition",
                           Value::object({member("unit"), member("ante"), member("colorIndex"),
                                          member("backgroundPath"), Member{"color", "#104020"}})},
                    Member{"autoPassDuration", times_.autoPass / 1000}, Member{"frozenChips", 0},
                    Member{"combinations", spoken}));
}

void Room::tellPlayers() {
  const Value players = Value::list();
  for (const Seat& seat : seats_) {
    const Value record = seat.player->record();
    record.set("activeBoosts", activeBoosts(world_, seat));
    players.append(record);
  }
  tellAll(message("players", Member{"total", rules_.seats}, Member{"players", players}));
}

void Room::tellCards(const Seat& seat) const {
  const Value hands = Value::list();
  for (const Seat& other : seats_) {
    // Other hands are sent only as card counts, so that no client learns their cards.
    hands.append(Value::object(
        {{"player", other.player->id}, {"cards", game_->hand(indexOf(other)).size()}}));
  }
  seat.send(message("cards", Member{"cards", idList(game_->hand(indexOf(seat)))},
                    Member{"hands", hands}));
}

void Room::setAfk(Seat& seat, bool afk) {
  if (std::exchange(seat.afk, afk) == afk) return;
  tellAll(message("afk", Member{"player", seat.player->id}, Member{"afk", afk}));
}

// The new account takes the same id, nick and picture, so for the other clients the player is
// still there.
void Room::handOver(Seat& seat) {
  const int ante = kAnteUnits * unit();
  auto house = std::make_unique<Account>();
  house->id = seat.player->id;
  house->nick = seat.player->nick;
  house->portrait = seat.player->picture();
  house->experience = seat.player->experience;
  // Enough to pay the worst loss in full, because `debtOf` limits a debt to the balance.
  house->chips = std::max<qint64>(seat.player->chips, kWorstLoss * unit());
  house->staked = ante;
  // The stake moves along with the seat, since `bookScores` takes the ante off whichever account
  // sits there.
  seat.player->staked -= ante;
  seat.player = house.get();
  seat.computer = std::move(house);
  world_.accounts.changed();
}

void Room::dismiss(Seat& seat) {
  // Cleared first, because `timeForTurn` and `isEmpty` below depend on it.
  seat.line = nullptr;
  // Shortens the turn of a player who has gone.
  if (hasTurn(seat)) wait(timeForTurn(), &Room::actForPlayer);
  // `regroup` may remove the seat, so callers must not use their reference afterwards. With a game
  // set, the seat stays until `endSummary`.
  if (!game_) return regroup();
  if (isEmpty()) emptied_();
}

void Room::sendAway(Seat& seat, const Value& farewell) {
  seat.send(farewell);
  seat.line = nullptr;
}

}  // namespace localserver
