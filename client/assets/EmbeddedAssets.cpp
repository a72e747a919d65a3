#include "client/assets/EmbeddedAssets.h"

#include "client/common/Names.h"
#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "platform/Error.h"
#include "platform/net/Address.h"

namespace der2::assets {

using kit::guiModule::BrisloGuiModule;
using kit::guiModule::textures::AssetsManager;

namespace {

QByteArray read(const QString& path) {
  const std::optional<QByteArray> data = platform::readResource(path);
  if (!data) throw platform::Error("The built-in file " + path + " is missing");
  return *data;
}

}  // namespace

void EmbeddedAssets::init() {
  // The `scale` in the files of the atlases is half of the true one.
  AssetsManager::IMAGE_AUTO_MULTIPLIER() = 2;
  // A picture that is requested without an atlas is looked for in the first of these.
  for (const QString& name :
       {DIALOGS_ASSETS0_ATLAS, DIALOGS_ASSETS1_ATLAS, DIALOGS_ASSETS2_ATLAS,
        TABLE_UNLOCK_DIALOGS_ASSETS0_ATLAS, TABLE_UNLOCK_DIALOGS_ASSETS1_ATLAS, MAIN_SCREEN_ATLAS,
        TABLE_SELECT_SCREEN_ATLAS, LOADING_SCREEN_ATLAS, LOADING_SCREEN_LOGO, XPBOOST_ATLAS,
        BOMB_BOOST_ATLAS, EXPLOSION_ANIM_ATLAS, LOADING_ANIM_ATLAS, PLAYERCARDS_ASSETS_ATLAS,
        TABLESCREEN_ASSETS0_ATLAS, INSTRUCTIONS_ASSETS_ATLAS, DAILY_BONUS_ASSETS_ATLAS}) {
    const QString path = "atlases/" + name;
    BrisloGuiModule::createSpriteAtlas(name, make<platform::PictureFile>(path + ".sheet"),
                                       platform::Xml::parse(read(path + ".xml")));
  }
}

}  // namespace der2::assets
