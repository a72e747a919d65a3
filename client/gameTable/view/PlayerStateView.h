#pragma once

#include "client/gameTable/PlayerGuiState.h"
#include "client/gameTable/view/AbstractPlayerStateView.h"
#include "client/gameTable/view/Hand.h"
#include "client/gameTable/view/PlayerAssets.h"

namespace der2::assets {
class TutorialArrow;
}

namespace der2::gameTable {

// The player's own seat: his hand, and the buttons for what the last "turn" message allowed.
class PlayerStateView
    : public devlib::display::ViewController<PlayerAssets, AbstractPlayerStateView> {
 public:
  inline static const QString PLAY = QStringLiteral("play");
  inline static const QString PASS = QStringLiteral("pass");
  inline static const QString SORT = QStringLiteral("sort");
  inline static const QString COMBINATION_PICK = QStringLiteral("combinationPick");
  inline static const QString CARD_SELECTED = QStringLiteral("cardSelected");
  // The last seconds of the player's turn have begun, and he has cards that he can play.
  inline static const QString LAST_SECONDS = QStringLiteral("lastSeconds");
  // The result of `getPlayerState` has changed.
  inline static const QString UPDATE = QStringLiteral("update");

  explicit PlayerStateView(const Ref<PlayerAssets>& view);

  void setPlayerState(const Ref<PlayerState>& state) override;
  void setCombinationsDefinitions(const Value& definitions);
  void setCombinations(const CombinationsList::Kinds& kinds);
  // Shows or hides all buttons.
  void setActionsEnabled(bool enabled);
  // Takes effect when the player's status changes next.
  void setAutoPassEnabled(bool enabled) { autoPassNext_ = enabled; }
  void setAutoPassDelay(int seconds);
  // Starts or ends the guidance of the player's first game. It starts only once.
  void setFirstGame(bool first);
  void setDisplayingBubble(bool displaying);
  Ref<PlayerGuiState> getPlayerState() const;

  Hand& hand() const { return *hand_; }
  BoostsList& boostsList() const { return *boosts_; }
  DoubleStakeButton& doubleStakeButton() const { return *doubleStake_; }

  void update() override;
  void doubleStake(bool onlyIfVisible) override;

 protected:
  void setUp() override;
  // The player's own sign is in the header.
  platform::DisplayObject* xpBoostView() const override;

 private:
  PlayerAssets& view() const { return static_cast<PlayerAssets&>(AbstractPlayerStateView::view()); }
  bool hasTurn() const;
  bool canPlay() const;
  void showPassText();
  QString passText() const;
  void listenToPlayer();
  void onClick(const platform::Event& event);
  void pass();
  void pick(const CombinationsListEvent& event);
  void onSelectionChange();
  void onStatusChange();
  void onTick();
  void tellUpdate();
  void showArrow();

  Ref<Hand> hand_;
  Ref<CombinationsList> kinds_;
  Ref<BoostsList> boosts_;
  Ref<DoubleStakeButton> doubleStake_;
  Ref<assets::TutorialArrow> arrow_;

  // The kind of combination picked last, and how often it was picked again.
  Ref<Combination> picked_;
  int picks_ = 0;
  bool actionsEnabled_ = false;
  bool autoPass_ = false;
  bool autoPassNext_ = false;
  int autoPassDelay_ = 0;
  QString passText_;
  bool guided_ = false;
  bool displayingBubble_ = false;
  bool cardSelectedByHand_ = false;
  bool playDisabledClick_ = false;
};

}  // namespace der2::gameTable
