/*
 * Runs the lobby's menu, which shows either its tiles or a carousel of tables, and turns taps into
 * requests for a room. Records come from `LobbyServiceProxy` when it reports loaded tiles; the
 * first report opens the menu. Taps on tiles, joins, challenges and outside notifications that
 * lead into a game meet in `enterTile`, whose answer opens the table. `setMode` makes the switch
 * between the two screens, and `lockWhileBusy` decides from the state of requests and of the
 * session whether the menu takes taps.
 */
#include "client/lobby/MenuMediator.h"

#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/core/Configuration.h"
#include "client/core/CoreNotifications.h"
#include "client/core/GUIElementsManager.h"
#include "client/core/Localization.h"
#include "client/core/Sounds.h"
#include "client/lobby/LobbyNotifications.h"
#include "client/lobby/LobbyServiceProxy.h"
#include "client/main/MainNotifications.h"
#include "client/rest/RestNotifications.h"
#include "client/setting/BackKey.h"
#include "client/setting/GameSettings.h"
#include "client/tutorial/TutorialNotifications.h"
#include "devlibs/devlib/actions/SimpleActions.h"
#include "kit/analyticsSolutions/Reporters.h"
#include "platform/Json.h"
#include "platform/Runtime.h"
#include "platform/Stage.h"

