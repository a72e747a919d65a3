#include "client/main/MainAssets.h"

#include "client/common/StartupRows.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "platform/PerRun.h"
#include "platform/Shape.h"

namespace der2::main {

using kit::guiModule::GuiModuleSettings;
using kit::guiModule::ScalingFactors;
using platform::make;

namespace {

// From bottom to top.
const QStringList kDialogs{"rewardDialog",      "inviteFriends", "sendGifts",    "giftsList",
                           "options",           "profile",       "unlockTable",  "boostUnlock",
                           "wheelOfFortune",    "buyPremium",    "limitedOffer", "brokeOffer",
                           "publishPermission", "rateUs",        "dailyBonus"};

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
      playersOnline(make<assets::PlayersOnlineAssets>()),
      gameTable(make<platform::Container>()) {
  dark() = createDark();
  const common::StartupRows& rows = common::StartupRows::get();
  for (const QString& field : QStringList{"header"} + kDialogs) {
    if (const auto create = rows.views.value(field)) views_[field] = create();
  }
  addChild(background);
  addChild(lobby);
  if (const View header = view("header")) addChild(header);
  addChild(playersOnline);
  addChild(gameTable);
  playersOnline->setAlign(kit::guiModule::gui::GuiElementAlignmentMethods::STAGE_TOP_CENTER);
  playersOnline->setY(ScalingFactors::getScaleNum(120));
  addEventListener("addedToStage", callback(this, &MainAssets::onAdded));
}

void MainAssets::onAdded() {
  removeEventListener("addedToStage", callback(this, &MainAssets::onAdded));
  parent()->addChild(dark());
  for (const QString& dialog : kDialogs) {
    if (const View each = view(dialog)) parent()->addChild(each);
  }
}

}  // namespace der2::main
