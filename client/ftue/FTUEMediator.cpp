/*
 * Connects the hint engine to the table: the connection and the phases of the game switch
 * `FtueProxy` on and off, and its requests to show or hide a balloon end here. One balloon is on
 * screen at a time, and others wait in `queue_` until "complete" brings the next. The commands
 * start the engine after the short tutorial and pass it the changes of the player's state.
 */
#include "client/ftue/FTUEMediator.h"

#include "client/common/AbstractCommand.h"
#include "client/common/Session.h"
#include "client/core/Configuration.h"
#include "client/gameTable/GameTableNotifications.h"
#include "client/gameTable/GameTableProxy.h"

namespace der2::ftue {

using gameTable::GamePhase;
using gameTable::GameTableProxy;

namespace {

class FtuePlayerStateUpdatedCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override {
    facade()
        ->retrieveProxy<FtueProxy>(FtueProxy::NAME)
        ->handlePlayerStateChanged(notification.body().as<gameTable::PlayerGuiState>());
  }
};

class InitFtueCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification&) override {
    const auto engine = facade()->retrieveProxy<FtueProxy>(FtueProxy::NAME);
    // `FTUEMediator::onRegister` registers the engine. Without it there is nothing to start, and
    // the state command, which relies on it, stays unregistered.
    if (!engine) return;
    facade()->registerCommand<FtuePlayerStateUpdatedCommand>(
        gameTable::GameTableNotifications::PLAYER_STATE_UPADED);
    engine->enable();
    // Unfreezing comes before clearing, since a frozen engine would put waiting balloons that are
    // still due straight back in its queue.
    engine->unfreeze();
    engine->clearHighPriorityQueue();
  }
};

class ShortTutorialCompletedCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override {
    if (!session()->ftueCompleted) facade()->executeCommand<InitFtueCommand>();
    // Runs once: it takes itself off whatever notification it was registered for.
    facade()->removeCommand(notification.name());
  }
};

}  // namespace

void registerBaloons(common::StartupRows& rows) {
  rows.baloons.is<FTUEMediator>();
  rows.shortTutorialCompletedCommand.is<ShortTutorialCompletedCommand>();
}

FTUEMediator::FTUEMediator(const Ref<platform::Container>& view, const Ref<FtueProxy>& engine)
    : ViewMediator(NAME, view), engine_(engine) {
  respond(GameTableProxy::CONNECTED, &FTUEMediator::respondToConnected);
  respond(GameTableProxy::DISCONNECTED, &FTUEMediator::respondToDisconnected);
  respond(GamePhase::GAME_START, &FTUEMediator::respondToGameStart);
  respond(GamePhase::GAME_RESULT, &FTUEMediator::respondToGameResult);
  respond(GamePhase::GAME_END, &FTUEMediator::respondToGameEnd);
  respond(FtueNotifications::DISPLAY_BUBBLE, &FTUEMediator::respondToDisplayBubble);
  respond(FtueNotifications::HIDE_BALOON, &FTUEMediator::respondToHideBaloon);
}

void FTUEMediator::onRegister() { facade()->registerProxy(engine_); }

// Scripted tutorials bring their own explanations.
void FTUEMediator::respondToGameStart() {
  if (!session()->isOn(common::Session::SCRIPT_PLAYS_TABLE)) engine_->unfreeze();
}

void FTUEMediator::respondToDisplayBubble(const Value& baloon) {
  const auto definition = baloon.as<BaloonDefinition>();
  if (currentBaloon_)
    queue_ += definition;
  else
    showBaloon(definition);
}

void FTUEMediator::respondToHideBaloon(const Value& baloon) {
  // The engine asks this for each balloon tied to the used element, shown or not, so the ids must
  // match.
  if (currentBaloon_ && currentBaloon_->baloonDef().id == baloon.as<BaloonDefinition>()->id)
    currentBaloon_->hide();
}

void FTUEMediator::showBaloon(const Ref<BaloonDefinition>& baloon) {
  const auto picture = make<FtueBaloon>();
  currentBaloon_ = make<BaloonView>(
      picture, baloon, configuration()->getConfigVar("ftueBubbleDisplayTime").toUint());
  currentBaloon_->addEventListener("complete", callback(this, &FTUEMediator::onBaloonComplete));
  assets().addChild(picture);
  currentBaloon_->show();
  // `FtueProxy::isDue` reads this to turn down balloons of low priority in the meantime.
  engine_->displayingBaloon = true;
  sendNotification(FtueNotifications::BUBBLE_DISPLAYING_CHANGED, true);
}

void FTUEMediator::onBaloonComplete() {
  engine_->displayingBaloon = false;
  const bool locksArrows =
      std::exchange(currentBaloon_, nullptr)->baloonDef().displayProps.lockArrows;
  // The next balloon follows without a `false` in between, so only the last one's `lockArrows`
  // counts: if the first locks the arrows and the second doesn't, `false` is sent after the
  // second.
  if (!queue_.isEmpty()) return showBaloon(queue_.takeFirst());
  if (!locksArrows) sendNotification(FtueNotifications::BUBBLE_DISPLAYING_CHANGED, false);
}

}  // namespace der2::ftue
