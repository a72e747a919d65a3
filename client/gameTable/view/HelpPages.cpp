/*
 * Builds a help page out of a table that lists its pictures and its captions. The constructor
 * picks the entry for the page number, puts down the pictures and then the captions, whose texts
 * come from the localization. The number of entries has to match kPages, since HelpAssets takes
 * that constant for the last page and never asks for a later one.
 */
#include "client/gameTable/view/HelpPages.h"

#include <QPoint>

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/common/IMVCActor.h"
#include "client/core/Localization.h"
#include "client/effects/GoldText.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::gameTable {

using assets::EmbeddedAssets;
using kit::guiModule::textures::AssetsManager;

namespace {

// All in design pixels, from the page's top left corner.
struct Picture {
  // Key in the instructions atlas. The same picture may stand on a page several times, as "cbg"
  // does.
  const char* name;
  QPoint place;
};
struct Caption {
  // Key of the localized text, not the text itself.
  const char* id;
  int size;
  effects::TextBox box;
};
// Within both lists the order matters, as later items cover earlier ones. That is why the
// background comes first in each page.
struct Page {
  QList<Picture> pictures;
  QList<Caption> captions;
};

// Made on the first call and shared by all later pages. Places that belong together have to be
// moved together: on page 1 the "cbg" pictures stand 300 apart at 40, 340 and 640, and each "113c"
// lies 20 further right and down, at 60, 360 and 660. The small captions of page 4 form columns
// without gaps: boxes 188 wide start at 10, 198, 386, 574 and 762, and those 313 wide at 10, 323
// and 636.
const QList<Page>& pages() {
  static const QList<Page> all{{{{"1bg", {0, 0}},
                                 {"cbg", {40, 96}},
                                 {"cbg", {340, 96}},
                                 {"cbg", {640, 96}},
                                 {"113c", {60, 116}},
                                 {"113c", {360, 116}},
                                 {"113c", {660, 116}},
                                 {"1hand", {270, 340}}},
                                {{"InstructionsDlg_MainTitle1", 30, {30, 10, 900, 82}}}},
                               {{{"2bg", {0, 0}},
                                 {"2confetti", {130, 300}},
                                 {"2spark", {400, 312}},
                                 {"cbg", {40, 96}},
                                 {"cbg", {340, 96}},
                                 {"cbg", {640, 96}},
                                 {"210c", {60, 116}},
                                 {"28c", {360, 116}},
                                 {"23c", {660, 116}},
                                 {"2hand", {270, 340}}},
                                {{"InstructionsDlg_MainTitle2", 30, {30, 10, 900, 82}}}},
                               {{{"3bg", {0, 0}},
                                 {"3desk", {270, 50}},
                                 {"3pimg", {60, 345}},
                                 {"3simg", {360, 345}},
                                 {"3fhimg", {660, 345}},
                                 {"3invalid", {204, 315}},
                                 {"3invalid", {555, 315}},
                                 {"3valid", {855, 315}}},
                                {{"InstructionsDlg_MainTitle3", 30, {30, 8, 900, 40}},
                                 {"InstructionsDlg_MainText3", 23, {60, 226, 840, 66}},
                                 {"InstructionsDlg_Pair", 30, {40, 478, 280, 40}},
                                 {"InstructionsDlg_Straight", 30, {340, 478, 280, 40}},
                                 {"InstructionsDlg_FullHouse", 30, {640, 478, 280, 40}}}},
                               {{{"4bg", {0, 0}},
                                 {"45cardsimg", {10, 84}},
                                 {"4othercards", {10, 240}},
                                 {"4divider", {30, 404}},
                                 {"4suitsimg", {270, 466}}},
                                {{"InstructionsDlg_MainTitle4", 30, {30, 8, 900, 40}},
                                 {"InstructionsDlg_5Cards", 24, {30, 48, 900, 36}},
                                 {"InstructionsDlg_StraightFlush", 20, {10, 197, 188, 32}},
                                 {"InstructionsDlg_4Kind", 20, {198, 197, 188, 32}},
                                 {"InstructionsDlg_FullHouseSmall", 20, {386, 197, 188, 32}},
                                 {"InstructionsDlg_Flush", 20, {574, 197, 188, 32}},
                                 {"InstructionsDlg_Straight", 20, {762, 197, 188, 32}},
                                 {"InstructionsDlg_3Kind", 26, {10, 360, 313, 38}},
                                 {"InstructionsDlg_Pair", 26, {323, 360, 313, 38}},
                                 {"InstructionsDlg_Single", 26, {636, 360, 313, 38}},
                                 {"InstructionsDlg_SuitRank", 30, {30, 414, 900, 44}}}}};
  return all;
}

}  // namespace

HelpPage::HelpPage(int number) {
  // Page 1 is entry 0. The number must lie between 1 and kPages, as at() does not allow an index
  // outside the list; HelpAssets::showPage returns on 0 before it gets here.
  const Page& page = pages().at(number - 1);
  for (const Picture& picture : page.pictures) {
    const auto image =
        AssetsManager::getImg(picture.name, EmbeddedAssets::INSTRUCTIONS_ASSETS_ATLAS);
    // The table holds design pixels, so each place is scaled here.
    image->moveTo(s(picture.place.x()), s(picture.place.y()));
    addChild(image);
  }
  for (const auto& [id, size, box] : page.captions) {
    // Unlike the places of the pictures, the box is handed over in design pixels, without s().
    const auto field = effects::goldText(size, box);
    // The text is looked up once, while the page is built. A page that is already shown keeps its
    // text.
    effects::setGold(field, common::IMVCActor::localization()->getText(id));
    addChild(field);
  }
}

}  // namespace der2::gameTable
