/*
 * Compares what the game shows and believes with what the local server knows, again and again
 * while the game runs. The timer set by `follow` calls `look`, which takes one `Moment` and
 * gathers truths from it, each with its words, a patience in seconds and a problem that is empty
 * if the truth holds. `judge` reports those that stay broken for longer than their patience. The
 * check functions deal with events instead: they compare with values kept from the look before and
 * report at once. Checks are held back until `calmAt_` and `behindUntil_`, while the two sides may
 * rightly differ.
 */
#include "Truths.h"

#include <QRegularExpression>

#include "client/Document.h"
#include "client/common/IPopup.h"
#include "client/common/StageCover.h"
#include "client/core/OptionsProxy.h"
#include "client/core/Sounds.h"
#include "client/core/model/payments/OpenOrders.h"
#include "client/gameTable/view/GameTableView.h"
#include "client/lobby/LobbyServiceProxy.h"
#include "client/main/view/gifts/InboxMessagesProxy.h"
#include "client/main/view/wheel/WheelOfFortuneProxy.h"
#include "devlibs/dorvanuke/sound/SoundManager.h"
#include "devlibs/dorvanuke/utils/TextUtils.h"
#include "localserver/Tables.h"
#include "localserver/room/Boosts.h"
#include "platform/Uncaught.h"

