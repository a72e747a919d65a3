#include "client/gameTable/view/GameTableAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::gameTable {

using assets::EmbeddedAssets;
using kit::guiModule::GuiModuleSettings;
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
      leaveTableOnGameEndLabelF(make<GuiTextQuick>(QString(), 20, 0xFFFFFF, QString(), 0, 3)),
      player(make<PlayerAssets>()),
      opponent0(make<OpponentAssets>(OpponentAssets::Kind::Left)),
      opponent1(make<OpponentAssets>(OpponentAssets::Kind::Top)),
      opponent2(make<OpponentAssets>(OpponentAssets::Kind::Right)),
      chat(make<ChatAssets>()),
      ftueContainer(make<Container>()),
      resultAnimation(make<Container>()),
      levelUpAnimation(make<Container>()),
      countdown(make<GuiTextQuick>(QString(), 26, 0xFFFFFF)),
      help(make<HelpAssets>()) {
  const TableLines lines;
  addChild(background);
  addAt(cardValue, lines.middle, lines.centre - 120);
  addAt(tableCards, lines.middle, lines.centre - 70);
  addAt(leaveTable, 20, 20);
  addAt(leaveTableOnGameEnd, 20, 105);
  addAt(leaveTableOnGameEndLabelF, 77, 105);
  addChild(player);
  addAt(opponent0, lines.middle - lines.side, lines.centre - 80);
  addAt(opponent1, lines.middle - 126, 126);
  addAt(opponent2, lines.middle + lines.side - 108, lines.centre - 80);
  addAt(chat, lines.width - 80, 379);
  addChild(ftueContainer);
  addAt(resultAnimation, lines.middle, lines.centre);
  addChild(levelUpAnimation);
  addAt(countdown, lines.middle, lines.buttons + 55);
  addChild(help);
  setBackground("der2_table_13.jpg");
}

void GameTableAssets::addAt(const Ref<DisplayObject>& part, double x, double y) {
  part->setX(s(x));
  part->setY(s(y));
  addChild(part);
}

void GameTableAssets::setBackground(const QString& path) {
  const QString file = path.section(u'/', -1);
  const QString name = "BG/" + file.section(".jpg", 0, 0);
  if (!file.endsWith(".jpg") || name == backgroundName_) return;
  if (!AssetsManager::hasBitmap(name, atlas())) return;
  backgroundName_ = name;
  const Ref<platform::Bitmap> picture = AssetsManager::getImg(name, atlas(), 1);
  const double width = GuiModuleSettings::get().STAGE_WIDTH;
  const double height = GuiModuleSettings::get().STAGE_HEIGHT;
  const auto cover = assets::GlobalAssets::CreateScaledBitmap(
      *picture, std::max(width / picture->width(), height / picture->height()));
  cover->setX((width - cover->width()) / 2);
  cover->setY((height - cover->height()) / 2);
  background->removeChildren();
  background->addChild(cover);
}

}  // namespace der2::gameTable
