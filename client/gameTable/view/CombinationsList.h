#pragma once

#include "client/assets/TutorialAssets.h"
#include "client/gameTable/view/CombinationsAssets.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::gameTable {

class CombinationsListEvent : public platform::Event {
 public:
  inline static const QString PICK = QStringLiteral("pick");

  explicit CombinationsListEvent(const Ref<Combination>& combination)
      : Event(PICK), combination(combination) {}
  Ref<platform::Event> clone() const override { return make<CombinationsListEvent>(combination); }

  const Ref<Combination> combination;
};

// The row of buttons for the kinds of hand that can be played now. Sends "pick".
class CombinationsList : public devlib::display::ViewController<CombinationsAssets> {
 public:
  using Kinds = QList<Ref<Combination>>;

  explicit CombinationsList(const Ref<CombinationsAssets>& view);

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

 protected:
  void setUp() override;
  void tearDown() override;

 private:
  using Item = CombinationsAssets::Item;

  void pick(const CombinationListItemAssets& item);
  void updateArrow();

  Kinds kinds_;
  // Which button stands for which kind's id.
  QHash<QString, Item> buttons_;
  Ref<PlayerState> own_;
  Ref<platform::Container> arrow_;
  bool displayingBubble_ = false;
};

}  // namespace der2::gameTable
