/*
 * Keeps at most one hint on the table's screen and lines up the rest, while the table's connection
 * and games steer the engine behind it.
 */
#pragma once

#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"
#include "client/core/GuiElementsManagerProxy.h"
#include "client/ftue/BaloonView.h"
#include "client/ftue/FtueProxy.h"

namespace der2::ftue {

void registerBaloons(common::StartupRows& rows);

// Shows the first-time hints on the table's screen, one at a time, and tells the `FtueProxy` when
// games start and end.
class FTUEMediator : public common::ViewMediator<platform::Container> {
 public:
  inline static const QString NAME = QStringLiteral("FtueMediator");

  explicit FTUEMediator(
      const Ref<platform::Container>& view,
      const Ref<FtueProxy>& engine = make<FtueProxy>(core::GuiElementsManagerProxy::elements()));
  void onRegister() override;

 private:
  void respondToConnected() { engine_->enable(); }
  void respondToDisconnected() { engine_->disable(); }
  void respondToGameStart();
  void respondToGameResult() { engine_->setFtueCompleted(); }
  // Unlike `disable`, this keeps the engine listening, so it still learns the number of games and
  // can queue balloons of high priority.
  void respondToGameEnd() { engine_->freeze(); }
  void respondToDisplayBubble(const Value& baloon);
  void respondToHideBaloon(const Value& baloon);
  void showBaloon(const Ref<BaloonDefinition>& baloon);
  void onBaloonComplete();

  const Ref<FtueProxy> engine_;
  // Null while no balloon is shown, which decides between showing a new one and queueing it.
  Ref<BaloonView> currentBaloon_;
  QList<Ref<BaloonDefinition>> queue_;
};

}  // namespace der2::ftue
