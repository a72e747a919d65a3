/*
 * Lays out the wheel's dialog, measured from the middle of the screen's lower edge. The parts are
 * made in the initialiser list, then placed and added from back to front, so the order of the
 * calls decides which part covers which. The timer's position is noted once it is placed, for
 * `placeTimer` to start from.
 */
#include "client/main/view/wheel/WheelOfFortuneAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/common/StageCover.h"
#include "client/effects/MetalEffect.h"

namespace der2::main::view::wheel {

using assets::GlobalAssets;
using gameElements::TitledGuiButton;
using kit::guiModule::GuiModuleSettings;
using kit::guiModule::gui::GuiBitmap;

namespace {

constexpr double kPrizeScale = 1.8;

const QString& atlas() { return assets::EmbeddedAssets::DIALOGS_ASSETS1_ATLAS; }

Ref<GuiBitmap> picture(const QString& name) { return make<GuiBitmap>("radiquel/" + name, atlas()); }

}  // namespace

WheelOfFortuneAssets::WheelOfFortuneAssets()
    : titleTxt(GlobalAssets::getNewTextField(38, 460, 68, "center")),
      nextFreeF(GlobalAssets::getNewTextField(28, 520, 50, "center")),
      timerTitleF(GlobalAssets::getNewTextField(24, 320, 30, "center")),
      timerF(GlobalAssets::getNewTextField(30, 320, 40, "center")),
      wheel(make<WheelAssets>()),
      run(make<TitledGuiButton>("radiquel/spinbtn2", atlas(), TitledGuiButton::Label::centred(28))),
      closeBtn(picture("x")),
      won(picture("won")),
      prizeAnimation(make<platform::Container>()) {
  const auto background = picture("BG");
  // Added first, so that it darkens what is behind the dialog but not the dialog itself.
  add(make<common::StageCover>(0.5));
  // Places a part relative to the middle of the screen's lower edge.
  const auto put = [this](const Ref<platform::DisplayObject>& part, int x, int y) {
    part->moveTo(GuiModuleSettings::get().STAGE_WIDTH / 2 + s(x),
                 GuiModuleSettings::get().STAGE_HEIGHT + s(y));
    addChild(part);
  };
  put(background, -380, -740);
  put(picture("label"), -230, -730);
  put(titleTxt, -230, -730);
  put(nextFreeF, -260, -640);
  put(wheel, -260, -570);
  put(run, -72, -382);
  put(picture("pointer"), -120, -335);
  // Has the same position as the wheel and lies above it. It stays invisible until its alpha is
  // raised.
  put(won, -260, -570);
  put(picture("btn2"), -160, -72);
  put(timerTitleF, -160, -66);
  put(timerF, -160, -40);
  put(closeBtn, 300, -735);
  // Placed so that the prize ends up on the wheel's hub.
  prizeAnimation->setScale(kPrizeScale);
  // Makes up for the scaling around the container's origin. On a stage 1000 wide, x is -400, and a
  // child at 500 appears at -400 + 1.8 * 500 = 500, still in the middle. A child at half the
  // stage's height appears `s(107)` above the lower edge.
  prizeAnimation->moveTo((1 - kPrizeScale) * GuiModuleSettings::get().STAGE_WIDTH / 2,
                         (1 - kPrizeScale / 2) * GuiModuleSettings::get().STAGE_HEIGHT - s(107));
  addChild(prizeAnimation);
  // `placeTimer` subtracts from this value and not from the current position, so repeated calls
  // don't add up.
  baseTimerFy_ = timerF->y();

  for (const Text& text : {titleTxt, nextFreeF, timerTitleF, timerF}) {
    text->metaData = gameElements::GuiTextField::MetaData{.middle = true};
    effects::MetalEffect::registerText(text);
  }
  closeBtn->setHandCursor(true);
  won->setAlpha(0);
  // This light and the prize's container are added after the button, so they must let the pointer
  // through to it.
  won->setTakesPointer(false);
  prizeAnimation->setTakesPointer(false);
  prizeAnimation->setChildrenTakePointer(false);
  // These are shared entries, so the dialog created last is the one found there.
  GlobalAssets::shared().WheelOfFortuneRunButton = run;
  GlobalAssets::shared().WheelOfFortuneBG = background;
}

void WheelOfFortuneAssets::placeTimer(bool alone) {
  timerF->setY(baseTimerFy_ - (alone ? s(15) : 0));
}

}  // namespace der2::main::view::wheel
