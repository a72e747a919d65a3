#pragma once

#include "client/common/IPopup.h"
#include "client/common/RewardVO.h"
#include "client/gameElements/TitledGuiButton.h"
#include "client/main/view/rewards/RewardParts.h"
#include "platform/Clock.h"

namespace der2::main::view::rewards {

// Three boxes with the factors of the daily bonus: the base, the player's level, and whether he
// played enough yesterday. They open and count up one after the other.
class DailyBonusAssets : public kit::guiModule::gui::GuiElement, public common::PopupView {
 public:
  using Text = Ref<gameElements::GuiTextField>;

  DailyBonusAssets();
  // Begins the count anew.
  void show(const common::DailyBonusVO& bonus, const QString& totalCaption);
  // Stops all animations.
  void onClose();

  const Ref<kit::guiModule::gui::GuiBitmap> background;
  const Text titleText = goldText(42, {0, 10, 920, 70});
  const Text baseText = goldText(24, {10, 12, 204, 60});
  const Text yourLvlText = goldText(24, {10, 12, 204, 60});
  const Text playedText = goldText(24, {18, 10, 188, 84});
  const Text yesText = goldText(26, {92, 102, 126, 60}, "left");
  const Text noText = goldText(26, {92, 172, 126, 60}, "left");
  const Text bottom1Text = goldText(26, {0, 0, 278, 80});
  const Text bottom2Text = goldText(26, {0, 0, 840, 80});
  const Text tableLevelText = goldText(24, {42, 2, 216, 38}, "left");
  const Text tableBonusNum = goldText(24, {42, 39, 216, 38}, "left");
  const Text tableUnitText = goldText(26, {560, 0, 280, 80});
  const Ref<gameElements::TitledGuiButton> collectBtn;
  const Ref<ShareRow> shareContainer;

 private:
  using Picture = Ref<kit::guiModule::gui::GuiBitmap>;
  using Box = Ref<platform::Container>;

  // A box that opens from its middle.
  Box box(double x, const Picture& ground, const QList<Ref<platform::DisplayObject>>& parts);
  void buildBottom();
  void reset();

  // The steps of the animation. Each starts the next one.
  void openBase();
  void openLevel();
  void openAnswer();
  void markAnswer();
  void countTotal();
  void glow();
  void countUp(const Text& field, const QString& caption, std::int64_t target, std::int64_t step,
               const std::function<void()>& then, std::int64_t shown = 0);
  void afterwards(double seconds, const std::function<void()>& what);

  const Text baseNum_ = goldText(44, {0, 178, 224, 60});
  const Text yourLvlNum_ = goldText(44, {0, 178, 224, 60});
  const Text totalText_ = goldText(40, {0, 346, 600, 56}, "left");
  const Picture totalChips_;
  const Picture greenGround_;
  const Picture grayGround_;
  const Box tick_;
  const Box cross_;
  const Picture glow_;
  const QList<Picture> signs_;
  const Box bottom1_ = make<platform::Container>();
  const Box bottom2_ = make<platform::Container>();
  const Box nextTable_ = make<platform::Container>();
  const Box baseBox_;
  const Box levelBox_;
  const Box answerBox_;

  Box mark_;
  QString totalCaption_;
  std::int64_t base_ = 0;
  std::int64_t level_ = 0;
  std::int64_t total_ = 0;
  std::int64_t totalStep_ = 0;
  platform::TimerHandle step_ = 0;
};

}  // namespace der2::main::view::rewards
