/*
 * Draws a hint balloon and runs its life on screen. `BaloonView` fills in the text, place and
 * pointers of an `FtueBaloon` and leaves it transparent until `show` fades it in. The timer, a tap
 * or the owner then leads to `hide`, which fades it out and ends in `leave`, where the picture is
 * taken off its parent and "complete" is sent.
 */
#include "client/ftue/BaloonView.h"

#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/common/IMVCActor.h"
#include "client/core/Localization.h"
#include "kit/animationUtils/TweenFactory.h"

namespace der2::ftue {

using core::Localization;
using kit::animationUtils::TweenFactory;

namespace {

constexpr double kFade = 0.4;  // seconds

// Three triangles in the colours of the balloon's edges and its inside.
Ref<platform::Container> pointer(double x, double y, double rotation) {
  // The shape is drawn pointing down, its tip 15 below the origin, so a rotation of 180 points up,
  // 90 left and 270 right. Each smaller triangle covers part of the one before, which leaves the
  // darker colours as edges.
  const auto result = make<platform::Container>();
  const auto triangle = [&](std::uint32_t colour, double halfWidth, double base, double tip) {
    result->graphics().fill(colour);
    result->graphics().moveTo(s(-halfWidth), s(base));
    result->graphics().lineTo(0, s(tip));
    result->graphics().lineTo(s(halfWidth), s(base));
    result->graphics().endFill();
  };
  triangle(0x2C1406, 13, 0, 15);
  triangle(0xE3A636, 11, -2, 12);
  triangle(0xFFFAEC, 10, -5, 8);
  result->moveTo(s(x), s(y));
  result->setRotation(rotation);
  return result;
}

}  // namespace

FtueBaloon::FtueBaloon()
    : pointerTop(pointer(130, 0, 180)),
      pointerBottom(pointer(130, 96, 0)),
      pointerLeft(pointer(0, 48, 90)),
      pointerRight(pointer(260, 48, 270)),
      labelF(assets::GlobalAssets::getNewTextField(18, 236, 80, "center", 0, 0)) {
  labelF->setMultiline(true);
  labelF->setWordWrap(true);
  labelF->moveTo(s(12), s(10));
  add(assets::GlobalAssets::getClip("FtueBaloon"), pointerTop, pointerBottom, pointerLeft,
      pointerRight, labelF);
  // Makes the balloon fade as one picture.
  setBlendMode("layer");
}

// The time until hiding runs from construction, not from `show`.
BaloonView::BaloonView(const Ref<FtueBaloon>& view, const Ref<BaloonDefinition>& baloonDef,
                       double hideTime)
    : ViewController(view),
      baloonDef_(baloonDef),
      hideTimeout_(platform::after(hideTime, callback(this, &BaloonView::hide))) {
  const BaloonDisplayProps& props = baloonDef->displayProps;
  Localization::setText(view->labelF,
                        common::IMVCActor::localization()->getText(props.localisationId));
  // Centres the text in the height of 96, slightly raised: a text 40 high starts at (96 - 40) / 2
  // - 2 = 26. This has to follow `setText`, which decides the height.
  view->labelF->setY((s(96) - view->labelF->textHeight()) / 2 - s(2));
  view->moveTo(s(props.x), s(props.y));
  const auto points = [&](char16_t side) { return props.alignPointer.contains(side); };
  view->pointerTop->setVisible(points(u'T'));
  view->pointerBottom->setVisible(points(u'B'));
  view->pointerLeft->setVisible(points(u'L'));
  view->pointerRight->setVisible(points(u'R'));
  view->addEventListener("click", callback(this, &BaloonView::hide));
  view->setAlpha(0);
}

// The timer's callback points to this object, so the timer mustn't outlive it.
BaloonView::~BaloonView() { platform::cancel(hideTimeout_); }

void BaloonView::show() { fade(1); }

void BaloonView::hide() {
  platform::cancel(hideTimeout_);
  view().removeEventListener("click", callback(this, &BaloonView::hide));
  fade(0, callback(this, &BaloonView::leave));
}

void BaloonView::fade(double alpha, const platform::Callback& onComplete) {
  // Drops a running fade, so that a tap during the fade in doesn't leave two tweens changing
  // alpha.
  TweenFactory::removeTweensOf(&view(), false);
  Value vars = Value::object({{"alpha", alpha}});
  if (onComplete) vars.set("onComplete", onComplete);
  TweenFactory::tweenTo(Ref<FtueBaloon>(&view()), kFade, vars);
}

void BaloonView::leave() {
  if (view().parent()) view().parent()->removeChild(Ref<FtueBaloon>(&view()));
  // Must stay last: `FTUEMediator` lets go of this object when it gets the event.
  dispatchEvent("complete");
}

}  // namespace der2::ftue
