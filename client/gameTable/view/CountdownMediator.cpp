/*
 * Shows one line of text on the table for each stage before a game: connecting, waiting, the
 * players still missing and the seconds left. The handlers fetch a localized text and hand it to
 * `show`, which sets, places and reveals the label. The start of the game or a lost connection
 * hides it again.
 */
#include "client/gameTable/view/CountdownMediator.h"

#include "client/core/Localization.h"
#include "client/gameTable/GameTableProxy.h"

namespace der2::gameTable {

using kit::guiModule::gui::GuiTextQuick;

CountdownMediator::CountdownMediator(const Ref<GuiTextQuick>& label)
    : AbstractMediator(NAME, label), place_(label->x(), label->y()) {
  respond(GameTableProxy::CONNECTING, &CountdownMediator::respondToConnecting);
  respond(GameInitPhase::INIT_START, &CountdownMediator::respondToInitStart);
  respond(GameInitPhase::INIT_WAITING, &CountdownMediator::respondToInitWaiting);
  respond(GameInitPhase::INIT_READY_PLAYERS_UPDATE,
          &CountdownMediator::respondToInitReadyPlayersUpdate);
  respond(GameInitPhase::INIT_COUNTDOWN_UPDATE, &CountdownMediator::respondToInitCountdownUpdate);
  respond(GamePhase::GAME_START, &CountdownMediator::hide);
  respond(GameTableProxy::DISCONNECTED, &CountdownMediator::hide);
  // Tests and tools see by this label that no game is running.
  label->setId("game_countdown");
  hide();
}

void CountdownMediator::hide() { view()->setVisible(false); }

void CountdownMediator::show(const QString& text) {
  const auto label = as<GuiTextQuick>(view());
  core::Localization::setText(label, text, core::Localization::FONT_FAT);
  // The width is known only after the text is set, so the label is centred anew for each text.
  // With a `place_.x()` of 400 and a text 120 wide, x becomes 340. Counting from the label's
  // current x instead would move it further left with each call.
  label->setX(place_.x() - label->width() / 2);
  label->setY(place_.y());
  label->setVisible(true);
}

void CountdownMediator::respondToConnecting() {
  show(localization()->getText("gametable_init_connecting"));
}

// An empty text wipes the previous message, such as the one about connecting, until the next stage
// brings its own.
void CountdownMediator::respondToInitStart() { show(QString()); }

void CountdownMediator::respondToInitWaiting() {
  show(localization()->getText("gametable_init_waiting"));
}

void CountdownMediator::respondToInitReadyPlayersUpdate(const Value& seats) {
  show(localization()->getTextExt(
      "gametable_init_waitingForPlayers",
      Value::object({{"CURRENT", seats["current"]}, {"TOTAL", seats["total"]}})));
}

void CountdownMediator::respondToInitCountdownUpdate(const Value& seconds) {
  show(localization()->getTextExt("gametable_init_countdown", Value::object({{"TIME", seconds}})));
}

}  // namespace der2::gameTable
