/*
 * Shows a picture in the middle of the stage, created on the first show and reused afterwards, and
 * announces when it is closed.
 */
#include "client/tutorial/WelcomeScreen.h"

#include "client/assets/GlobalAssets.h"
#include "platform/Clip.h"
#include "platform/Stage.h"

namespace der2::tutorial {

void WelcomeScreen::show() {
  if (!parent_ || !parent_->stage()) return;
  if (!view()) {
    setView(assets::GlobalAssets::getClip("assets.common.WelcomeScreen"));
    view()->addEventListener("click", callback(this, &WelcomeScreen::close));
  }
  const platform::Stage& stage = *parent_->stage();
  view()->moveTo((stage.width() - view()->width()) / 2, (stage.height() - view()->height()) / 2);
  parent_->addChild(view());
}

// Sends "close" even if the picture is not on display.
void WelcomeScreen::close() {
  if (view() && view()->parent()) view()->parent()->removeChild(view());
  dispatchEvent("close");
}

}  // namespace der2::tutorial
