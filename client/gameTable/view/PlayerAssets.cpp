#include "client/gameTable/view/PlayerAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/gameTable/view/TableLines.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "kit/utils/BitmapTools.h"
#include "platform/ClassRegistry.h"

namespace der2::gameTable {

using assets::EmbeddedAssets;
using assets::GlobalAssets;
using kit::guiModule::gui::GuiBitmap;
using kit::guiModule::gui::GuiTextQuick;
using kit::guiModule::textures::AssetsManager;

namespace {

constexpr double kGap = 150;  // from the middle to Pass and to Play
const QString& atlas() { return EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS; }

PlayerAssets::Button button(const char* picture) {
  const auto result = make<GuiBitmap>(picture, atlas());
  result->setHandCursor(true);
  return result;
}

PlayerAssets::Label buttonText() {
  const auto field = GlobalAssets::getNewTextField(40, 170, 88, "center");
  field->setTakesPointer(false);
  field->metaData = gameElements::GuiTextField::MetaData{.middle = true};
  return field;
}

// Grey pictures of the two buttons.
Ref<platform::Bitmap> places(double width) {
  const auto both = make<platform::Container>();
  for (const double x : {0.0, width}) {
    const auto one = AssetsManager::getImg("pass play sort/passbtn", atlas());
    one->setX(x);
    both->addChild(one);
  }
  const auto picture = GlobalAssets::getBWBitmap(*both);
  picture->setAlpha(0.8);
  return picture;
}

}  // namespace

PlayerAssets::PlayerAssets()
    : actionPass(button("pass play sort/passbtn")),
      actionPlay(button("pass play sort/playbtn")),
      actionSort(button("pass play sort/sortbtn")),
      buttonsBg(places(actionPass->width() + s(2 * kGap))),
      actionPassLabelF(buttonText()),
      actionPlayLabelF(buttonText()),
      timer(as<platform::Clip>(platform::create("timer_bar"))),
      timerLabelF(make<GuiTextQuick>(QString(), 24, 0xFFFFFF, EmbeddedAssets::KOZGOPRO_HEAVY)),
      boosts(make<BoostsAssets>()),
      pocketCards(make<platform::Container>()),
      pocketCardsArea(make<platform::Container>()),
      combinations(make<CombinationsAssets>()),
      doubleStake(make<DoubleStakeAssets>()) {
  const TableLines lines;
  addStrip(lines);
  addHand(lines);
  addActions(lines);
}

void PlayerAssets::addStrip(const TableLines& lines) {
  const auto strip = AssetsManager::getImg("card ranks/BG", atlas());
  strip->setWidth(s(lines.width));
  // What lies outermost leaves a little room to the row of kinds.
  const double edge = std::min(20.0, lines.kinds - 74);
  addAt(strip, 0, lines.height - 90);
  addAt(combinations, lines.middle - 60, lines.height - 75);
  addAt(actionSort, edge, lines.height - 80);
  addAt(cards, lines.width - 70 - edge, lines.height - 80);
}

void PlayerAssets::addHand(const TableLines& lines) {
  pocketCardsArea->graphics().fill(0, 0);
  pocketCardsArea->graphics().rect(0, 0, s(lines.width - 60), s(228));
  // It reaches over the strip.
  pocketCardsArea->setTakesPointer(false);
  pocketCards->addChild(pocketCardsArea);
  addAt(pocketCards, 30, lines.hand);
  addAt(boosts, 20, lines.hand - 40);
}

void PlayerAssets::addActions(const TableLines& lines) {
  addAt(chips, lines.middle - 33, lines.buttons + 2);
  addAt(timer, lines.middle - 140, lines.buttons + 50);
  addAt(timerLabelF, lines.middle, lines.buttons + 55);
  const double pass = s(lines.middle - kGap) - actionPass->width();
  const double play = s(lines.middle + kGap);
  for (const auto& [part, x] :
       std::initializer_list<std::pair<Ref<DisplayObject>, double>>{{buttonsBg, pass},
                                                                    {actionPass, pass},
                                                                    {actionPlay, play},
                                                                    {actionPassLabelF, pass},
                                                                    {actionPlayLabelF, play}}) {
    part->setX(x);
    part->setY(s(lines.buttons));
    addChild(part);
  }
}

void PlayerAssets::addAt(const Ref<DisplayObject>& part, double x, double y) {
  part->setX(s(x));
  part->setY(s(y));
  addChild(part);
}

}  // namespace der2::gameTable
