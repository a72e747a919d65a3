/*
 * Runs the table's screen from entering a room to returning to the lobby. The constructor
 * subscribes to the notifications, and `onRegister` then builds the seats, animations and controls
 * that the handlers work on. A room passes from SHOW_GAME_TABLE through START to `startRoom`,
 * unless the session holds it back for a while. At the end of a game, animations run through one
 * queue while two locks and a list of waiting callbacks keep other things back; `releaseDialogs`
 * opens the locks when the queue is idle or the table closes.
 */
#include "client/gameTable/view/GameTableView.h"

#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/common/StartupRows.h"
#include "client/core/CoreNotifications.h"
#include "client/core/GUIElementsManager.h"
#include "client/core/Localization.h"
#include "client/core/OptionsProxy.h"
#include "client/core/Sounds.h"
#include "client/gameTable/GameTableNotifications.h"
#include "client/gameTable/view/CountdownMediator.h"
#include "client/lobby/LobbyNotifications.h"
#include "client/setting/BackKey.h"
#include "client/setting/GameSettings.h"
#include "client/social/FacebookProxy.h"
#include "devlibs/dorvanuke/sound/SoundManager.h"
#include "kit/analyticsSolutions/Reporters.h"
#include "platform/Runtime.h"

namespace der2::gameTable {

using common::AlertFeedVO;
using core::GUIElementsManagerEvent;
using core::Localization;
using core::Sounds;
using gameElements::LocalizedAnimation;
using setting::BackKey;
using setting::GameSettings;

namespace {

dorvanuke::sound::SoundManager& sounds() { return *dorvanuke::sound::SoundManager::getInstance(); }

// Also stops the music of the other screen.
void playMusic(const QString& music) {
  const QString& other = music == Sounds::GAME_MUSIC ? Sounds::LOBBY_MUSIC : Sounds::GAME_MUSIC;
  sounds().killSound(other);
  // With the music option off, the requested piece is stopped too, so that neither of the two goes
  // on playing.
  if (common::IMVCActor::options()->music())
    Sounds::play(music);
  else
    sounds().killSound(music);
}

}  // namespace

GameTableView::GameTableView(const Ref<GameTableAssets>& view) : AbstractMediator(NAME, view) {
  listenToTable();
}

// Gives null while there is no "GameTable" facade, so callers have to check the result.
Ref<GameTableView> GameTableView::current() {
  const platform::Facade* core = getFacade("GameTable");
  return core ? core->retrieveMediator<GameTableView>(NAME) : nullptr;
}

void GameTableView::listenToTable() {
  using Self = GameTableView;
  using N = GameTableNotifications;
  respond(N::SHOW_GAME_TABLE, &Self::respondToShowGameTable);
  respond(N::START, &Self::respondToGameTableStart);
  respond(N::START_HOLDEN_GAME, &Self::respondToStartHoldenGame);
  respond(GameTableProxy::CONNECTED, &Self::respondToConnected);
  respond(GameTableProxy::DISCONNECTED, &Self::respondToDisconnected);
  respond(GameTableProxy::LOST, &Self::respondToLost);
  respond(GameTableProxy::SILENCE_CHANGED, &Self::respondToSilenceChanged);
  respond(GameTableProxy::PLAYERS_UPDATE, &Self::respondToPlayersUpdate);
  respond(GameTableProxy::DEFINITIONS_UPDATE, &Self::respondToDefinitionsUpdate);
  respond(GameInitPhase::INIT_START, &Self::resetPiles);
  respond(lobby::LobbyNotifications::ENTER_CUBE, &Self::resetPiles);
  respond(GamePhase::GAME_START, &Self::respondToGameStart);
  respond(N::LEVEL_UP, &Self::respondToLevelUp);
  respond(N::PLAYER_WON, &Self::respondToPlayerWon);
  respond(GamePhase::GAME_RESULT, &Self::respondToGameResult);
  respond(GamePhase::GAME_END, &Self::respondToGameEnd);
  respond(main::WalletProxy::UPDATE_RESOURCES, &Self::respondToResources);
  respond(core::CoreNotifications::PLAYER_UPDATED, &Self::respondToResources);
  respond(core::CoreNotifications::OPTION_UPDATED, &Self::respondToOptionsUpdated);
  respond(N::HIDE_GAME_TABLE, &Self::respondToHideGameTable);
  respond(N::STOP, &Self::respondToGameTableStop);
  listenToGame();
}

void GameTableView::onRegister() {
  // The order matters from here on: `makeSeats` already reads the players from the model,
  // `makeAnimations` needs the seats as targets, and `listenToPlayer` needs the seats, `help_` and
  // `chat_`.
  table_ = facade()->retrieveProxy<GameTableProxy>(GameTableProxy::NAME);
  facade()->registerMediator(make<CountdownMediator>(assets().countdown));
  help_ = make<HelpView>(assets().help);
  chat_ = make<ChatView>(assets().chat);
  makeSeats();
  makeAnimations();
  makeWayOut();
  listenToPlayer();
  // Starts music that could not start while another application was in front. Runs last, since no
  // sound can start before the `SoundManager` has switched the sounds on again.
  constexpr int kLast = -1;
  platform::Runtime::current().stage().addEventListener(
      "activate", callback(this, &GameTableView::keepMusic), false, kLast);
  // The balloons appear only if a mediator for them is set up in `StartupRows` and the player has
  // not yet completed the introduction.
  const auto& baloons = common::StartupRows::get().baloons;
  if (baloons && !session()->ftueCompleted) {
    facade()->registerMediator(baloons.create(assets().ftueContainer));
  }
  assets().cardValue->setVisible(false);
  sendAndRoute(GameTableNotifications::GAME_TABLE_READY);
  assets().background->setVisible(false);
  routeNotification(GameTableNotifications::REGISTER_TABLE_BACKGROUND, assets().background);
}

void GameTableView::makeSeats() {
  own_ = make<PlayerStateView>(assets().player);
  own_->setAutoPassEnabled(options()->autoPass());
  // The order of `seats_` is a rule: the player's own seat at index 0, then left, top and right.
  // `respondToPlayersUpdate` matches the model's players to the seats by index.
  seats_ += own_;
  for (const auto& chair : {assets().opponent0, assets().opponent1, assets().opponent2}) {
    opponents_ += make<OpponentStateView>(chair);
    seats_ += opponents_.last();
  }
  respondToPlayersUpdate();
}

void GameTableView::makeAnimations() {
  result_ = make<ResultAnimation>(assets().resultAnimation);
  for (const Seat& seat : seats_) result_->addTarget(seat);
  levelUp_ = make<LocalizedAnimation>(assets().levelUpAnimation, localizationAssetsUtil());
  levelUp_->setSound(Sounds::BOOST_XP_MUL);
  // Shares its container with `levelUp_`; both are played through `animations_`.
  ante_ = make<LocalizedAnimation>(assets().levelUpAnimation, localizationAssetsUtil());
  ante_->setSound(Sounds::TABLE_ANTE_CHARGED);
  ante_->setLoss();
}

void GameTableView::makeWayOut() {
  GUIElementsManagerEvent::registerObject(*assets().leaveTable, "game_exit");
  assets().leaveTable->addEventListener("click", callback(this, &GameTableView::leave));
  leaveAtEnd_ = make<gameElements::CheckBox>(assets().leaveTableOnGameEnd);
  const auto& label = assets().leaveTableOnGameEndLabelF;
  Localization::setText(label, localization()->getText("gametable_LeaveTableOnGameEnd"),
                        Localization::FONT_FAT);
  const auto& box = assets().leaveTableOnGameEnd;
  // Centres the label on the box vertically: with the box at y 105 and 40 high, a label 20 high
  // gets y 115.
  label->setY(box->y() + (box->height() - label->height()) / 2);
  leaveAtEnd_->addLabel(label);
  // `respondToGameFlagsChanged` then shows the model's flag in the checkbox.
  leaveAtEnd_->addEventListener("change", callback(this, [this] {
                                  table().setLeaveTableOnGameEnd(leaveAtEnd_->selected());
                                }));
  showLeaveAtEnd(false);
}

// An unknown id gives the last seat instead of null, so the result does not tell whether the id
// was found.
GameTableView::Seat GameTableView::getPlayerById(const QString& id) const {
  for (const Seat& seat : seats_) {
    if (seat->isSeatOf(id)) return seat;
  }
  return seats_.last();
}

void GameTableView::showCardBlink(const QString& playerId, const QString& cardId) {
  for (const Seat& seat : seats_) {
    if (seat->isSeatOf(playerId)) seat->showCardBlink(Card::fromCode(cardId));
  }
}

// Only the player's own cards are shown one by one.
bool GameTableView::explodeLastCard(PlayerState& seat) {
  return own_->isSeatOf(seat.player()->id) && own_->hand().explodeLastCard();
}

// Scripted play is kept out of some of the statistics and gets neither the first game's guidance
// nor offers of coins.
bool GameTableView::isScripted() { return session()->isOn(common::Session::SCRIPT_PLAYS_TABLE); }

void GameTableView::tellTutorial(const QString& object, const QString& event) {
  view()->dispatchEvent(make<GUIElementsManagerEvent>(GUIElementsManagerEvent::ELEMENT_EVENT,
                                                      nullptr, object, event));
}

// Entering the table.

void GameTableView::respondToShowGameTable(const Value& room) {
  if (room.isNone()) return;
  assets().background->setVisible(true);
  CardView::readPictures();
  sounds().killSound(Sounds::LOBBY_MUSIC);
  BackKey::take(BackKey::TABLE, callback(this, &GameTableView::leave));
  sendNotification(GameTableNotifications::START, room);
}

// While the session holds the start, the room is only remembered, and `respondToStartHoldenGame`
// starts it later. The tutorial hears of the start in both cases.
void GameTableView::respondToGameTableStart(const Value& room) {
  if (session()->isOn(common::Session::HOLD_GAME_START))
    heldRoom_ = room.as<GameRoomVO>();
  else
    startRoom(room.as<GameRoomVO>());
  tellTutorial("gameTable", "start");
}

void GameTableView::respondToStartHoldenGame() {
  // `std::exchange` empties `heldRoom_` before the room starts, so a second notification finds
  // nothing to start.
  if (const Room room = std::exchange(heldRoom_, nullptr)) startRoom(room);
}

void GameTableView::startRoom(const Room& room) {
  if (!isScripted()) GameSettings::trackEvent("In_Game");
  kit::analyticsSolutions::ScreenProxyReporter::instance().reportScreen(
      setting::ScreensNamesEnum::GAME_TABLE_SCREEN);
  own_->setFirstGame(!session()->ftueCompleted && !isScripted());
  assets().setBackground(room->backgroundPath);
  // The checkbox and the chat may still show the state of the previous table. The checkbox stays
  // hidden until `respondToGameStart` shows it.
  leaveAtEnd_->setSelected(false);
  showLeaveAtEnd(false);
  chat_->setVisible(room->chatAvailable);
  chat_->hide();
  table().joinRoom(room);
  levelUpPending_ = false;
}

void GameTableView::respondToConnected() {
  chat_->clear();
  tellTutorial("game", "ready");
  playMusic(Sounds::GAME_MUSIC);
}

void GameTableView::respondToPlayersUpdate() {
  const GameTableProxy::Seats players = table().players();
  const Room& room = table().room();
  // The player has left, or is on his way to another table.
  if (players.isEmpty()) own_->setActionsEnabled(false);
  for (qsizetype i = 0; i < seats_.size(); ++i) {
    // An index beyond the model's list yields an empty state: with two players, the seats at 2 and
    // 3 are cleared. An empty list clears all of them.
    seats_[i]->setPlayerState(players.value(i));
    // There is no room yet when `makeSeats` calls this method.
    if (room) seats_[i]->setChipsInUse(room->chipsUsed());
  }
}

void GameTableView::respondToDefinitionsUpdate() {
  // Both the room and its definitions have to be set before this notification, as they are
  // dereferenced without a check.
  const GameRoomVO& room = *table().room();
  const TableDefinitions& rules = *table().definitions();
  assets().cardValue->setVisible(room.chipsUsed());
  if (room.chipsUsed())
    assets().cardValue->setUnit(room.unit);
  else
    showLeaveAtEnd(false);
  own_->setAutoPassDelay(rules.autoPassDelay);
  own_->setCombinationsDefinitions(rules.combinationsDefinitions);
  assets().setBackground(room.backgroundPath);
}

void GameTableView::resetPiles() {
  for (const Seat& seat : seats_) seat->chips().setSize(ChipsStack::USUAL);
}

void GameTableView::showLeaveAtEnd(bool visible) {
  assets().leaveTableOnGameEnd->setVisible(visible);
  assets().leaveTableOnGameEndLabelF->setVisible(visible);
}

// The game.

void GameTableView::respondToGameStart() {
  if (!isScripted()) showLeaveAtEnd(true);
  resetPiles();
  own_->setActionsEnabled(true);
  // Drops what is left of the last game's animations. This has to come before `chargeAnte`, whose
  // animation would otherwise be thrown away as well.
  animations_->clear();
  if (const int ante = table().room()->ante) chargeAnte(ante);
  levelUpPending_ = false;

  devlib::storage::IStorage& run = *session()->sessionStorage();
  run.setProperty("numGames", run.getProperty("numGames").toInt() + 1);
  // `numGames` counts in the session's storage, whereas this mark lies in the global one. It is
  // written before the tracker is called, so later games return early and the event is not posted
  // again.
  devlib::storage::IStorage& device = *session()->globalStorage();
  if (device.getProperty("firstGame").toText() == "started") return;
  device.setProperty("firstGame", "started");
  platform::Runtime::current().services().installTracker->post("FirstGameStarted");
}

// For an ante of 50 the animation reads "-50", the pile shows the same change and the player's sum
// falls by 50.
void GameTableView::chargeAnte(int ante) {
  ante_->setLabelValue(QString::number(-ante));
  animations_->addAnimation(ante_);
  own_->chips().showChange(-ante);
  own_->addChips(-ante);
}

void GameTableView::respondToLevelUp(const Value& record) {
  const int level = record["level"].toInt();
  levelUp_->setLabelValue(localization()->getText("DailyBonusDlg_Level") + u' ' +
                          QString::number(level));
  // The animation is not played now: `respondToGameResult` queues it behind the result.
  levelUpPending_ = true;
  const auto achieved = [](int reached) {
    GameSettings::trackEvent(QString("Level_%1_Achieved").arg(reached));
  };
  if (level >= 2 && level <= 4) achieved(level);
  // A jump from level 1 to 3 skips the notification for level 2, so level 2 is reported here in
  // addition to level 3.
  if (level == 3 && record["oldLevel"].toInt() == 1) achieved(2);
}

void GameTableView::respondToPlayerWon() {
  // Held before the waiting callbacks run, so that dialogs they ask for stay behind the result.
  // `releaseDialogs` ends the hold.
  dialogsLock_.hold();
  callAfterGame();
}

// Runs the call at once if there is no table or no game being played. Otherwise the call waits for
// `callAfterGame`, which runs when a player has won or when the table closes.
void GameTableView::afterGame(const platform::Callback& call) {
  const Ref<GameTableView> view = current();
  if (!view || !view->table().playing()) return void(call());
  view->afterGame_ += call;
}

void GameTableView::callAfterGame() {
  // The list is emptied before the first call. A callback that adds another one through
  // `afterGame` therefore neither disturbs this loop nor is run by it.
  for (const platform::Callback& call : std::exchange(afterGame_, {})) call();
}

void GameTableView::releaseDialogs() {
  // Without this the listener would stay for the next game, where the end of the ante's animation
  // would call it.
  animations_->removeEventListener(AnimationsQueue::IDLE,
                                   callback(this, &GameTableView::releaseDialogs));
  dialogsLock_.release();
  newcomersLock_.release();
  // Has to follow the release, because `respondToResources` does nothing while `dialogsLock_` is
  // held. It now makes up for the changes skipped in the meantime.
  respondToResources();
}

void GameTableView::respondToGameResult(const Value& result) {
  result_->setResult(result.as<GameResult>());
  // Listen only from now on: the queue also becomes idle after the ante's animation, which must not
  // release the dialogs.
  animations_->addEventListener(AnimationsQueue::IDLE,
                                callback(this, &GameTableView::releaseDialogs));
  // The result comes first and a new level after it, so the queue is idle, and the dialogs are
  // released, only after both.
  animations_->addAnimation(result_);
  if (levelUpPending_) animations_->addAnimation(levelUp_);
  social::FacebookProxy::getGraphRequests();
  GameSettings::trackEvent("Game_Finished");
}

void GameTableView::respondToGameEnd() {
  help_->onGameEnd();
  own_->setFirstGame(false);
  own_->setActionsEnabled(false);
}

// Keeps the sum at the player's pile equal to the header's, except while a result is shown.
void GameTableView::respondToResources() {
  const Ref<PlayerState>& own = own_->playerState();
  // Adds just the difference: with 1200 chips in the session and 1150 at the pile, 50 are added.
  // If both are equal, the sum stays as it is.
  if (own && !dialogsLock_.isHeld())
    own_->addChips(session()->player->chips - own->player()->chips);
}

void GameTableView::respondToOptionsUpdated() {
  own_->setAutoPassEnabled(options()->autoPass());
  keepMusic();
}

// Does not restart music that is already playing.
void GameTableView::keepMusic() {
  const QString& music = shown() ? Sounds::GAME_MUSIC : Sounds::LOBBY_MUSIC;
  // With the option off, `playMusic` is called each time, since it also does the stopping. With
  // the option on, it is called only if the right piece isn't playing.
  if (!options()->music() || !sounds().isPlaying(music)) playMusic(music);
}

// Leaving the table.

void GameTableView::leave() {
  // Disabled first, so that the player can't make another move while he is leaving.
  own_->setActionsEnabled(false);
  Sounds::play(Sounds::BUTTON_CLICK);
  table().leaveRoom();
}

void GameTableView::respondToDisconnected() {
  own_->setActionsEnabled(false);
  const auto close = [this] {
    // The player may have joined another table.
    if (!session()->isSeated) table().hide();
  };
  tellLost(callback(this, close));
}

// Only tells the player. Unlike after DISCONNECTED, closing this message does not hide the table.
void GameTableView::respondToLost() { tellLost(); }

void GameTableView::respondToSilenceChanged(const Value& silent) {
  assets().waiting->setVisible(silent.toFlag());
}

void GameTableView::tellLost(const platform::Callback& closed) {
  session()->knowsOfLoss = true;
  routeNotification(
      core::CoreNotifications::SHOW_ALERT,
      make<AlertFeedVO>(localization()->getText("gametable_socketDisconnected"), closed));
}

// Every way from a table to the lobby ends here.
void GameTableView::respondToHideGameTable() {
  // A repeated notification ends here, so the steps below run once for each time the table is
  // shown.
  if (!shown()) return;
  assets().background->setVisible(false);
  BackKey::release(callback(this, &GameTableView::leave));
  heldRoom_.reset();
  help_->close();
  // The player may leave in the middle of a game or of its result. The animations are dropped, the
  // callbacks that waited for the game's end run now, and the locks are released without waiting
  // for the queue to become idle.
  animations_->clear();
  callAfterGame();
  releaseDialogs();
  playMusic(Sounds::LOBBY_MUSIC);
}

void GameTableView::respondToGameTableStop() {
  assets().cardValue->setVisible(false);
  table().disposeGameTable(true);
  result_->dispose();
  tellTutorial("game", "exit");
}

}  // namespace der2::gameTable
