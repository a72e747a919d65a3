/*
 * Builds both looks of the wheel button in advance and switches between them. The plate and the
 * circle each have their own texts, which stay alive while the other look is shown, so they can be
 * written in either mode. The `free` element belongs to both looks, but holds the glow only beside
 * the circle.
 */
#include "client/main/view/header/RadiquelSpinAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::main::view::header {

using assets::GlobalAssets;
using gameElements::BrisloLabel;

namespace {

Ref<platform::Bitmap> picture(const QString& name) {
  return kit::guiModule::textures::AssetsManager::getImg(name,
                                                         assets::EmbeddedAssets::MAIN_SCREEN_ATLAS);
}

}  // namespace

RadiquelSpinAssets::RadiquelSpinAssets()
    : title(make<BrisloLabel>(s(112), s(30), 18, 0xFFFFFF, 0, "center")),
      subtitle(make<BrisloLabel>(s(112), s(30), 18, 0xFFFFFF, 0, "center")),
      timerTitleF(GlobalAssets::getNewTextField(18, 120, 30, "center")),
      timerF(GlobalAssets::getNewTextField(18, 120, 30, "center")),
      circleTitle(make<BrisloLabel>(s(135), s(70), 22, 0xFFFFFF, 0, "center")),
      circleTimerTitleF(GlobalAssets::getNewTextField(18, 135, 26, "center")),
      circleTimerF(GlobalAssets::getNewTextField(20, 135, 30, "center")),
      free(make<GuiElement>()),
      plate_(make<platform::Container>()),
      circle_(make<platform::Container>()),
      glow_(picture("inGameHeader/radiquelbg2")) {
  title->moveTo(s(116), s(12));
  subtitle->moveTo(s(116), s(38));
  timerTitleF->moveTo(s(8), s(12));
  timerF->setX(s(8));
  // Also gives the timer its first height; only its x was set above.
  placeTimer(false);
  plate_->add(picture("header/top right UI/radiquel spin/radiquelBG1"), title, subtitle,
              timerTitleF, timerF);

  const auto timerBase = picture("inGameHeader/radiqueltimerbase");
  timerBase->setY(s(84));
  circleTitle->setY(s(17));
  circleTimerTitleF->setY(s(83));
  circleTimerF->setY(s(103));
  // The texts come after the timer's base, so that it doesn't cover them.
  circle_->add(picture("inGameHeader/radiquelbg1"), circleTitle, timerBase, circleTimerTitleF,
               circleTimerF);

  free->setVisible(false);
  setHandCursor(true);
  // The children ignore the pointer, so the button as a whole receives it.
  setChildrenTakePointer(false);
  setDefaultMode();
}

// Alone, the timer sits at 25, midway between the title's 12 and its usual 38. The round button's
// timer is not affected.
void RadiquelSpinAssets::placeTimer(bool alone) { timerF->setY(s(alone ? 25 : 38)); }

void RadiquelSpinAssets::setDefaultMode() {
  removeChildren();
  // Without the glow, `free` has nothing to draw, so its visibility can be switched in the lobby
  // with no effect on the plate.
  free->removeChildren();
  add(plate_, free);
}

void RadiquelSpinAssets::setCircleMode() {
  removeChildren();
  free->addChild(glow_);
  // The glow starts 18 up and to the left of the circle, and is added first to lie beneath it.
  free->moveTo(-s(18), -s(18));
  add(free, circle_);
}

}  // namespace der2::main::view::header
