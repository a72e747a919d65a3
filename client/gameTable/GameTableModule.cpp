/*
 * Sets up the table's core and holds the commands that react to its notifications. At startup the
 * module's command registers these commands, creates the GameTableProxy, borrows the wallet and
 * lobby proxies of other cores and, if the startup rows name one, prepares the view. The commands
 * keep no state: they read the notification's body and pass the work to a boost effect, to the
 * proxy or to a report for the lobby server.
 */
#include "client/gameTable/GameTableModule.h"

#include "client/common/Session.h"
#include "client/gameTable/BoostEffects.h"
#include "client/gameTable/GameTableNotifications.h"
#include "client/gameTable/GameTableProxy.h"
#include "client/gameTable/view/GameTableView.h"
#include "client/lobby/LobbyServiceProxy.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestNotifications.h"
#include "client/setting/GameSettings.h"
#include "client/tutorial/TutorialNotifications.h"
#include "devlibs/logger/Logger.h"

namespace der2::gameTable {

using common::StartupRows;

namespace {

class TableCommand : public common::AbstractCommand {
 protected:
  Ref<GameTableProxy> table() const {
    return facade()->retrieveProxy<GameTableProxy>(GameTableProxy::NAME);
  }
  // The callback holds its own copy of `logLine`, since it may run after this method has returned.
  void report(const Value& issue, const QString& logLine) {
    routeNotification(
        rest::RestNotifications::REST_REQUEST,
        make<rest::LobbyServerRequest>("client.reportIssue", callback([logLine] {
                                         logger::Logger::getChannel("websocket")->debug(logLine);
                                       }),
                                       issue));
  }
};

class BoostEffectCommand : public TableCommand {
 public:
  void execute(const platform::Notification& notification) override {
    const Value& message = notification.body();
    if (const IBoostEffect* effect = IBoostEffect::getEffect(message["boostId"].toText())) {
      effect->activateBoost(*facade(), message);
    }
  }
};

class GameEndCommand : public TableCommand {
 public:
  void execute(const platform::Notification&) override {
    for (const Ref<PlayerState>& seat : table()->players()) {
      // Loops over a copy, because an effect may call removeBoost on the seat and so change the
      // list during the loop.
      for (const QString& boost : QStringList(seat->activeBoosts())) {
        if (const IBoostEffect* effect = IBoostEffect::getEffect(boost)) {
          effect->gameEnd(*facade(), *seat);
        }
      }
    }
  }
};

// Reports to analytics, once per run, that the server played for the player.
class PlayerPlayCommand : public TableCommand {
 public:
  void execute(const platform::Notification& notification) override {
    const Value& message = notification.body();
    // The message comes for every player's move, so both tests are needed: the server made the
    // move, and it was this player's.
    if (!message["autoPlay"].toFlag() || message["player"].toText() != session()->player->id)
      return;
    setting::GameSettings::forceTrackEvent("First_Auto_Play");
    // This is what limits the event to one per run: later PLAYER_PLAY notifications no longer
    // reach the command.
    facade()->removeCommand(GamePhase::PLAYER_PLAY);
  }
};

class RejoinLowerStakeTableCommand : public TableCommand {
 public:
  void execute(const platform::Notification&) override {
    // A player who already sits at a table stays there.
    if (session()->isSeated) return;
    // With no lower room to return to, leaveRoom ends the visit. If the connection is already
    // gone, it does so without asking the server.
    if (const Ref<GameRoomVO> room = table()->lowerStakeRoom()) return table()->joinRoom(room);
    table()->leaveRoom();
  }
};

class SocketConnectionTestFailedCommand : public TableCommand {
 public:
  void execute(const platform::Notification& notification) override {
    report(Value::object(
               {{"id", "socketConnectionProblem"}, {"address", notification.body()["address"]}}),
           "connection issue reported");
  }
};

class SocketConnectionLatencyProblem : public TableCommand {
 public:
  void execute(const platform::Notification& notification) override {
    report(Value::object({{"id", "socketLatencyProblem"},
                          {"api", notification.body()["api"]},
                          {"secs", notification.body()["secs"]}}),
           "Latency issue reported");
  }
};

}  // namespace

void registerGameTable(StartupRows& rows) {
  rows.gameTable.is<GameTableModule>();
  rows.gameTableView.is<GameTableAssets, GameTableView>();
}

platform::CommandFactory GameTableModule::startupCommand() const {
  return [] { return Ref<platform::Command>(make<GameTableStartupCommand>()); };
}

void GameTableStartupCommand::startupComplete() {
  using N = GameTableNotifications;
  platform::Facade& core = *facade();
  // The boost, game end and move notifications are those of GamePhase. The others are sent by
  // GameTableProxy or by the screens.
  core.registerCommand<BoostEffectCommand>(GamePhase::BOOST_EFFECT);
  core.registerCommand<GameEndCommand>(GamePhase::GAME_END);
  core.registerCommand<SocketConnectionTestFailedCommand>(N::SOCKET_CONNECTION_TEST_FAILED);
  core.registerCommand<PlayerPlayCommand>(GamePhase::PLAYER_PLAY);
  core.registerCommand<RejoinLowerStakeTableCommand>(N::REJOIN_LOWER_STAKE_TABLE);
  core.registerCommand<SocketConnectionLatencyProblem>(N::SOCKET_CONNECTION_LATENCY);
  core.registerProxy(make<GameTableProxy>(application()->stage()));
  // Puts the same proxy objects into this core, not copies, so a balance changed at the table is
  // changed for the other cores too. A core or proxy that does not exist is passed over, which is
  // why GameTableProxy tests the wallet for null before it uses it.
  for (const auto& [owner, proxy] :
       {std::pair{"Main", main::WalletProxy::NAME}, {"Lobby", lobby::LobbyServiceProxy::NAME}}) {
    const platform::Facade* other = getFacade(owner);
    if (other && other->hasProxy(proxy)) core.registerProxy(other->retrieveProxy(proxy));
  }
  const StartupRows& rows = StartupRows::get();
  // The view is optional. Without its row the commands and proxies above still work, but no screen
  // is created.
  if (rows.gameTableView) {
    initView(
        [&rows](const QList<Value>&) { return Ref<platform::Object>(rows.gameTableView.create()); },
        [&rows](const auto& view) { return rows.gameTableView.createMediator(view); },
        "game_table.bundle");
  }
  // Lets the tutorial's own command handle its end inside this core, if the startup rows contain
  // one.
  if (rows.shortTutorialCompletedCommand) {
    core.registerCommand(tutorial::TutorialNotifications::TUTORIAL_COMPLETED,
                         rows.shortTutorialCompletedCommand.factory());
  }
}

}  // namespace der2::gameTable
