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

// The row of buttons for the combinations that the player can play now. Sends "pick".
class CombinationsList : public devlib::display::ViewController<CombinationsAssets> {
 public:
  using Kinds = QList<Ref<Combination>>;

  explicit CombinationsList(const Ref<CombinationsAssets>& view);

  // Takes a list of {"id", "name"}, in the order of the buttons. Hides all buttons.
  void setDefinitions(const Value& definitions);
  void setCombinations(const Kinds& kinds);
  const Kinds& combinations() const { return kinds_; }
  // Whether there is a set of any kind to play, even of a kind without a button.
  bool containsAvailableCombinations() const;

  // Starts or ends the guidance of the player's first game: an arrow that points at the highest
  // combination in his turn.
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
  // By the id of the kind.
  QHash<QString, Item> buttons_;
  Ref<PlayerState> own_;
  Ref<platform::Container> arrow_;
  bool displayingBubble_ = false;
};

}  // namespace der2::gameTable
