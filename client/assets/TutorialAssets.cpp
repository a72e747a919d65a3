/*
 * Builds the tutorial's arrow, its panel and its tooltip box, with the pictures taken from one
 * dialog atlas. The arrow derives its movement from its own rotation: turn() normalises the angle,
 * getTweenAxis() and getAmplitude() pick the axis and the target from it, and run() feeds both to
 * an oscillating tween.
 */
#include "client/assets/TutorialAssets.h"

#include <cmath>

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "kit/animationUtils/Eases.h"
#include "kit/animationUtils/TweenFactory.h"

namespace der2::assets {

using gameElements::TitledGuiButton;
using kit::animationUtils::TweenFactory;
using kit::guiModule::gui::GuiBitmap;

namespace {

const QString& atlas() { return EmbeddedAssets::DIALOGS_ASSETS1_ATLAS; }

Ref<TitledGuiButton> button(const QString& picture) {
  return make<TitledGuiButton>(picture, atlas(), TitledGuiButton::Label::centred(30));
}

}  // namespace

TutorialArrow::TutorialArrow() : GuiBitmap("dialog tutorial/common", atlas()) {}

// fmod() keeps the sign of the angle, so negative results are shifted by a full turn: -90 becomes
// 270, and 450 becomes 90.
double TutorialArrow::turn() const {
  const double turned = std::fmod(rotation(), 360);
  return turned < 0 ? turned + 360 : turned;
}

QString TutorialArrow::getTweenAxis() const {
  const double turned = turn();
  // The circle is cut into quarters around 0, 90, 180 and 270 degrees. The first and third bob
  // along y, the others along x; exactly 45 still counts as y, and exactly 315 as x.
  return turned > 315 || turned <= 45 || (turned > 135 && turned <= 225) ? "y" : "x";
}

double TutorialArrow::getAmplitude() const {
  const double turned = turn();
  // The target lies 20 design pixels lower in the coordinate around 0 and 90 degrees, and 20
  // higher around 180 and 270. If s(20) is 20, an unrotated arrow at y = 100 moves to 80.
  const bool back = turned > 315 || turned <= 135;
  return (getTweenAxis() == "y" ? y() : x()) + (back ? -s(20) : s(20));
}

// Reads the rotation and position once, so the arrow must be turned and placed before this call.
void TutorialArrow::run(const Ref<TutorialArrow>& arrow) {
  arrow->isRunning = true;
  TweenFactory::tweenTo(arrow, 0.5,
                        Value::object({{arrow->getTweenAxis(), arrow->getAmplitude()},
                                       {"ease", kit::animationUtils::Cubic::easeInOut},
                                       {"loop", TweenFactory::OSCILLATE}}));
}

// The members are initialised in the order of their declaration, which matters here: the label's
// width comes from `background`, and `labelF` from the label.
TutorialPanelView::TutorialPanelView()
    : character(make<GuiBitmap>("dialog tutorial/BG5", atlas())),
      background(make<GuiBitmap>("dialog tutorial/chatbg", atlas())),
      label_(make<gameElements::BrisloLabel>(static_cast<int>(background->width() - s(50)),
                                             static_cast<int>(s(150)), 26, 0)),
      labelF(label_->textField),
      progressF(GlobalAssets::getNewTextField(18, 50, 30, "left", 0, 0)),
      nextBtn(button("dialog tutorial/btn1")),
      skipBtn(button("dialog tutorial/btn2")),
      exitBtn(button("dialog tutorial/btn2")) {
  labelF->setWordWrap(true);
  // The speaker is tucked 50 design pixels under the background, which is added after it and so
  // covers that edge.
  character->setX(background->width() - s(50));
  label_->moveTo(s(25), s(22));
  progressF->moveTo(s(25), background->height() - s(35));
  add(character, background, label_, progressF);
  for (const auto& each : {nextBtn, skipBtn, exitBtn}) {
    each->setY(background->height() - nextBtn->height() - s(10));
    addChild(each);
  }
}

// The label is inset by 10 design pixels on every side, so both sizes must be larger than s(20).
ToolTipView::ToolTipView(double width, double height)
    : label(make<gameElements::BrisloLabel>(static_cast<int>(width - s(20)),
                                            static_cast<int>(height - s(20)), 20)) {
  graphics().line(2, 0xB67D0F);
  graphics().fill(0x2C1406);
  graphics().roundRect(0, 0, width, height, s(20));
  graphics().endFill();
  label->moveTo(s(10), s(10));
  label->textField->setWordWrap(true);
  addChild(label);
}

}  // namespace der2::assets
