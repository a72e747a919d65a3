#pragma once

#include "client/common/AbstractMediator.h"
#include "client/common/Names.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"

namespace der2::gameTable {

// Shows what the table is waiting for before a game.
class CountdownMediator : public common::AbstractMediator {
 public:
  inline static const QString NAME = QStringLiteral("CountdownMediator");

  // The label's position becomes the middle of the text's top edge.
  explicit CountdownMediator(const Ref<kit::guiModule::gui::GuiTextQuick>& label);

 private:
  void respondToConnecting();
  void respondToInitStart();
  void respondToInitWaiting();
  void respondToInitReadyPlayersUpdate(const Value& seats);
  void respondToInitCountdownUpdate(const Value& seconds);
  void hide();
  void show(const QString& text);

  const QPointF place_;
};

}  // namespace der2::gameTable