namespace driver {

using der2::common::IMVCActor;
using der2::common::Session;
using der2::core::Sounds;
using der2::core::model::payments::OpenOrders;
using der2::gameTable::PlayerState;
using der2::gameTable::PlayerStateView;
using der2::lobby::LobbyServiceProxy;
using der2::main::view::wheel::WheelOfFortuneProxy;
using platform::Value;

namespace {

// What begins and ends between two looks goes unnoticed.
constexpr double kLook = 200;    // milliseconds
constexpr double kRefresh = 75;  // seconds until the lobby has told what happened elsewhere
constexpr double kAnswer = 7;    // seconds until the effects of a tap have come, late payments too
constexpr double kMemory = 180;  // seconds for which a player remembers a price

// An empty text means that nothing is wrong; `judge` passes over it. Both arguments are evaluated
// in any case, so a problem must be such that it can be worded even when there is none.
QString when(bool isWrong, const QString& problem) { return isWrong ? problem : QString(); }

// The space at the end lets callers join several results with `+`. Results that are empty add
// nothing, so the sum is empty just when all parts are right.
QString differ(const QString& what, const QString& shown, const QString& right) {
  return when(shown != right, what + " is " + shown + " instead of " + right + ' ');
}
// The explicit `QString` matters: a bare "on" is a pointer, which C++ would rather turn into a
// `bool` than into a `QString`, and this function would call itself without end.
QString differ(const QString& what, bool shown, bool right) {
  return differ(what, QString(shown ? "on" : "off"), QString(right ? "on" : "off"));
}
// Takes two types because the counts that are compared may differ in theirs. A `bool` is integral
// too, but for two of them the plain overload above is preferred.
template <std::integral T, std::integral U>
QString differ(const QString& what, T shown, U right) {
  return differ(what, QString::number(shown), QString::number(right));
}

bool isShown(const char* id) {
  const platform::DisplayObject* object = der2::registeredElement(id);
  return object && object->isShown();
}

// `isShown` comes first because it also makes sure that the button exists before it is used.
bool isLit(const char* id) {
  const platform::DisplayObject* button = der2::registeredElement(id);
  return isShown(id) && button->alpha() > 0 && button->takesPointer();
}

bool isPlaying(const QString& music) {
  return dorvanuke::sound::SoundManager::getInstance()->isPlaying(music);
}

// Sorts its own copy, so two hands with the same cards are equal however the player has arranged
// them.
QString inOrder(QStringList cards) {
  cards.sort();
  return cards.join(u' ');
}

// Whether a text was not written for players. "<b>&" is no fault: `Fingers` types it.
bool isOdd(const QString& text) {
  // Looks for values that were never filled in, braces, names like `[PLAYER_NAME]`, character
  // entities and tags. Whole words are needed for the first group: "null" is odd, "nullify" is
  // not. It is static so that it is compiled once and not for each text at each look.
  static const QRegularExpression odd(
      R"(\b(undefined|null|NaN)\b|[{}]|\[[A-Z_]+\]|&#?\w+;|</?[a-z])");
  return odd.match(text).hasMatch() && !text.contains("<b>&");
}

// Products that are paid in the store but not booked on the server. Payments of another player
// don't count: they wait for him.
QString unbooked(const Moment& moment) {
  const Value booked = moment.world.accounts.common("transactions");
  QString products;
  for (const Value& payment : simulated::ScriptedStore::unconsumed()) {
    // `orderOf` gets the payment under other field names than those the store uses, hence the new
    // object.
    const Value known = Value::object(
        {{"productID", payment["product"]}, {"transactionId", payment["transaction"]}});
    if (!booked.has(payment["transaction"].toText()) && !OpenOrders::orderOf(known).isForeign)
      products += payment["product"].toText() + ' ';
  }
  return products;
}

QString wrongInbox(const Moment& moment) {
  const auto* inbox = der2::main::view::gifts::InboxMessagesProxy::current();
  if (!inbox || !inbox->isLoaded()) return {};
  const auto isNew = [](const auto& message) { return !message.accepted; };
  const auto waits = [](const Value& message) { return !message["accepted"].toFlag(); };
  // Compares how many messages are new, not which. An inbox that has not loaded yet was left out
  // above, since its count would say nothing.
  return differ("the number of new messages", std::ranges::count_if(inbox->inboxMessages(), isNew),
                std::ranges::count_if(moment.player->inbox.items(), waits));
}

QString wrongWheel(const Moment& moment) {
  const auto* wheel = WheelOfFortuneProxy::current();
  if (!wheel || !wheel->config() || moment.tours) return {};
  const localserver::Account& player = *moment.player;
  const qint64 now = moment.world.clock.now();
  const double shown = wheel->config()->nextFreeSpin;
  // The server keeps the moment of the next free spin and the wheel the time until then, both in
  // milliseconds, so the current time is taken off. If a spin is free already, the right value is
  // 0 and not a negative one.
  const double right = player.freeSpinsAt(now) ? 0 : static_cast<double>(player.nextFreeSpin - now);
  // The answer to a spin may have taken some seconds.
  return when(std::abs(shown - right) > 10000,
              QString("in %1 s instead of %2 s").arg(shown / 1000).arg(right / 1000));
}

QString wrongTables(const Moment& moment) {
  QString wrong;
  for (const auto& table : LobbyServiceProxy::current()->tables()) {
    const Value known = localserver::tableById(moment.world, table->id);
    // Tables that the server does not know, or that are only announced, have no right state to
    // compare with.
    if (known.isAbsent() || table->comingSoon) continue;
    wrong += differ(QString::number(table->id), !table->locked,
                    localserver::isOpen(*moment.player, known));
  }
  return wrong;
}

QString wrongSeats(const Moment& moment) {
  QString wrong;
  int place = 0;
  for (const localserver::Seat& seat : moment.room->seats()) {
    const localserver::Account& player = *seat.player;
    const auto state = moment.table->getPlayer(player.id);
    // Hands are numbered in the order of the seats, so `place` has to go up once for each seat.
    // Don't skip a seat before this line, or the later ones are compared with the wrong hands.
    const int cards = moment.room->game()->hand(place++).size();
    if (!state) return player.nick + " has no seat on the screen";
    wrong += differ(player.nick + "'s cards", state->handCardsNum(), cards);
    // The player's own chips are left to `ofBooks`, which compares them with the header.
    if (&player != moment.player)
      wrong += differ(player.nick + "'s chips", state->player()->chips, player.chips);
  }
  return wrong;
}

QString wrongBoosts(const Moment& moment) {
  QString wrong;
  const auto* holder = localserver::holderOfTwo(moment.room->seats(), *moment.room->game());
  const Value right = localserver::boostRecords(moment.world, *moment.seat, holder);
  for (const Value& record : right.items()) {
    // Pairs the boosts by id. One that just one side knows is not compared.
    for (const auto& boost : moment.table->gamePhase().boosts()) {
      if (boost->id == record["id"].toText())
        wrong += differ(boost->id, boost->active, record["active"].toFlag());
    }
  }
  return wrong;
}

// Joins the ids of all who are shown as waiting. The caller compares this with the id of one
// player, so two waiting players are wrong as well as none.
QString waitedFor(const der2::gameTable::GameTableProxy& table) {
  QString players;
  for (const auto& state : table.players()) {
    if (state->status() == PlayerState::WAITING) players += state->player()->id;
  }
  return players;
}

// Takes the first player of the view as the one who plays here. The choices are those of the seat
// whose turn it is, so the answer has a meaning just when that seat is his; `ofGame` tests this
// first.
bool canPlaySelected(const localserver::Game& game) {
  const auto own =
      platform::as<PlayerStateView>(der2::gameTable::GameTableView::current()->players().value(0));
  const auto selected = localserver::Cards::fromIds(idsOf(own->hand().selectedHandCards()));
  // Compares sets of cards, so the order in which they were selected does not matter. Ids that
  // make no set of cards count as not playable.
  return selected && std::ranges::any_of(game.choices(game.seat()), [&](const auto& choice) {
           return choice.cards.bits() == selected->bits();
         });
}

}  // namespace

// Forgets the state of the run before, so that a truth which was broken at its end does not start
// with that age. The empty `player_` makes the first look of `checkSpending` take down the balance
// without judging it.
void Truths::follow() {
  since_.clear();
  over_.clear();
  player_.clear();
  platform::every(kLook, platform::callback([this] { look(); }));
}

void Truths::look() {
  // After a failure nothing more is checked, since later problems may just follow from it. One
  // look can still note several.
  if (!platform::failures().isEmpty()) return;
  const Moment moment(server_);
  List truths = ofScreen(moment);
  checkInterruption(moment);
  if (moment.player) {
    // A lost seat starts the time in which the game may know old numbers. While the player is at a
    // table and that time has not run out, each look renews it, so the full 75 seconds count from
    // his return to the lobby.
    if (moment.lostSeat || (moment.session->playing && now() < behindUntil_))
      behindUntil_ = now() + kRefresh;
    const auto add = [&](List more) { std::ranges::move(more, std::back_inserter(truths)); };
    // Until `calmAt_` the server's truths are missing from the list, so `judge` forgets how long
    // they have been broken. The two checks below still run, because they have to keep their
    // values up to date.
    if (now() > calmAt_) {
      add(ofBooks(moment));
      add(moment.session->playing ? ofTable(moment) : ofLobby(moment));
    }
    checkLostGame(moment);
    checkSpending(moment);
  }
  judge(truths);
}

void Truths::judge(const List& truths) {
  std::map<QString, double> since;
  for (const Truth& truth : truths) {
    if (truth.problem.isEmpty()) continue;
    // The words are the key under which the start of a problem is kept. They must differ between
    // truths and stay the same from look to look, so changing details belong in the problem.
    const auto known = since_.find(truth.words);
    const double start = known == since_.end() ? now() : known->second;
    since.emplace(truth.words, start);
    if (now() - start >= truth.patience) fail(truth.words, truth.problem);
  }
  // Just the truths that are broken now are kept. One that broke at second 10, held at 10.8 and
  // broke again at 11 counts from 11.
  since_ = std::move(since);
}

void Truths::fail(const QString& truth, const QString& problem) {
  platform::noteFailure("Check failed: " + truth + ": " + problem);
}

Truths::List Truths::ofScreen(const Moment& moment) const {
  const auto odd = std::ranges::find_if(moment.texts, isOdd);
  const auto& dark = der2::common::Dark::layer();
  const auto isCovered = [&](const platform::DisplayObject* button) {
    // Covered means shown, but without a point where a tap gets through. A button that is missing
    // or hidden is not covered.
    return button && button->isShown() && !moment.screen.reach(*button);
  };
  const auto* dialog =
      moment.dialogs.isEmpty()
          ? nullptr
          : dynamic_cast<const der2::common::PopupView*>(moment.dialogs.last().get());
  // The last dialog is taken as the one on top. Under a waiting sign its button can't be expected
  // to react.
  const bool isOnTop = dialog && moment.showsDialogs() && !moment.waits;
  // The number in each entry is its patience in seconds: a problem is reported once it has lasted
  // that long without a break.
  return {{"all texts are written for players", 0.3, odd == moment.texts.end() ? QString() : *odd},
          {"one dialog is open at a time", 1, when(moment.dialogs.size() > 1, "there are more")},
          {"the screen is dimmed only for a dialog", 1.5,
           when(dark && dark->isShown() && !dialog, "no dialog is open")},
          // While the player is away, a sign that only he can end may stay.
          {"the waiting sign disappears", 30, when(now() > calmAt_ && moment.waits, "it stays")},
          {"a dialog can be closed", 15,
           when(isOnTop && isCovered(dialog->closeButton().get()), "its button is covered")},
          {"a table can be left", 3,
           when(moment.isFree() && isCovered(der2::registeredElement("game_exit")),
                "the exit button is covered")},
          {"only one music track plays at a time", 0.5,
           when(isPlaying(Sounds::GAME_MUSIC) && isPlaying(Sounds::LOBBY_MUSIC), "both play")}};
}

// The player's options, balance and level.
Truths::List Truths::ofBooks(const Moment& moment) const {
  const localserver::Account& player = *moment.player;
  // Looks for the balance, written as the game writes it, among the visible texts of one header
  // field. A field that is absent or shows no text is no problem.
  const auto header = [&](const char* id, qint64 balance) {
    const auto* line = dynamic_cast<platform::Container*>(der2::registeredElement(id));
    const QStringList shown = line ? moment.screen.texts(*line) : QStringList();
    const QString sum = dorvanuke::utils::StringUtil::addComas(QString::number(balance));
    return when(!shown.isEmpty() && !shown.contains(sum), shown.join(' ') + " instead of " + sum);
  };
  const auto* options = IMVCActor::options();
  const auto option = [&](const char* name, bool shown) {
    return differ(name, shown, player.options[name].toFlag());
  };
  List truths{{"the game and the server have the same options", 15,
               option("autoPass", options->autoPass()) + option("music", options->music()) +
                   option("sound", options->sound())}};
  // The options are compared even while the lobby may be behind; chips, Fenniks, level and
  // experience have to wait until it has caught up.
  if (now() < behindUntil_) return truths;
  truths.push_back(
      {"the header shows the player's chips", 12, header("header_getChips", player.chips)});
  truths.push_back(
      {"the header shows the player's Fenniks", 12, header("header_getCoins", player.coins)});
  truths.push_back(
      {"the game knows the player's level and experience", 12,
       differ("the level", moment.session->player->level, player.level()) +
           differ("the experience", moment.session->player->experience, player.experience)});
  return truths;
}

Truths::List Truths::ofLobby(const Moment& moment) const {
  // A silent store reports no payments to this run.
  const bool isPaid = driver_.device && driver_.device->store->outcome != "silent";
  const auto& lobby = *LobbyServiceProxy::current();
  const auto& queue = *moment.session->popupsQueue();
  const auto* options = IMVCActor::options();
  // `look` asks for these truths only while the session is not playing, so a seat on the server is
  // by itself a contradiction to the screen.
  return {
      {"a player who sits at a table sees it", 8, when(moment.seat, "he sees the lobby")},
      {"payments are booked within a minute", kRefresh, when(isPaid, unbooked(moment))},
      {"no reward stays uncollected", 200,
       when(moment.isFree() && moment.player->tickets.size() > 0, moment.player->tickets.toText())},
      {"the profile counts the player's games", kRefresh,
       when(now() > behindUntil_,
            differ("the number", moment.session->player->stats->games, moment.player->games))},
      {"the inbox shows the player's messages", 200, wrongInbox(moment)},
      {"the wheel knows when a spin is free", 12, wrongWheel(moment)},
      {"the lobby has tiles", 15, when(lobby.menuTiles().isEmpty(), "there are none")},
      {"a player who enters a table gets there", kRefresh,
       when(moment.session->isEntering, "he still waits")},
      {"the tables that the player may enter are open", kRefresh, wrongTables(moment)},
      {"the next dialog of the queue opens", 25,
       when(moment.isFree() && !moment.waits && !queue.actions().isEmpty(), queue.trace())},
      {"the lobby plays its music", 20,
       when(options->music() && options->sound() && !isPlaying(Sounds::LOBBY_MUSIC),
            "it is silent")}};
}

Truths::List Truths::ofTable(const Moment& moment) {
  // The newcomer's tour shows a table without a room.
  if (moment.tours || moment.session->isOn(Session::SCRIPT_PLAYS_TABLE) || !moment.table) return {};
  const auto& line = moment.table->gameServerConnector();
  const bool isThere = line && line->connected();
  const auto* options = IMVCActor::options();
  // Without a connection just the first truth can break here; whether the player has a seat is
  // asked once the line is there.
  List truths{{"a table is connected to its room", 20, when(!isThere, "it is not")},
              {"a player who sees a table sits there", 15,
               when(isThere && !moment.seat, "the room has no seat for him")},
              {"the table plays its music", 20,
               when(options->music() && options->sound() && !isPlaying(Sounds::GAME_MUSIC),
                    "it is silent")}};
  // `ofGame` uses the seat, the room and the game without asking whether they exist, so this
  // condition has to make sure of them. Whenever it fails, the truths of the game are missing from
  // the list and their time starts anew.
  if (isThere && moment.seat && moment.room->game() && !moment.room->game()->isOver() &&
      moment.gameRuns())
    std::ranges::move(ofGame(moment), std::back_inserter(truths));
  return truths;
}

Truths::List Truths::ofGame(const Moment& moment) {
  const der2::gameTable::GameTableProxy& table = *moment.table;
  const localserver::Game& game = *moment.room->game();
  const localserver::Cards hand = game.hand(moment.place());
  // If there is nothing to beat, the list is empty, and the screen must show no cards either.
  const QStringList toBeat = game.table() ? game.table()->cards.ids() : QStringList();
  const localserver::Seat* acting = moment.room->acting();
  const bool isHis = acting == moment.seat;
  // The rules and the question whether to leave hide the buttons.
  const bool isSeen = moment.alert.isEmpty() && !isShown("help_prev") && !isShown("help_next") &&
                      !isShown("help_startPlay");
  // The truths about buttons work both ways: one that is lit without reason is as wrong as one
  // that stays dark. `isHis` stands before the question about the cards, so on another player's
  // turn the button must be dark whatever is selected.
  return {{"each seat shows its cards and chips", 4, wrongSeats(moment)},
          {"the player sees his own cards", 2.5,
           differ("the hand", inOrder(idsOf(table.hand())), inOrder(hand.ids()))},
          {"the table shows the cards to beat", 2.5,
           differ("the set", inOrder(idsOf(table.gamePhase().tableCards())), inOrder(toBeat))},
          {"the game shows whose turn it is", 1.5,
           acting ? differ("the player", waitedFor(table), acting->player->id) : QString()},
          {"\"Play\" is lit when the selected cards can be played", 1.2,
           when(isSeen, differ("the button", isLit("game_play"), isHis && canPlaySelected(game)))},
          {"\"Pass\" is lit when the player can pass", 1.2,
           when(isSeen, differ("the button", isLit("game_pass"), isHis && game.canPass()))},
          {"boosts are lit when they can be used", 20, wrongBoosts(moment)}};
}

void Truths::checkInterruption(const Moment& moment) {
  // A dialog within seven seconds of the last tap is taken as its effect.
  const bool isUnasked = now() - touchedAt_ > kAnswer && now() > calmAt_;
  QStringList over{moment.box};
  for (const Screen::Found& dialog : moment.dialogs) over += dialog->qualifiedName();
  for (const QString& each : over) {
    // Just what was not there at the last look is judged. Dialogs go by their class, so a second
    // one of the same class does not count as new.
    if (each.isEmpty() || over_.contains(each)) continue;
    const bool isAd = each.startsWith("An ad");
    // An ad fails during a running game even directly after a tap, a dialog only if no tap
    // explains it.
    if (moment.gameRuns() && (isAd || isUnasked)) fail("no ad or dialog interrupts a game", each);
    // A message may come when the ad is already there.
    if (isAd && !moment.alert.isEmpty() && moment.alert == alert_)
      fail("no ad covers a message", moment.alert);
  }
  // Has to follow the loop, which still needs the values of the look before.
  over_ = over;
  alert_ = moment.alert;
}

// A game with a lost connection is played to its end, unless the player pays for leaving it because
// he needs his chips elsewhere.
void Truths::checkLostGame(const Moment& moment) {
  const localserver::Account& player = *moment.player;
  // A count taken for another player would prove nothing. `player_` still holds the player of the
  // last look here, because `checkSpending` sets it later; the two calls in `look` must keep this
  // order.
  if (player_ != player.id) gamesBefore_.reset();
  if (moment.lostSeat) {
    // Keeps the first count while the seat is lost, as later ones might already include the game
    // in question.
    if (!gamesBefore_) gamesBefore_ = player.games;
  } else if (const auto before = std::exchange(gamesBefore_, std::nullopt)) {
    // Runs once, at the first look after the lost seat is gone. If the count was 12 and is still
    // 12, the game was not played to its end, which is allowed only to a player with fewer chips
    // than the table asks for.
    const bool isPoor =
        moment.room && player.chips < localserver::chipsForGame(moment.room->table());
    if (player.games == *before && !isPoor)
      fail("a game goes on after its connection was lost", "it did not");
  }
}

void Truths::checkSpending(const Moment& moment) {
  // Finds numbers with their commas: "1,200 Fenniks" is kept as 1200. The time is renewed while
  // the number is visible, so the 180 seconds count from when it was last seen.
  static const QRegularExpression number("\\d[\\d,]*");
  for (const QString& text : moment.texts) {
    for (auto found = number.globalMatch(text); found.hasNext();)
      read_[found.next().captured().remove(u',').toLongLong()] = now();
  }
  std::erase_if(read_, [&](const auto& seen) { return now() - seen.second > kMemory; });

  const localserver::Account& player = *moment.player;
  // This and the exchanges below must run at each look, before the return further down, or the
  // next look would compare with old values.
  const bool isSame = std::exchange(player_, player.id) == player.id;
  // Positive if Fenniks were spent: from 50 to 38 the price is 12. A gain is negative and ends the
  // check below.
  const qint64 price = std::exchange(coins_, player.coins) - player.coins;
  const auto* wheel = WheelOfFortuneProxy::current();
  const bool isFree = wheel && wheel->config() && wheel->config()->nextFreeSpin <= 0;
  // The state of the last look is needed, since after the spin the wheel may no longer show it as
  // free.
  const bool wasFree = std::exchange(spinWasFree_, isFree);
  // If coins are bought and spent between two looks, the price is unknown.
  const qsizetype payments = server_.world().accounts.common("transactions").size();
  // Any change in the number of booked payments counts as a purchase, and the change in the
  // balance then says nothing about a price.
  const bool buys = std::exchange(payments_, payments) != payments;
  if (!isSame || buys || price <= 0) return;
  const QString spent = QString("%1 Fenniks").arg(price);
  if (!read_.contains(price)) fail("the player has seen the price that he pays", spent);
  // What was spent is taken for a spin if it equals the cost of one and no game is being played.
  if (wasFree && !moment.session->playing && price == wheel->config()->spinCost)
    fail("a spin that is shown as free costs nothing", spent);
}

}  // namespace driver
