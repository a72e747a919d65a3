#pragma once

#include "client/common/Names.h"
#include "client/gameTable/TableValues.h"
#include "devlibs/devlib/display/ViewController.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"

namespace der2::gameTable {

class CombinationsListEvent : public platform::Event {
 public:
  inline static const QString PICK = QStringLiteral("pick");

  explicit CombinationsListEvent(const Ref<Combination>& combination)
      : Event(PICK), combination(combination) {}
  Ref<platform::Event> clone() const override { return make<CombinationsListEvent>(combination); }

  const Ref<Combination> combination;
};

class CombinationsAssets : public kit::guiModule::gui::GuiElement {};

// The row of buttons for the kinds of hand that can be played now. Sends "pick".
class CombinationsList : public devlib::display::ViewController<CombinationsAssets> {
 public:
  using Kinds = QList<Ref<Combination>>;

  explicit CombinationsList(const Ref<CombinationsAssets>& view) : ViewController(view) {}

  // {"id", "name"} each, in the order of the buttons. No kind is on offer afterwards.
  void setDefinitions(const Value& definitions);
  void setCombinations(const Kinds& kinds);
  const Kinds& combinations() const { return kinds_; }
  // Whether any kind, also one without a button, has a set.
  bool containsAvailableCombinations() const;

  // The arrow of the player's first game, which points at the highest kind on offer in his turn.
  void setFirstGame(bool first);
  void setPlayerState(const Ref<PlayerState>& own);
  void toggleArrow(bool on);
  void setDisplayingBubble(bool displaying);

 private:
  Kinds kinds_;
  Value definitions_;
};

}  // namespace der2::gameTable
