/*
 * Shows or hides a star flame and an optional bar flame together, and arranges them for one of two
 * layouts; hidden flames are also stopped.
 */
#include "client/assets/XPBoostAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"

namespace der2::assets {

using kit::guiModule::gui::GuiAnimationSheet;

namespace {

Ref<GuiAnimationSheet> flame(const QString& prefix) {
  return GuiAnimationSheet::fromSingleAtlas(prefix, EmbeddedAssets::XPBOOST_ATLAS);
}

}  // namespace

XPBoostAssets::XPBoostAssets(bool withBar)
    : bar_(withBar ? flame("misc_firebar_") : nullptr), star_(flame("misc_firestar_")) {
  if (bar_) addChild(bar_);
  addChild(star_);
  setDefaultMode();
  // Needs both flames to exist, since the override below stops them.
  setVisible(false);
}

void XPBoostAssets::setVisible(bool visible) {
  Container::setVisible(visible);
  for (const Flame& flame : {bar_, star_}) {
    if (!flame) continue;
    if (visible)
      flame->play();
    else
      flame->stop();
  }
}

void XPBoostAssets::setDefaultMode() { place(1, 0, -7); }
void XPBoostAssets::setLongMode() { place(1.5, -24, -345); }

void XPBoostAssets::place(double scale, double starY, double barX) {
  // Without a bar neither mode changes anything, so the star keeps its original scale and
  // position.
  if (!bar_) return;
  star_->setScale(scale);
  star_->setY(s(starY));
  bar_->setScaleX(scale);
  bar_->moveTo(s(barX), s(5));
}

}  // namespace der2::assets
