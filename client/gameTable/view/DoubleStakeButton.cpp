/*
 * Builds the button from two pictures of the table's atlas and switches it between a clickable
 * state and a grey, paler one. It starts disabled, and each call of `setVisible` disables it
 * again, so a caller has to show it first and enable it afterwards.
 */
#include "client/gameTable/view/DoubleStakeButton.h"

#include "client/assets/EmbeddedAssets.h"
#include "devlibs/devlib/display/GraphicUtils.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::gameTable {

using kit::guiModule::textures::AssetsManager;

DoubleStakeAssets::DoubleStakeAssets() {
  const QString& atlas = assets::EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS;
  const auto button = AssetsManager::getImg("X2/Layer-78-copy", atlas);
  const auto label = AssetsManager::getImg("X2/x2", atlas);
  // Centres the label on the button: on a button 100 wide, a label 40 wide starts at x 30.
  label->moveTo((button->width() - label->width()) / 2, (button->height() - label->height()) / 2);
  add(button, label);
  setHandCursor(true);
  setChildrenTakePointer(false);
}

DoubleStakeButton::DoubleStakeButton(const Ref<DoubleStakeAssets>& view) : ViewController(view) {
  registerAutoRedispatch({"click"});
  setEnabled(false);
}

void DoubleStakeButton::setEnabled(bool enabled) {
  view().setTakesPointer(enabled);
  view().setAlpha(enabled ? 1 : 0.6);
  // An empty filter list takes away the grey of the disabled state.
  if (enabled)
    view().setFilters({});
  else
    devlib::display::GraphicUtils::makeGrayscale(view());
}

void DoubleStakeButton::setVisible(bool visible) {
  DisplayObjectWrapper::setVisible(visible);
  setEnabled(false);
}

}  // namespace der2::gameTable
