/*
 * Turns room messages, changes of the player's controls and uses of interface elements into
 * decisions about hints. `enable` sorts the balloons by event and adds the listeners. An event
 * then goes through `handle` and `consider` to `isDue`, and a due balloon is marked as seen and
 * announced or, while frozen, queued if its priority is high. What the player has seen is kept in
 * his storage, which the session must provide from `onRegister` on.
 */
#include "client/ftue/FtueProxy.h"

#include <algorithm>

#include "client/common/Session.h"
#include "client/gameTable/GameTableProxy.h"
#include "platform/Runtime.h"

namespace der2::ftue {

using core::GUIElementsManagerEvent;

namespace {
const QString kSeen = QStringLiteral("ftue1_");
// Shares its prefix with the balloons' ids, so no balloon may have the id "numBubbles".
const QString kCounter = kSeen + "numBubbles";
const QString kPlayerState = BaloonDisplayCondition::PLAYER_STATE;
}  // namespace

FtueProxy::FtueProxy(const Ref<core::GUIElementsManager>& elements)
    : AbstractProxy(NAME), elements_(elements) {}

void FtueProxy::onRegister() {
  devlib::storage::IStorage& memory = *session()->playerStorage();
  if (memory.getProperty(kCounter).isNone()) memory.setProperty(kCounter, 0);
}

// Listening.

Ref<rest::SimpleGameServerConnector> FtueProxy::room() const {
  const auto table =
      facade()->retrieveProxy<gameTable::GameTableProxy>(gameTable::GameTableProxy::NAME);
  return table ? table->gameServerConnector() : nullptr;
}

void FtueProxy::enable() {
  // Comes first because `disable` finds the old message handlers by the keys of `baloonsByEvent_`,
  // which is refilled below. It also keeps a second call from adding the listeners twice.
  disable();
  baloons_ = definitions();
  baloonsByEvent_.clear();
  for (const Baloon& baloon : std::as_const(baloons_)) {
    baloon->condition->setPlayerId(session()->player->id);
    for (const QString& event : baloon->condition->events()) baloonsByEvent_[event] += baloon;
  }
  elements_->addEventListener(GUIElementsManagerEvent::ELEMENT_EVENT,
                              callback(this, &FtueProxy::onElementEvent));
  const auto connector = room();
  if (!connector) return;
  connector->addMessageHandler("players", callback(this, &FtueProxy::handlePlayers));
  for (const QString& event : baloonsByEvent_.keys()) {
    // Not a message of the room: it arrives through `handlePlayerStateChanged`.
    if (event == kPlayerState) continue;
    connector->addMessageHandler(event, callback(this, &FtueProxy::handleMessage));
  }
}

void FtueProxy::disable() {
  elements_->removeEventListener(GUIElementsManagerEvent::ELEMENT_EVENT,
                                 callback(this, &FtueProxy::onElementEvent));
  const auto connector = room();
  if (!connector) return;
  connector->removeMessageHandler("players", callback(this, &FtueProxy::handlePlayers));
  for (const QString& event : baloonsByEvent_.keys()) {
    connector->removeMessageHandler(event, callback(this, &FtueProxy::handleMessage));
  }
}

void FtueProxy::handlePlayers(const Value& message) {
  for (const Value& player : message["players"].items()) {
    if (player["id"].toText() != session()->player->id) continue;
    // With 4 games in the statistics, this is game 5.
    numGame_ = player["playerStats"]["games"].toInt() + 1;
    return;
  }
}

void FtueProxy::handleMessage(const Value& message) {
  handle(message["template"].toText(), message);
}

void FtueProxy::handlePlayerStateChanged(const Ref<gameTable::PlayerGuiState>& state) {
  // The first state is only stored, as it has no predecessor to pass along as `prevState`.
  if (const auto before = std::exchange(playerState_, state)) {
    handle(kPlayerState, Value::object({{"state", state}, {"prevState", before}}));
  }
}

// A player who uses the element without help needs no hint about it.
void FtueProxy::onElementEvent(const GUIElementsManagerEvent& event) {
  for (const Baloon& baloon : QList<Baloon>(baloons_)) {
    const BaloonDisplayProps& props = baloon->displayProps;
    if (props.guiElementId != event.id || props.guiElementEventType != event.targetEvent) continue;
    // Counts a balloon once, but asks to hide it in either case, because one on screen has been
    // marked already.
    if (!wasDisplayed(baloon->id)) markDisplayed(*baloon);
    sendNotification(FtueNotifications::HIDE_BALOON, baloon);
  }
}

// Deciding.

void FtueProxy::handle(const QString& event, const Value& data) {
  // Scripted tutorials bring their own explanations.
  if (session()->isOn(common::Session::SCRIPT_PLAYS_TABLE)) return;
  for (const Baloon& baloon : baloonsByEvent_.value(event)) consider(baloon, data);
}

void FtueProxy::consider(const Baloon& baloon, const Value& data) {
  if (!isDue(*baloon, data)) return;
  if (!frozen_) {
    // Marked before it is announced, so an event that comes while it is shown or waits in the
    // mediator's queue can't bring it up again.
    markDisplayed(*baloon);
    sendNotification(FtueNotifications::DISPLAY_BUBBLE, baloon);
  } else if (baloon->highPriority) {
    highPriorityQueue_.append({baloon, data});
  }
}

bool FtueProxy::isDue(const BaloonDefinition& baloon, const Value& data) const {
  // An empty list lets the balloon through. Of "a" and "b", having seen "a" is enough unless
  // `requireAll` is set. `displayingBaloon` is checked after `test`, so messages are counted even
  // while another balloon is shown.
  const auto& [before, requireAll] = baloon.prevBaloonsDisplays;
  const auto seen = [this](const QString& id) { return wasDisplayed(id); };
  // `test` may count messages, so call it only for balloons that are still to be shown.
  return (std::ranges::all_of(before, seen) ||
          (!requireAll && std::ranges::any_of(before, seen))) &&
         !wasDisplayed(baloon.id) && numGame_ >= baloon.condition->numGame() &&
         baloon.condition->test(data) && (!displayingBaloon || baloon.highPriority);
}

void FtueProxy::clearHighPriorityQueue() {
  // The queue is emptied before the loop, since `consider` may add to it again while frozen.
  for (const auto& [baloon, data] : std::exchange(highPriorityQueue_, {})) consider(baloon, data);
}

// Remembering.

bool FtueProxy::wasDisplayed(const QString& id) const {
  return session()->playerStorage()->getProperty(kSeen + id).toText() == "true";
}

void FtueProxy::markDisplayed(const BaloonDefinition& baloon) {
  devlib::storage::IStorage& memory = *session()->playerStorage();
  memory.setProperty(kSeen + baloon.id, "true");
  // Callers check `wasDisplayed` first, so each balloon counts once. With three balloons, the
  // third completes the hints.
  const int seen = memory.getProperty(kCounter).toInt() + 1;
  memory.setProperty(kCounter, seen);
  if (seen == baloons_.size()) setFtueCompleted();
}

void FtueProxy::setFtueCompleted() {
  // The tracker hears of it only when the flag changes, however often this is called.
  if (std::exchange(session()->ftueCompleted, true)) return;
  platform::Runtime::current().services().installTracker->post("FtueCompleted");
}

}  // namespace der2::ftue
