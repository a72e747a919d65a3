#include "client/gameTable/view/GameTableAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::gameTable {

using assets::EmbeddedAssets;
using kit::guiModule::gui::GuiBitmap;
using kit::guiModule::gui::GuiTextQuick;
using kit::guiModule::textures::AssetsManager;

namespace {
const QString& atlas() { return EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS; }
}  // namespace

GameTableAssets::GameTableAssets()
    : background(make<Container>()),
      cardValue(make<CardValueAssets>()),
      tableCards(make<TableCards>()),
      leaveTable(make<GuiBitmap>("to lobby/exitBtn", atlas())),
      leaveTableOnGameEnd(make<assets::CheckBoxAssets>(EmbeddedAssets::DIALOGS_ASSETS2_ATLAS,
                                                       "settings/check", "settings/checkbox")),
      leaveTableOnGameEndLabelF(make<GuiTextQuick>(QString(), 23, 0xFFFFFF, QString(), 0, 3)),
      player(make<PlayerAssets>()),
      opponent0(make<OpponentAssets>(SeatKind::Left)),
      opponent1(make<OpponentAssets>(SeatKind::Top)),
      opponent2(make<OpponentAssets>(SeatKind::Right)),
      chat(make<ChatAssets>()),
      ftueContainer(make<Container>()),
      resultAnimation(make<Container>()),
      levelUpAnimation(make<Container>()),
      countdown(make<GuiTextQuick>(QString(), 32, 0xFFFFFF)),
      waiting(make<gameElements::WaitingSign>()),
      help(make<HelpAssets>()) {
  const TableLines lines;
  const double far = lines.side - 108;
  cardValue->moveTo(s(lines.middle), s(lines.centre - 120));
  tableCards->moveTo(s(lines.middle), s(lines.centre - 70));
  leaveTable->moveTo(s(20), s(20));
  leaveTable->setHandCursor(true);
  leaveTableOnGameEnd->moveTo(s(20), s(105));
  leaveTableOnGameEndLabelF->setX(s(77));
  opponent0->moveTo(s(lines.middle - lines.side), s(lines.centre - 80));
  opponent1->moveTo(s(lines.middle - 126), s(126));
  opponent2->moveTo(s(lines.middle + far), s(lines.centre - 80));
  chat->moveTo(s(lines.width - 80), s(379));
  // Where the cards on the table were, between the price of a card and the player's pile.
  resultAnimation->moveTo(s(lines.middle), s(lines.centre - 28));
  levelUpAnimation->setY(s(88));
  countdown->moveTo(s(lines.middle), s(lines.buttons + 55));
  // On bare felt, to the left of the opposite player.
  waiting->setScale(0.7);
  waiting->moveTo(s(lines.middle - 240), s(180));
  // The boosts are in front of the seats, because on a narrow screen their arrow overlaps the left
  // seat. The price of a card is in front of the flying chips.
  add(background, tableCards, leaveTable, leaveTableOnGameEnd, leaveTableOnGameEndLabelF, player,
      opponent0, opponent1, opponent2, player->boosts, chat, ftueContainer, resultAnimation,
      levelUpAnimation, cardValue, countdown, waiting, help);
  setBackground({});
  setAppearsWhole(true);
  background->setAppearsWhole(true);
}

void GameTableAssets::setBackground(const QString& path) {
  QString name = "BG/" + path.section(u'/', -1).section(".jpg", 0, 0);
  if (!AssetsManager::hasBitmap(name, atlas())) name = "BG/der2_table_13";
  if (name == backgroundName_) return;
  backgroundName_ = name;
  background->addChild(assets::GlobalAssets::getCover(name, atlas()));
  if (background->childCount() == 1) return;
  background->addEventListener("enterFrame", callback(this, &GameTableAssets::dropOldBackground));
}

// Removes the old background once the new one is loaded.
void GameTableAssets::dropOldBackground() {
  const int last = background->childCount() - 1;
  if (!as<platform::Bitmap>(background->childAt(last))->pixels()->prepare(true)) return;
  background->removeChildren(0, last - 1);
  background->removeEventListener("enterFrame",
                                  callback(this, &GameTableAssets::dropOldBackground));
}

}  // namespace der2::gameTable
