/*
 * Builds the backdrop of the carousel in separate steps, and the label for the players online. The
 * picture of the girls is made once the container is on the stage, while the logo waits for a call
 * with the language.
 */
#include "client/assets/BackgroundAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"

namespace der2::assets {

using kit::guiModule::GuiModuleSettings;
using kit::guiModule::gui::GuiBitmap;
using kit::guiModule::gui::GuiElementAlignmentMethods;

BackgroundAssets::BackgroundAssets() {
  addEventListener("addedToStage", callback(this, &BackgroundAssets::onAdded));
}

void BackgroundAssets::onAdded() {
  // Without this, each return to the stage would add another picture of the girls over the first.
  removeEventListener("addedToStage", callback(this, &BackgroundAssets::onAdded));
  kit::guiModule::BrisloGuiModule::setBackgroundImage(
      GlobalAssets::getCover("BG", EmbeddedAssets::TABLE_SELECT_SCREEN_ATLAS));
  girls = make<GuiBitmap>("girls", EmbeddedAssets::TABLE_SELECT_SCREEN_ATLAS);
  addChild(girls);
  girls->setAlign(GuiElementAlignmentMethods::STAGE_MIDDLE_CENTER);
}

void BackgroundAssets::selectFrame(const QString& language) {
  logo = make<GuiBitmap>("logos/" + GlobalAssets::logoCode(language),
                         EmbeddedAssets::TABLE_SELECT_SCREEN_ATLAS);
  addChild(logo);
  logo->setAlign(GuiElementAlignmentMethods::STAGE_MIDDLE_CENTER);
  // The shift starts from the y that the alignment has set, so it must follow `setAlign`.
  logo->setY(logo->y() - s(126));
}

PlayersOnlineAssets::PlayersOnlineAssets() {
  const auto picture = make<GuiBitmap>("header/top mid UI/player online copy/Layer 22 copy 2",
                                       EmbeddedAssets::MAIN_SCREEN_ATLAS);
  addChild(picture);
  // The field's width is given in design pixels, so the scaling is divided out: 300 pixels at a
  // factor of 1.5 give 200.
  playersOnlineTxt = GlobalAssets::getNewTextField(
      20, picture->width() / GuiModuleSettings::SCALING_FACTOR(), 30, "center");
  playersOnlineTxt->setY(-s(5));
  addChild(playersOnlineTxt);
}

}  // namespace der2::assets