namespace der2::lobby {

using common::AlertFeedVO;
using common::model::premium::PremiumProxy;
using core::GUIElementsManagerEvent;
using core::Sounds;
using main::MainNotifications;
using setting::BackKey;
using setting::ScreensNamesEnum;
using tutorial::TutorialNotifications;

namespace {

constexpr int kInView = 3;           // tables
constexpr double kFirstClick = 500;  // milliseconds
// Whether the Play tile gets an arrow: "pending" once the player has skipped a tutorial, "done"
// once he has completed one.
const QString kHighlight = QStringLiteral("playNowHighlighted");

// Call this only once the Lobby core has started: `current()` is null before that, and the result
// is not tested here.
LobbyServiceProxy& lobby() { return *LobbyServiceProxy::current(); }

void report(const QString& screen) {
  kit::analyticsSolutions::ScreenProxyReporter::instance().reportScreen(screen);
}

}  // namespace

MenuMediator::MenuMediator(const Ref<LobbyMenuAssets>& menu)
    : ViewMediator(NAME, menu),
      carousel_(make<TilesContainer>(menu->tilesContainer)),
      main_(make<MainContainer>(menu->main)) {
  respond(LobbyNotifications::CUBES_LOADED, &MenuMediator::respondToMenuCubesLoaded);
  respond(LobbyNotifications::ENTER_CUBE, &MenuMediator::respondToEnterCubeExt);
  respond(rest::RestNotifications::QUEUE_NOT_EMPTY, &MenuMediator::respondToRestQueueNotEmpty);
  respond(rest::RestNotifications::QUEUE_EMPTY, &MenuMediator::respondToRestQueueEmpty);
  respond(TutorialNotifications::EXIT_TUTORIAL, &MenuMediator::respondToExitTutorial);
  platform::Runtime::current().stage().addEventListener("activate",
                                                        callback(this, &MenuMediator::onActivate));

  main_->addEventListener(MainEvent::TILE_CLICK, callback(this, &MenuMediator::onTile));
  menu->backBtn->addEventListener("click", callback(this, &MenuMediator::back));
  menu->buttonsContainer_prevBtn->addEventListener("click", callback(this, [this] {
                                                     carousel_->prev();
                                                     Sounds::play(Sounds::CHANGE_CUBE);
                                                   }));
  menu->buttonsContainer_nextBtn->addEventListener("click", callback(this, [this] {
                                                     carousel_->next();
                                                     Sounds::play(Sounds::CHANGE_CUBE);
                                                   }));
  // `setMode` first runs when tiles have arrived, so until then the button has to be hidden here.
  menu->backBtn->setVisible(false);
}

// Tiles and tables.

void MenuMediator::respondToMenuCubesLoaded() {
  main_->setDefinitions(lobby().menuTiles());
  updateCards();
  // Later answers refresh records and cards but leave the player on the screen he is looking at.
  if (mode_ != Mode::None) return;
  setMode(Mode::Menu);
  report(ScreensNamesEnum::MAIN_SCREEN);
  if (session()->playerStorage()->getProperty(kHighlight).toText() == "pending")
    showArrowAbove(configuration()->getConfigVar("playNowCubeId"));
}

// The cards are made once; a table that is listed later has none.
void MenuMediator::updateCards() {
  const QList<LobbyServiceProxy::Table> tables = lobby().tables();
  // If an answer lists no tables, the list stays empty and the next answer gets another chance to
  // make the cards.
  if (cards_.isEmpty()) {
    for (const auto& table : tables) {
      const auto card = make<TableView>(table);
      card->addEventListener(TableEvent::JOIN, callback(this, &MenuMediator::onJoin));
      card->addEventListener(TableEvent::UNLOCK, callback(this, &MenuMediator::onUnlock));
      card->addEventListener(TableEvent::BUY_FENNIKS, callback(this, &MenuMediator::onBuyFenniks));
      cards_ += card;
    }
    return;
  }
  // Cards are matched by table id. A card whose table is absent from this answer keeps its earlier
  // data.
  for (const auto& table : tables) {
    for (const Ref<TableView>& card : cards_) {
      if (card->table()->id == table->id) card->updateData(table);
    }
  }
}

void MenuMediator::setMode(Mode mode) {
  mode_ = mode;
  platform::Runtime::current().stage().holdTaps();
  const bool isMenu = mode == Mode::Menu;
  // Three cards fit in view, so 3 cards stay still without buttons, while a fourth turns on
  // dragging and both buttons.
  const bool moves = !isMenu && cards_.size() > kInView;
  carousel_->clearTiles();
  if (!isMenu) {
    // The carousel was emptied just above, so going to the tables twice in a row does not add a
    // card twice.
    for (const Ref<TableView>& card : cards_)
      carousel_->addTile(Ref<TableViewAssets>(&card->view()));
  }
  carousel_->setDraggingEnabled(moves);
  assets().buttonsContainer_prevBtn->setVisible(moves);
  assets().buttonsContainer_nextBtn->setVisible(moves);
  assets().backBtn->setVisible(!isMenu);
  main_->setVisible(isMenu);
  sendNotification(isMenu ? LobbyNotifications::SHOW_BACKGROUND
                          : LobbyNotifications::HIDE_BACKGROUND);
  const platform::Callback backKey = callback(this, &MenuMediator::back);
  // This also runs when the menu does not hold the key, as on the very first switch from
  // `Mode::None` or after entering a game straight from a tile.
  if (isMenu)
    BackKey::release(backKey);
  else
    BackKey::take(BackKey::CAROUSEL, backKey);
}

void MenuMediator::back() {
  setMode(Mode::Menu);
  report(ScreensNamesEnum::MAIN_SCREEN);
  Sounds::play(Sounds::BUTTON_CLICK);
}

// Entering a game.

void MenuMediator::enterTile(const QString& tileId, const Value& params) {
  // Once the table is open, the menu behind it goes back to its tiles.
  const auto entered = [this](const Value& answer) {
    // An answer without a room gives false, and the player stays on the screen from which he tried
    // to enter.
    if (lobby().showGameTable(answer)) setMode(Mode::Menu);
  };
  lobby().enterTile(tileId, callback(this, entered), params);
  // The lock also depends on the session's `isEntering`, and nothing here listens for changes of
  // that flag, so it is read again right after the request.
  lockWhileBusy();
}

void MenuMediator::respondToEnterCubeExt(const Value& entry) {
  const Value& tileId = entry["cubeId"];
  // The whole entry is passed on as parameters, so a "tableId" in it selects the table as well.
  if (!tileId.isNone()) return enterTile(tileId.toText(), entry);
  // Without a "cubeId" the entry means the Play tile. If no such tile has been loaded, nothing
  // happens.
  if (const auto play = lobby().playTile()) enterTile(play->id, entry);
}

void MenuMediator::onTile(const MainEvent& event) {
  MenuTile& tile = *event.tile;
  tile.hideArrow();
  Sounds::play(Sounds::CUBE_CLICK);
  const MenuTileVO& record = *tile.data();
  // The Play tile sends no request for a room yet; that follows from `onJoin` once a table is
  // picked.
  if (record.type == MenuTileVO::TYPE_PLAY) {
    setMode(Mode::Tables);
    report(ScreensNamesEnum::TABLE_SELECT_SCREEN);
  } else if (record.type == MenuTileVO::TYPE_DAILY_CHALLENGE) {
    takeChallenge(record);
  } else {
    enterTile(record.id);
  }
}

void MenuMediator::takeChallenge(const MenuTileVO& challenge) {
  const QString target = challenge.getData("clickTarget").toText();
  // Both friend dialogs need a connected account, so a guest is asked to connect to Facebook
  // instead.
  const auto askFriends = [this](const QString& dialog) {
    routeNotification(session()->isGuest ? MainNotifications::SHOW_FACEBOOK_CONNECT : dialog);
  };
  // A target that matches none of these four names does nothing.
  if (target == "PlayNow")
    enterTile(challenge.id, Value::object({{"tableId", challenge.getData("tableID")}}));
  else if (target == "InviteDialog")
    askFriends(MainNotifications::INVITE_FRIENDS);
  else if (target == "GiftsDialog")
    askFriends(MainNotifications::SHOW_SEND_GIFTS_DIALOG);
  else if (target == "RadiquelSpin")
    routeNotification(LobbyNotifications::SHOW_WOF);
}

void MenuMediator::onJoin(const TableEvent& event) {
  const TableDefinitionVO& table = *event.table;
  if (table.minChips <= session()->player->chips) {
    // The cards are made from the Play tile's tables, and the proxy keeps that tile even if a
    // later answer lacks it, so it is not null here.
    return enterTile(lobby().playTile()->id, Value::object({{"tableId", table.id}}));
  }
  const PremiumProxy* store = PremiumProxy::current();
  // The offer is sized by the gap: with a price of 5000 and 1200 chips, 3800 are missing, and the
  // store is asked for the package for 3800. Without a store the alert gets an empty package.
  const std::int64_t missing = table.price() - session()->player->chips;
  const auto offer = make<AlertFeedVO>(
      localization()->getTextExt("TableView_NotEnoughChips",
                                 Value::object({{"CV", table.price()}})),
      platform::Callback(), QList<Value>(),
      AlertFeedVO::QUICK_BUY | AlertFeedVO::BUY | AlertFeedVO::CANCEL, QString(),
      Value::object({{"premiumPackage", store ? Value(store->packageFor(missing)) : Value()}}));
  routeNotification(core::CoreNotifications::SHOW_ALERT, session()->onlyHere(offer));
}

void MenuMediator::onUnlock(const TableEvent& event) {
  // The receiver gets the card itself rather than its table's record.
  sendNotification(LobbyNotifications::UNLOCK_GAME_TABLE, event.targetAs<TableView>());
}

void MenuMediator::onBuyFenniks() {
  sendAndRoute(MainNotifications::BUY_PREMIUM, Value::object({{"coins", true}}));
}

// Waiting for the server.

void MenuMediator::respondToRestQueueNotEmpty() {
  requestRuns_ = true;
  lockWhileBusy();
}

void MenuMediator::respondToRestQueueEmpty() {
  requestRuns_ = false;
  lockWhileBusy();
}

// The return to the game starts requests, but the click that activates the window has to count.
void MenuMediator::onActivate() {
  // For this time a running request does not lock the menu. Activated at 1000 ms, the menu ignores
  // a request that starts at 1100 and can lock from 1500 on.
  openUntil_ = platform::now() + kFirstClick;
  lockWhileBusy();
  // A request that began in the meantime has already sent its notification, so without this second
  // look the menu would stay open until the queue's next change. After a second activation the
  // earlier timer finds `openUntil_` moved on, and the later one settles the lock.
  platform::after(kFirstClick, callback(this, &MenuMediator::lockWhileBusy));
}

void MenuMediator::lockWhileBusy() {
  // The grace period lifts only the lock for requests; while the player is entering a game, the
  // menu stays locked regardless. `>=` matters because the timer may fire exactly at `openUntil_`.
  const bool isWaiting = requestRuns_ && platform::now() >= openUntil_;
  const bool free = !isWaiting && !session()->isEntering;
  assets().setTakesPointer(free);
  assets().setChildrenTakePointer(free);
}

// The tutorial.

void MenuMediator::onRegister() {
  GUIElementsManagerEvent::registerObject(*assets().buttonsContainer_prevBtn, "lobby_menu_left");
  GUIElementsManagerEvent::registerObject(*assets().buttonsContainer_nextBtn, "lobby_menu_right");
  // Tutorials call this by name to bring the carousel back to its start and reload the tiles.
  const auto resetCubes = [this] {
    carousel_->restartTilesPositions();
    lobby().getTiles();
  };
  routeNotification(
      TutorialNotifications::REGISTER_CALLBACK,
      Value::object({{"name", "resetCubes"}, {"callback", callback(this, resetCubes)}}));

  using devlib::actions::ActionParameter;
  const auto showTable = [](const Value& room) { lobby().showGameTable(room); };
  // Lets a script open a table from JSON text, as if it were the server's answer to a request for
  // a room. The text is parsed when the action is built, not when it runs. A missing parameter is
  // read as an empty value, since `value(0)` does not fail on an empty list.
  session()->scriptParser()->registerHandlers(
      {{"testNewGRS",
        [showTable](const QList<Value>& values) -> devlib::actions::ActionList {
          return {make<devlib::actions::CallFunctionAction>(
              callback(showTable), QList<Value>{platform::json::parse(values.value(0).toText())})};
        },
        {{"params", ActionParameter::Class::String}}}});
}

// Points the player to the Play tile after a skipped tutorial, unless he has ever completed one.
void MenuMediator::respondToExitTutorial() {
  devlib::storage::IStorage& player = *session()->playerStorage();
  if (player.getProperty(kHighlight).toText() == "done") return;
  // The mark is stored before the tile is looked up, so if the Play tile has not arrived, the
  // first load of the menu still shows the arrow. A tap on the tile hides the arrow but leaves the
  // mark as it is.
  player.setProperty(kHighlight, "pending");
  if (const auto play = lobby().playTile()) showArrowAbove(play->id);
}

void MenuMediator::showArrowAbove(const Value& tileId) {
  // No arrow appears if the id belongs to none of the tiles' records.
  if (MenuTile* tile = main_->tileById(tileId)) tile->showArrowAbove();
}

}  // namespace der2::lobby
