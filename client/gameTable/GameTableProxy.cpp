/*
 * Runs the player's visits to tables: it connects to a room, turns the room's messages into seats,
 * cards, chat and balances, and notifies the screens. joinRoom clears the previous table and opens
 * a connection; a real room must answer a test message before JOINROOM is sent. Then the phases
 * take turns, waiting, playing, summary and waiting again, each handing over by its "leave" event.
 * Leaving, being kicked and losing the connection all end in disposeGameTable. Answers may arrive
 * late, so `connector_`, `game_` and `permission_` serve to recognise those that no longer count.
 */
#include "client/gameTable/GameTableProxy.h"

#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/common/StartupMonitor.h"
#include "client/core/Configuration.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/gameTable/GameTableNotifications.h"
#include "client/gameTable/LocalSockets.h"
#include "client/gameTable/RoomSocket.h"
#include "client/lobby/LobbyNotifications.h"
#include "client/lobby/LobbyServiceProxy.h"
#include "client/main/DebugMenu.h"
#include "client/main/MainNotifications.h"
#include "client/setting/GameSettings.h"
#include "devlibs/devlib/text/StringUtils.h"
#include "devlibs/logger/Logger.h"
#include "platform/Runtime.h"
#include "platform/Text.h"

namespace der2::gameTable {

using common::AlertFeedVO;
using common::amountOf;
using core::CoreNotifications;
using devlib::text::StringUtils;
using main::WalletProxy;
using rest::SimpleGameServerConnector;

namespace {

const QString kMoves = QStringLiteral("numPlayerMoves");
constexpr int kRewardedLevel = 5;
constexpr double kLeaveTimeout = 5000;
constexpr qsizetype kLongestChat = 200;

Ref<logger::LoggerChannel> log(const char* channel) { return logger::Logger::getChannel(channel); }

bool isScripted() {
  return common::IMVCActor::session()->isOn(common::Session::SCRIPT_PLAYS_TABLE);
}

// The messages contain the session id, so this connection is encrypted if the lobby's is.
QString urlOf(const GameRoomVO& room) {
  const bool isSecure = common::IMVCActor::getLaunchVar("ssl").toText() == "1";
  return (isSecure ? "wss://" : "ws://") + room.gameRoomServerAddress + "/websocket";
}

}  // namespace

GameTableProxy::GameTableProxy(platform::Stage* stage) : AbstractProxy(NAME), stage_(stage) {}

// Does not call disposeGameTable, which would take a new reference to an object that is being
// destroyed and send notifications from it.
GameTableProxy::~GameTableProxy() {
  platform::cancel(test_);
  if (connector_) connector_->close();
}

void GameTableProxy::onRegister() {
  waiting_ = make<GameInitPhase>(*this);
  playing_ = make<GamePhase>(*this);
  summary_ = make<SummaryPhase>(*this);
  // These three listeners form the cycle of phases: the end of one enters the next.
  waiting_->addEventListener("leave", callback(this, &GameTableProxy::handleGameStarted));
  playing_->addEventListener("leave", callback(this, &GameTableProxy::handleGameEnded));
  summary_->addEventListener("leave", callback(this, [this] { enter(waiting_); }));
  devlib::storage::IStorage& run = *session()->sessionStorage();
  // Keeps a count that is already in the session's storage and starts at 0 only if there is none.
  if (!run.getProperty(kMoves).isNumber()) run.setProperty(kMoves, 0);
  if (stage_) stage_->addEventListener("closing", callback(this, &GameTableProxy::handleClosing));
}

// Joining.

GameTableProxy::Connector GameTableProxy::createConnector() {
  // Whose seat counts as the player's own. A replay puts the recorded player's id here instead, so
  // that the table is shown from his place.
  playerId_ = session()->userId();
  if (getLaunchVar("mode").toText() == "replay") {
    playerId_ = getLaunchVar("replay_player_id").toText(QString());
    const auto replay = make<ReplaySocket>(
        getLaunchVar("replay_log_url").toText(QString()), getLaunchVar("replay_start_line").toInt(),
        getLaunchVar("replay_end_line").toInt(), getLaunchVar("replay_speed").toInt());
    replay->setStage(stage_.hold());
    return replay;
  }
  // Like the replay, a scripted table has no line that could be slow or silent, so only the
  // RoomSocket below gets these two listeners.
  if (isScripted()) return make<ManualSocket>();
  const auto socket = make<RoomSocket>();
  socket->addEventListener(SimpleGameServerConnector::LATENCY_PROBLEM,
                           callback(this, &GameTableProxy::handleLatencyProblem));
  socket->addEventListener(RoomSocket::SILENCE_CHANGED,
                           callback(this, &GameTableProxy::handleSilenceChanged));
  return socket;
}

void GameTableProxy::listenToMessages() {
  using Handler = void (GameTableProxy::*)(const Value&);
  // Built once, since it holds only method pointers. The callbacks are made anew for each
  // connector, because joinRoom creates one per visit.
  static const QList<std::pair<QString, Handler>> handlers{
      {"definitions", &GameTableProxy::handleDefinitions},
      {"players", &GameTableProxy::handlePlayers},
      {"cards", &GameTableProxy::handleCards},
      {"chatroom", &GameTableProxy::handleChat},
      {"afk", &GameTableProxy::handleAfk},
      {"showMessage", &GameTableProxy::handleShowMessage},
      {"kicked", &GameTableProxy::handleKicked},
      {"leaveRoom", &GameTableProxy::handleLeaveRoom},
      {"onPlayerExperienceGain", &GameTableProxy::handleExperience},
      {"onPlayerLevelUp", &GameTableProxy::handleLevelUp},
      {"onPlayerChipsChange", &GameTableProxy::handleChips},
      {"onPlayerCoinsChange", &GameTableProxy::handleCoins},
      {"newAvailableTableDefinition", &GameTableProxy::handleHigherTable},
      {"showWindows", &GameTableProxy::handleWindows}};
  for (const auto& [message, handler] : handlers) {
    connector_->addMessageHandler(message, callback(this, handler));
  }
}

void GameTableProxy::joinRoom(const Ref<GameRoomVO>& room) {
  // Has to come first: it drops the old connector and sets isSeated to false, which would undo the
  // lines below.
  disposeGameTable();
  // Also sets `playerId_`, which the authentication data below needs.
  connector_ = createConnector();
  plan_ = Plan::Stay;
  session()->isSeated = true;
  session()->changePlace();
  listenToMessages();
  room_ = room;
  connector_->setAuthData(
      Value::object({{"userId", playerId_}, {"sessionId", session()->sessionId}}));
  sendNotification(CONNECTING);
  connector_->addEventListener(SimpleGameServerConnector::CONNECTED,
                               callback(this, &GameTableProxy::handleConnected));
  connector_->addEventListener(SimpleGameServerConnector::DISCONNECTED,
                               callback(this, &GameTableProxy::handleDisconnected));
  // Comes last, so that the handlers, the login data and `room_` are in place when the first event
  // arrives.
  connector_->connect(urlOf(*room), SimpleGameServerConnector::GAME_SOCKET);
}

void GameTableProxy::handleConnected(const platform::Event& event) {
  if (event.target() != connector_.get()) return;
  connector_->removeEventListener(SimpleGameServerConnector::CONNECTED,
                                  callback(this, &GameTableProxy::handleConnected));
  sendNotification(CONNECTED);
  // Works on a copy, so that the additions below do not end up in the room's own parameters and in
  // a later visit to the same room.
  joinParameters_ =
      room_->gameRoomParams.isObject() ? room_->gameRoomParams.copy() : Value::object();
  joinParameters_.set("roomId", room_->roomId);
  const Ref<main::DebugMenu> menu = main::DebugMenu::getInstance();
  if (menu->gameTable_testGame()) joinParameters_.set("testGame", true);
  if (menu->gameTable_shortGame()) joinParameters_.set("shortGame", 5);

  // Replays and scripted tables have no server to test and send no JOINROOM. They start waiting at
  // once.
  if (!as<RoomSocket>(connector_)) return enter(waiting_);
  common::StartupMonitor::getInstance().info("Socket TestConnection");
  connector_->addMessageHandler("testConnection",
                                callback(this, &GameTableProxy::handleTestPassed));
  // JOINROOM is held back until the answer. Either handleTestPassed or the timer's
  // handleTestFailed ends the test.
  connector_->sendMessage("testConnection");
  test_ =
      platform::giveUpAfter(configuration()->getConfigVar("testSocketConnectionTimeout").toUint(),
                            callback(this, &GameTableProxy::handleTestFailed));
}

void GameTableProxy::handleTestPassed() {
  // `test_` is 0 once the test is over, so a second answer does not join the room twice.
  if (!test_) return;
  platform::cancel(std::exchange(test_, 0));
  log("websocket")->debug("test connection passed");
  connector_->sendMessage("JOINROOM", joinParameters_);
  // The player may have agreed to a higher table already, but a room listens only to its members.
  if (plan_ != Plan::Stay) setPlan(plan_);
  enter(waiting_);
}

void GameTableProxy::handleTestFailed() {
  // The timer has fired, so its id is cleared before internalLeave reaches the code that cancels
  // it.
  test_ = 0;
  internalLeave("connection test failed");
  sendNotification(LOST);
  log("websocket")->fatal("test connection failed");
  // `room_` outlives the disposal above, so the address can still be read here and below.
  sendNotification(GameTableNotifications::SOCKET_CONNECTION_TEST_FAILED,
                   Value::object({{"address", room_->gameRoomServerAddress}}));
  common::StartupMonitor::getInstance().fatal(
      "test connection failed, error: Timeout, serverURL: " + urlOf(*room_) +
          ", unit: " + QString::number(joinParameters_["unit"].toInt()),
      true);
}

// The body is what SocketConnectionLatencyProblem copies into its report to the lobby server.
void GameTableProxy::handleLatencyProblem() {
  if (!connector_) return;
  sendNotification(
      GameTableNotifications::SOCKET_CONNECTION_LATENCY,
      Value::object({{"api", "MakeAction"}, {"secs", connector_->lastSocketLatencyDelay}}));
}

void GameTableProxy::handleSilenceChanged() {
  // Null for a replay or a script and after leaving, which all count as not silent.
  const auto line = as<RoomSocket>(connector_);
  sendNotification(SILENCE_CHANGED, line && line->isSilent());
}

// Leaving.

void GameTableProxy::handleDisconnected(const platform::Event& event) {
  // Ignore late events of an earlier connection.
  if (event.target() != connector_.get()) return;
  log("websocket")->debug("Webscocket disconnected");
  connector_->removeEventListener(SimpleGameServerConnector::DISCONNECTED,
                                  callback(this, &GameTableProxy::handleDisconnected));
  // Holding the old connector also keeps its address from being used again, so the comparison
  // below cannot mistake a new connector for it.
  const Connector lost = connector_;
  sendNotification(DISCONNECTED);
  // A listener may have joined another table.
  if (connector_ == lost) disposeGameTable();
}

// Ends all that belongs to one connection: both timers, the wish to leave, a pending permission to
// move on, and the watch on the pointer. The flags are reset even if there is no connector.
void GameTableProxy::dropConnector() {
  platform::cancel(std::exchange(test_, 0));
  platform::cancel(std::exchange(leaveAnswer_, 0));
  leaving_ = closesGame_ = false;
  permission_.dropEarlier();
  watchPointer(false);
  // The member is emptied before the connector is disposed of, so a nested call finds nothing to
  // do and late events fail the comparison with `connector_`.
  const Connector gone = std::exchange(connector_, nullptr);
  if (!gone) return;
  log("game")->debug("dispose game table - close connection");
  gone->removeEventListener(SimpleGameServerConnector::CONNECTED,
                            callback(this, &GameTableProxy::handleConnected));
  // Closing on purpose is not a lost connection, so handleDisconnected must not hear of it.
  gone->removeEventListener(SimpleGameServerConnector::DISCONNECTED,
                            callback(this, &GameTableProxy::handleDisconnected));
  gone->dispose();
  session()->isSeated = false;
  session()->changePlace();
}

void GameTableProxy::disposeGameTable(bool silent) {
  // Keeps this object alive to the end of the method, even if a listener to one of the
  // notifications gives up the last other reference.
  const Ref<GameTableProxy> self(this);
  // The seats may be held elsewhere, so clearing the lists would not be enough to stop their
  // timers.
  for (const Ref<PlayerState>& seat : std::as_const(seats_)) seat->stopTimer();
  seats_.clear();
  seatsById_.clear();
  dispatchPlayersUpdate();
  for (const Ref<IPhase>& phase :
       {Ref<IPhase>(waiting_), Ref<IPhase>(playing_), Ref<IPhase>(summary_)}) {
    phase->leave();
  }
  phase_.reset();
  playing_->clearClearHandTimeout();
  clearHand();
  // Read before dropConnector, after which there is no connector to ask.
  const bool wasOpen = connector_ && connector_->connected();
  dropConnector();
  if (wasOpen && !silent) sendNotification(DISCONNECTED);
}

void GameTableProxy::internalLeave(const QString& reason, bool hides) {
  const bool connected = connector_ && connector_->connected();
  log("game")->debug("internal leave (" + reason + ") connected=" + (connected ? "true" : "false"));
  // Tested before the disposal, because dropConnector resets the flag.
  if (closesGame_) setting::GameSettings::exit();
  // Silent, because the callers tell the player themselves where it matters, for example with
  // LOST.
  disposeGameTable(true);
  if (hides) hide();
}

// The other cores come first, so that dialogs which the table has held back open over the lobby.
void GameTableProxy::hide() {
  routeNotification(GameTableNotifications::HIDE_GAME_TABLE);
  sendNotification(GameTableNotifications::HIDE_GAME_TABLE);
}

void GameTableProxy::leaveRoom() {
  if (!connector_ || !connector_->connected()) return internalLeave("ByClientNotConnected");
  // While a request or its price question is open, further clicks send nothing.
  if (!leaving_) askToLeave(false);
}

// Closing the window during a game costs what leaving the table costs, so the player is asked the
// same question. A second attempt while the question is open closes the window at once, unless it
// is the second click of a double click or the window is hidden.
void GameTableProxy::handleClosing(platform::Event& event) {
  const bool isAsked = priceQuestion_ && priceQuestion_.get() == session()->alert.get() &&
                       stage_->hearsTaps(*stage_, stage_->pointer());
  if (!gameRuns() || !as<RoomSocket>(connector_) || isAsked) return;
  event.cancelDefault();
  // Set before leaveRoom, and kept even if that sends nothing because a request is already under
  // way. Once that request succeeds, internalLeave closes the game.
  closesGame_ = true;
  leaveRoom();
}

// With `acceptCost` false this is a question: the room lets the player go or names its price. With
// true the player agrees to pay. Each call replaces the timer of the one before, so only the
// latest request can time out.
void GameTableProxy::askToLeave(bool acceptCost) {
  leaving_ = true;
  wishedToLeaveIn_ = game_;
  connector_->sendMessage("leaveRoom", Value::object({{"acceptConditions", acceptCost}}));
  platform::cancel(leaveAnswer_);
  leaveAnswer_ = platform::giveUpAfter(
      kLeaveTimeout, callback(this, [this, acceptCost] { giveUpLeaving(acceptCost); }));
}

// Leaves the table without the room's answer.
void GameTableProxy::giveUpLeaving(bool hasPaid) {
  // Has to precede internalLeave, which drops the connector.
  if (const auto room = as<RoomSocket>(connector_)) room->sayNoFarewell();
  internalLeave("LeaveRoomUnanswered");
  // A player who has agreed to the price expects to leave. Any other is told why the table is gone.
  if (!hasPaid) sendNotification(LOST);
}

// The answer has three outcomes. Success and errors both end the visit; anything else means that
// leaving has a price, which the player must accept first.
void GameTableProxy::handleLeaveRoom(const Value& message) {
  platform::cancel(std::exchange(leaveAnswer_, 0));
  if (message["success"].toFlag()) {
    if (const auto wallet = facade()->retrieveProxy<WalletProxy>(WalletProxy::NAME)) {
      wallet->pay(0, amountOf(message["chipsCredit"]));
    }
    return internalLeave("LeaveRoomSuccess");
  }
  if (message["errors"].size() > 0) return internalLeave("LeaveRoomErrors");
  // A game has ended or started since the player asked to leave, so the price is out of date.
  if (wishedToLeaveIn_ != game_) return askToLeave(false);
  askForPrice(amountOf(message["chipsCredit"]));
}

void GameTableProxy::askForPrice(const Value& chips) {
  // The player may answer late, and the price is valid only for this game at this table.
  const auto isSameGame = sameGame();
  const auto answered = [this, isHere = session()->here(), isSameGame](unsigned option) {
    if (!isHere()) return;
    // sameGame is evaluated when the player answers. If the game has changed by then, his OK no
    // longer covers the cost, and the request goes out as a question again.
    if (option == AlertFeedVO::OK) return askToLeave(isSameGame());
    // Lets him ask again later, and keeps a later, ordinary departure from closing the window.
    leaving_ = closesGame_ = false;
    sendNotification(GameTableNotifications::STAY_IN_TABLE);
  };
  const auto question = make<AlertFeedVO>(
      localization()->getTextExt("gametable_leavetable_confirm", Value::object({{"COST", chips}})),
      callback(this, answered), QList<Value>(), AlertFeedVO::OK | AlertFeedVO::CANCEL);
  question->holds = isSameGame;
  // Whoever closes the window expects an answer, whatever he was reading.
  question->comesFirst = closesGame_;
  // Remembered so that handleClosing can tell whether the alert on the screen is this question.
  priceQuestion_ = question;
  routeNotification(CoreNotifications::SHOW_ALERT, question);
}

void GameTableProxy::handleKicked(const Value& message) {
  // The room removes the player at the end of the game for both plans, Leave and MoveOn. Only here
  // do they part.
  if (plan_ == Plan::MoveOn) {
    lowerRoom_ = room_;
    // Leave first: ads are shown only to players who sit at no table.
    internalLeave("KickedToMoveToHigherStakes", false);
    return sendAndRoute(lobby::LobbyNotifications::ENTER_CUBE, higherTable_);
  }
  handleShowMessage(message);
  internalLeave("Kicked");
}

// What happens when the game ends.

// The player's last choice counts: leaving cancels moving on, and vice versa.
void GameTableProxy::setPlan(Plan plan) {
  plan_ = plan;
  // An answer still on its way from setMoveToHigherStakeTableOnGameEnd must not overturn this
  // newer choice.
  permission_.dropEarlier();
  // The room learns only whether the player goes, so Leave and MoveOn both send true. Before the
  // room has been joined this has no lasting effect, which is why handleTestPassed repeats it.
  request("setLeaveTableOnGameEnd", Value::object({{"value", plan != Plan::Stay}}));
  sendNotification(GAME_FLAGS_CHANGED);
}

void GameTableProxy::setLeaveTableOnGameEnd(bool leaves) {
  setPlan(leaves ? Plan::Leave : Plan::Stay);
}

void GameTableProxy::setMoveToHigherStakeTableOnGameEnd(bool moves) {
  // Wishing to move on cancels a planned departure at once, but MoveOn is set only when the lobby
  // has answered with a room. Until then the player stays.
  if (plan_ == Plan::Leave || !moves) setPlan(Plan::Stay);
  auto* lobby = lobby::LobbyServiceProxy::current();
  if (!moves || higherTable_.isNone() || !lobby || !lobby->playTile()) return;
  // Without a connection, he is on his way to a higher table already.
  if (!connector_) return;
  const auto answered = [this](const Value& answer) {
    if (GameRoomVO::fromObject(answer)) setPlan(Plan::MoveOn);
  };
  // setPlan may not have run above, so earlier answers are dropped here as well.
  permission_.dropEarlier();
  lobby->enterTile(lobby->playTile()->id, permission_.only(callback(this, answered)), higherTable_);
}

// Requests.

void GameTableProxy::request(const QString& message, const Value& params) {
  // Without a connector the message is dropped, so callers need not check.
  if (connector_) connector_->sendMessage(message, params);
}

void GameTableProxy::play(const Cards& cards) {
  // Counts plays only; pass() leaves the number alone.
  session()->sessionStorage()->setProperty(kMoves, numPlayerMoves() + 1);
  request(
      "MakeAction",
      Value::object({{"action", "play"}, {"cards", idsOf(cards).join(u',')}, {"turn", turn()}}));
}

void GameTableProxy::pass() {
  request("MakeAction", Value::object({{"action", "pass"}, {"turn", turn()}}));
}

void GameTableProxy::shout(const QString& message) {
  // `room_` is null until the first joinRoom and stays set after leaving, when request() drops the
  // message.
  if (room_) request("chatroom", Value::object({{"roomId", room_->roomId}, {"message", message}}));
}

void GameTableProxy::useBoost(const Boost& boost) {
  request("UseBoost", Value::object({{"boostId", boost.id}}));
}

void GameTableProxy::unlockBoost(const QString& boostId) {
  if (!boostId.isEmpty()) request("unlockBoost", Value::object({{"boostId", boostId}}));
}

void GameTableProxy::setDoubleStake() { request("UseDoubleResults"); }

int GameTableProxy::numPlayerMoves() const {
  return session()->sessionStorage()->getProperty(kMoves).toInt();
}

// Seats and cards.

void GameTableProxy::dispatchPlayersUpdate() { sendNotification(PLAYERS_UPDATE); }

void GameTableProxy::handlePlayers(const Value& message) {
  // Rebuilds the order of the seats but takes the PlayerState objects from `seatsById_`, so a
  // known player keeps the same object, and with it the state and listeners attached to it.
  // Players who are no longer listed stay in `seatsById_` until the table is disposed of.
  seats_.clear();
  for (const Value& record : message["players"].items()) {
    const auto player = make<common::PlayerVO>(record);
    Ref<PlayerState>& seat = seatsById_[player->id];
    if (!seat) seat = make<PlayerState>(player);
    seat->update(player, record);
    seats_ += seat;
    if (player->id == playerId_ && player->stats) takeProgress(*player);
  }
  // Turns the circle until the player's own seat is first: a, b, own, d becomes own, d, a, b. If
  // he is not among them, the loop ends after one full round with the order unchanged.
  for (qsizetype i = 0; i < seats_.size() && seats_.first()->player()->id != playerId_; ++i) {
    seats_.append(seats_.takeFirst());
  }
}

// Takes the player's statistics and, between games, also his level: he may have been away when the
// last game ended.
void GameTableProxy::takeProgress(const common::PlayerVO& record) {
  session()->player->stats = record.stats;
  // A short record has no level.
  if (record.level != 0 && phase_ == waiting_.get()) takeLevel(record);
}

void GameTableProxy::takeLevel(const common::PlayerVO& record) {
  common::PlayerVO& player = *session()->player;
  player.level = record.level;
  // The three values belong together, so a record without experience leaves the old ones as they
  // are.
  if (record.experience != 0) {
    player.experience = record.experience;
    player.levelExpStart = record.levelExpStart;
    player.nextLevelExperience = record.nextLevelExperience;
  }
  routeNotification(WalletProxy::UPDATE_RESOURCES);
}

void GameTableProxy::clearHand() {
  hand_.clear();
  sendNotification(HAND_UPDATE);
}

void GameTableProxy::handleCards(const Value& message) {
  // A delayed clearing from the last game would otherwise wipe out the cards that have just
  // arrived.
  playing_->clearClearHandTimeout();
  hand_ = cardsFromCodes(message["cards"]);
  Der2Rules::sort(hand_, Der2Rules::order(sortIndex_));
  sendNotification(HAND_UPDATE);
  for (const Value& other : message["hands"].items()) {
    if (const Ref<PlayerState> seat = getPlayer(other["player"].toText(QString()))) {
      seat->setHandCardsNum(other["cards"].toInt());
    }
  }
}

void GameTableProxy::sortHand() {
  // The index keeps growing and order() takes its remainder by 2, so 0 sorts by power, 1 by suit
  // and 2 by power again. handleCards uses the same index, so the choice holds for new hands.
  Der2Rules::sort(hand_, Der2Rules::order(++sortIndex_));
  sendNotification(HAND_UPDATE);
}

void GameTableProxy::handleDefinitions(const Value& message) {
  QStringList& order = Der2Rules::CARDS_IDS_BY_POWER();
  // Replaces the order that compareCards reads. Until it has been filled, all cards compare as
  // equal by power. A hand already held is not sorted again here.
  order.clear();
  for (const Value& id : message["cards"].items()) order += id.toText();
  const Value& table = message["tableDefinition"];
  if (!table.isNone()) {
    // Writes into the room object that joinRoom was given, so others who hold it see the new
    // values.
    room_->unit = table["unit"].toInt();
    room_->ante = table["ante"].toInt();
    room_->backgroundPath = table["backgroundPath"].toText(QString());
    room_->bodyGradientColor = table["color"].toText(QString());
    room_->tableColorIndex = table["colorIndex"].toUint();
  }
  definitions_ = TableDefinitions::parse(message);
  sendNotification(DEFINITIONS_UPDATE, definitions_);
}

// Chat, absence and messages.

void GameTableProxy::handleChat(const Value& message) {
  const Ref<PlayerState> seat = getPlayer(message["player"].toText(QString()));
  if (!seat) return;
  // Other players write this text, and a very long one can take minutes to lay out.
  const QString text = message["message"].toText(QString()).left(kLongestChat);
  // The text goes into a line with markup below, so tags written by a player must not take effect
  // there.
  const QString words = StringUtils::stripHtml(text);
  seat->setLastChatMessage(words);
  const QString nick = platform::isolated(StringUtils::stripHtml(seat->player()->nick));
  // The end of the line closes this part, too. The closing mark would become part of a link.
  const QString said = platform::isolated(words).remove(u'\u2069');
  sendNotification(NEW_CHAT_MESSAGE, "<font color=\"#ffffff\">" + nick + "</font>: " + said);
}

void GameTableProxy::handleAfk(const Value& message) {
  const Value& afk = message["afk"];
  if (const Ref<PlayerState> seat = getPlayer(message["player"].toText(QString()))) {
    // Only a real flag with the value true counts as away. A missing value or another type means
    // that the player is back.
    seat->setAfk(afk.isFlag() && afk.toFlag());
  }
  // Looks at the player's own seat whoever the message is about, so the watch on the pointer
  // always follows his present state.
  const Ref<PlayerState> own = getPlayer(playerId_);
  watchPointer(own && own->afk());
}

void GameTableProxy::watchPointer(bool watch) {
  if (!stage_) return;
  // Removing works with a newly made callback because callbacks for the same object and method
  // count as equal.
  const platform::Callback listener = callback(this, &GameTableProxy::onPointer);
  // A finger can tap without moving.
  for (const char* const event : {"mouseMove", "mouseDown"}) {
    if (watch)
      stage_->addEventListener(event, listener);
    else
      stage_->removeEventListener(event, listener);
  }
}

void GameTableProxy::onPointer() {
  // One sign of life is enough. Without this line each movement of the mouse would send a ping.
  watchPointer(false);
  request("ping");
}

void GameTableProxy::handleShowMessage(const Value& message) {
  const QString text = message["message"].toText(QString());
  if (!text.isEmpty()) routeNotification(CoreNotifications::SHOW_ALERT, make<AlertFeedVO>(text));
}

// The player's experience, chips and coins.

void GameTableProxy::handleExperience(const Value& message) {
  // If the lobby server has already sent the new experience, that includes the gain.
  std::int64_t& experience = session()->player->experience;
  // Say 100 at the start of the game and a gain of 30. If the lobby server has already set 130,
  // the larger of 130 and 100 + 30 stays 130; if not, 100 becomes 130. The exchange empties the
  // stored value, so a second gain counts from the present experience.
  const std::int64_t before = std::exchange(experienceBefore_, {}).value_or(experience);
  experience = std::max(experience, before + amountOf(message["amount"]));
  routeNotification(WalletProxy::UPDATE_RESOURCES);
}

void GameTableProxy::handleLevelUp(const Value& message) {
  const common::PlayerVO& player = *session()->player;
  // Must come before takeLevel, which overwrites the level.
  message.set("oldLevel", player.level);
  // The message brings new totals, so a later gain must not be counted from the start of the game.
  experienceBefore_.reset();
  takeLevel(*make<common::PlayerVO>(message));
  sendNotification(GameTableNotifications::LEVEL_UP, message);
  platform::InstallTracker& tracker = *platform::Runtime::current().services().installTracker;
  // `player` is a reference, so this is the level that takeLevel has just set.
  if (player.level == kRewardedLevel && tracker.isSupported()) tracker.post("level_5");
}

// Messages without a new balance are ignored.

void GameTableProxy::handleChips(const Value& message) {
  if (message["newValue"].isNone()) return;
  session()->player->chips = amountOf(message["newValue"]);
  // Unlike coins, chips are announced in the table's own core as well as in the others.
  sendAndRoute(WalletProxy::UPDATE_RESOURCES);
}

void GameTableProxy::handleCoins(const Value& message) {
  if (message["newValue"].isNone()) return;
  session()->player->coins = amountOf(message["newValue"]);
  routeNotification(WalletProxy::UPDATE_RESOURCES);
}

void GameTableProxy::handleHigherTable(const Value& message) {
  sendNotification(GameTableNotifications::HIGHER_STAKES_AVAIALABLE,
                   message["newAvailableTableDefinition"]);
}

void GameTableProxy::handleWindows(const Value& message) {
  log("popups")->debug("grs");
  routeNotification(main::MainNotifications::PARSE_POPUPS_QUEUE, message["showWindows"]);
}

void GameTableProxy::handlePlayerWon(const Value& message) {
  log("popups")->debug("playerWon, lock queue");
  sendNotification(GameTableNotifications::PLAYER_WON, message);
}

// Phases.

void GameTableProxy::enter(const Ref<IPhase>& phase) {
  // A listener may have left the table.
  if (!connector_) return;
  // Set before enter(), so that code which runs during it already sees the new phase.
  phase_ = phase;
  phase->enter();
}

// The countdown before a game counts as playing here, while handleClosing looks at gameRuns()
// alone.
bool GameTableProxy::playing() const { return gameRuns() || waiting_->countdownInProgress(); }

std::function<bool()> GameTableProxy::sameGame() const {
  // Takes the place and the game's number now and compares them when called. The result turns
  // false for good once the game starts or ends or the player goes elsewhere.
  return [this, isHere = session()->here(), game = game_] { return isHere() && game == game_; };
}

void GameTableProxy::countGame() {
  // Counts both starts and ends, so the time between two games has its own number. The
  // notification follows the increase, so that whoever checks an open question finds sameGame()
  // already false.
  ++game_;
  routeNotification(CoreNotifications::CHECK_ALERT);
}

void GameTableProxy::handleGameStarted() {
  // Stored before the game can bring any gain. handleExperience uses it to avoid counting a gain
  // twice.
  experienceBefore_ = session()->player->experience;
  enter(playing_);
  countGame();
  if (!isScripted()) setting::GameSettings::forceTrackEvent("Game_Started");
}

void GameTableProxy::handleGameEnded() {
  enter(summary_);
  countGame();
}

}  // namespace der2::gameTable
