#pragma once

#include "client/gameElements/Avatar.h"
#include "client/gameTable/view/AbstractPlayerStateView.h"

namespace der2::gameTable {

// An opponent's seat. Sends "avatarClick".
class OpponentStateView
    : public devlib::display::ViewController<OpponentAssets, AbstractPlayerStateView> {
 public:
  inline static const QString AVATAR_CLICK = QStringLiteral("avatarClick");

  explicit OpponentStateView(const Ref<OpponentAssets>& view);
  void update() override;
  // False for bots and empty seats.
  bool hasProfile() const;
  void showCardBlink(const Ref<Card>& card) override;
  // Only the player's own pile is marked.
  void doubleStake(bool /*onlyIfVisible*/) override {}

 protected:
  platform::DisplayObject* xpBoostView() const override { return view().avatar->xpBoost.get(); }

 private:
  void showNick(const QString& nick);
  void showAction(const QString& status);

  const Ref<gameElements::Avatar> avatar_;
  QString nick_;
  QString status_;
};

}  // namespace der2::gameTable
