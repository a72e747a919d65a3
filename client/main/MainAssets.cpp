#include "client/main/MainAssets.h"

#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "platform/PerRun.h"
#include "platform/Shape.h"

namespace der2::main {

using common::StartupRows;
using kit::guiModule::GuiModuleSettings;
using kit::guiModule::ScalingFactors;
using platform::make;

namespace {

// From bottom to top.
QList<const StartupRows::ViewRow*> dialogRows() {
  const StartupRows& rows = StartupRows::get();
  return {&rows.rewardDialog, &rows.inviteFriends,     &rows.sendGifts,   &rows.giftsList,
          &rows.options,      &rows.profile,           &rows.unlockTable, &rows.boostUnlock,
          &rows.fbConnect,    &rows.wheelOfFortune,    &rows.buyPremium,  &rows.limitedOffer,
          &rows.brokeOffer,   &rows.publishPermission, &rows.rateUs,      &rows.dailyBonus};
}

MainAssets::View& dark() {
  static platform::PerRun<MainAssets::View> layer;
  return *layer;
}

MainAssets::View createDark() {
  const auto layer = make<platform::Container>();
  const platform::Stage& stage = *GuiModuleSettings::STAGE_REF();
  layer->graphics().fill(0, 0.8);
  layer->graphics().rect(0, 0, stage.width(), stage.height());
  layer->setVisible(false);
  return layer;
}

}  // namespace

const MainAssets::View& MainAssets::Dark() { return dark(); }

MainAssets::MainAssets()
    : background(make<assets::BackgroundAssets>()),
      lobby(make<platform::Container>()),
      header(StartupRows::get().header.create()),
      playersOnline(make<assets::PlayersOnlineAssets>()),
      gameTable(make<platform::Container>()) {
  dark() = createDark();
  for (const StartupRows::ViewRow* row : dialogRows()) dialogs_[row] = row->create();
  addChild(background);
  addChild(lobby);
  if (header) addChild(header);
  addChild(playersOnline);
  addChild(gameTable);
  playersOnline->setAlign(kit::guiModule::gui::GuiElementAlignmentMethods::STAGE_TOP_CENTER);
  playersOnline->setY(ScalingFactors::getScaleNum(136));
  addEventListener("addedToStage", callback(this, &MainAssets::onAdded));
}

void MainAssets::onAdded() {
  removeEventListener("addedToStage", callback(this, &MainAssets::onAdded));
  parent()->addChild(dark());
  for (const StartupRows::ViewRow* row : dialogRows()) {
    if (const View each = dialog(*row)) parent()->addChild(each);
  }
}

}  // namespace der2::main
