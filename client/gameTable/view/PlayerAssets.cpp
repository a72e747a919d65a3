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

PlayerAssets::ButtonText buttonText() {
  const auto field = GlobalAssets::getNewTextField(40, 170, 88, "center");
  field->setTakesPointer(false);
  field->metaData = gameElements::GuiTextField::MetaData{.middle = true};
  return field;
}

// One grey picture of both Pass and Play, whose left edges are `width` apart.
Ref<platform::Bitmap> places(double width) {
  const auto both = make<platform::Container>();
  for (const double x : {0.0, width}) {
    const auto one = AssetsManager::getImg("pass play sort/passbtn", atlas());
    one->setX(x);
    both->addChild(one);
  }
  const auto picture = GlobalAssets::getBWBitmap(both);
  picture->setAlpha(0.8);
  return picture;
}

}  // namespace

PlayerAssets::PlayerAssets()
    : AbstractPlayerAssets(
          SeatKind::Own, assets::GlobalAssets::getClip("timer_bar"),
          make<GuiTextQuick>(QString(), 24, 0xFFFFFF, EmbeddedAssets::KOZGOPRO_HEAVY)),
      actionPass(button("pass play sort/passbtn")),
      actionPlay(button("pass play sort/playbtn")),
      actionSort(button("pass play sort/sortbtn")),
      buttonsBg(places(actionPass->width() + s(2 * kGap))),
      actionPassLabelF(buttonText()),
      actionPlayLabelF(buttonText()),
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
  strip->setY(s(lines.height - 90));
  // One pixel more, so that rounding never leaves a gap at the edge of the screen.
  strip->setHeight(s(90) + 1);
  // The outermost parts move outwards to make room for the row of combinations.
  const double edge = std::min(20.0, lines.kinds - 74);
  actionSort->moveTo(s(edge), s(lines.height - 80));
  cards->moveTo(s(lines.width - 70 - edge), s(lines.height - 80));
  cardExplosion->moveTo(cards->x() - s(15), cards->y() - s(90));
  // The medal appears where the hand was, behind any cards that are still there.
  place->moveTo(s(lines.middle - 70), s(lines.height - 250));
  place->light->moveTo(s(lines.middle), s(lines.height - 160));
  add(place->light, place, strip, actionSort, cards);
}

void PlayerAssets::addHand(const TableLines& lines) {
  pocketCardsArea->graphics().fill(0, 0);
  pocketCardsArea->graphics().rect(0, 0, s(lines.width - 60), s(228));
  // The area covers the Sort button, and would take its taps.
  pocketCardsArea->setTakesPointer(false);
  pocketCards->addChild(pocketCardsArea);
  pocketCards->moveTo(s(30), s(lines.hand));
  combinations->moveTo(s(lines.middle - 60), s(lines.height - 75));
  boosts->moveTo(s(20), s(lines.hand - 40));
  // The bomb is in front of the card that it will destroy, the combinations' arrow in front of the
  // hand.
  add(pocketCards, cardExplosion, combinations, boosts);
}

void PlayerAssets::addActions(const TableLines& lines) {
  const double top = s(lines.buttons);
  const double pass = s(lines.middle - kGap) - actionPass->width();
  const double play = s(lines.middle + kGap);
  buttonsBg->moveTo(pass, top);
  actionPass->moveTo(pass, top);
  actionPassLabelF->moveTo(pass, top);
  actionPlay->moveTo(play, top);
  actionPlayLabelF->moveTo(play, top);
  chips->moveTo(s(lines.middle - 33), s(lines.buttons + 2));
  // A gain or loss stands between Pass and the player's sum, because the chips of all players
  // gather above the sum.
  chips->change->setAnchor(1);
  // On wide screens there is room beside the left player's loss for a larger gain.
  const bool wide = lines.width > 1350;
  if (wide) chips->change->setGoldSize(56);
  chips->change->moveTo(-s(21), s(wide ? 14 : 24));
  action->moveTo(s(lines.middle), s(lines.buttons + 71));
  timer->moveTo(s(lines.middle - 140), s(lines.buttons + 50));
  score->moveTo(s(lines.middle), s(lines.buttons + 25));
  // The victory label comes last, in front of everything else.
  add(score, timer, timerLabelF, buttonsBg, actionPass, actionPlay, actionPassLabelF,
      actionPlayLabelF, chips, action);
}

}  // namespace der2::gameTable
