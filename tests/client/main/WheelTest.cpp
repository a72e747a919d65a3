#include "client/main/WalletProxy.h"
#include "client/main/view/wheel/WheelOfFortuneMediator.h"
#include "tests/client/WholeGame.h"

namespace der2::test {
namespace {

using main::view::wheel::SliceAssets;
using main::view::wheel::WheelOfFortuneAssets;
using main::view::wheel::WheelOfFortuneMediator;

class Wheel : public WholeGame {
 protected:
  void SetUp() override {
    reachLobby();
    follow({"tap id footer_wof"});
  }
  void TearDown() override { end(); }

  void spin() { follow({"tap id wof_spin", "wait notification wofResult within 20", "pass 2.2"}); }

  // The number at the pointer.
  static int prize() {
    const platform::Facade* main = common::IMVCActor::getFacade("Main");
    const auto dialog = main->retrieveMediator(WheelOfFortuneMediator::NAME);
    const auto& wheel = *as<WheelOfFortuneAssets>(dialog->view())->wheel;
    for (const Ref<SliceAssets>& slice : wheel.slices) {
      const double off = std::remainder(slice->wheelRotation() - wheel.rotation(), 360);
      if (std::abs(off) < 0.01) return slice->textField->text().remove(u',').toInt();
    }
    return -1;
  }
  static QPoint balance() {
    const common::PlayerVO& player = *common::IMVCActor::session()->player;
    return QPoint(int(player.chips), int(player.coins));
  }
  QPoint balanceOnServer() { return QPoint(int(account().chips), int(account().coins)); }
};

}  // namespace

TEST_F(Wheel, StandsOnThePrizeThatWasDrawnAndPaysItToTheLastChip) {
  QPoint expected = balance();
  for (int i = 0; i < 200; ++i) {
    spin();
    expected += QPoint(prize(), i == 0 ? 0 : -3);
    ASSERT_EQ(balance(), expected) << i;
    ASSERT_EQ(balanceOnServer(), expected) << i;
    if (expected.y() < 3) { expected.ry() += 300; account().coins += 300; common::IMVCActor::session()->player->coins += 300; }
  }
}

}  // namespace der2::test
