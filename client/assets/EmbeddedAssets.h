/*
 * Names the built-in fonts and atlases that views pass to the kit's picture and text classes. Each
 * atlas name serves twice in init(): as the key under which the atlas is registered, and as the
 * file name under "atlases/", completed with ".sheet" for the picture and ".xml" for the
 * description. Changing a value therefore means renaming both files, and a new atlas must also
 * join the list in init(), which throws if a description is missing.
 */
#pragma once

#include <QString>

namespace der2::assets {

// The names of the built-in fonts and atlases.
struct EmbeddedAssets {
  // `inline` gives the program one copy of each string, however many files include this header.
  inline static const QString KOZGOPRO_REGULAR = QStringLiteral("_KozGoPro_Regular");
  inline static const QString KOZGOPRO_BOLD = QStringLiteral("_KozGoPro_Heavy");
  inline static const QString KOZGOPRO_HEAVY = QStringLiteral("_KozGoPro_Heavy");

  inline static const QString DIALOGS_ASSETS0_ATLAS = QStringLiteral("Dialogs_Assets0_Atlas");
  inline static const QString DIALOGS_ASSETS1_ATLAS = QStringLiteral("Dialogs_Assets1_Atlas");
  inline static const QString DIALOGS_ASSETS2_ATLAS = QStringLiteral("Dialogs_Assets2_Atlas");
  inline static const QString TABLE_UNLOCK_DIALOGS_ASSETS0_ATLAS =
      QStringLiteral("TableUnlockDialogs_Assets0_Atlas");
  inline static const QString TABLE_UNLOCK_DIALOGS_ASSETS1_ATLAS =
      QStringLiteral("TableUnlockDialogs_Assets1_Atlas");
  inline static const QString MAIN_SCREEN_ATLAS = QStringLiteral("MainScreen_Atlas");
  inline static const QString TABLE_SELECT_SCREEN_ATLAS = QStringLiteral("TableSelect_Atlas");
  inline static const QString LOADING_SCREEN_ATLAS = QStringLiteral("LoadingScreen_Atlas");
  // Pictures in this atlas are requested by composed names such as "logoTH1", see
  // GlobalAssets::getLogoBitmap().
  inline static const QString LOADING_SCREEN_LOGO = QStringLiteral("LoadingScreen_Logo");
  inline static const QString XPBOOST_ATLAS = QStringLiteral("XPBoost_Atlas");
  inline static const QString BOMB_BOOST_ATLAS = QStringLiteral("Bomb_Boost_Atlas");
  inline static const QString EXPLOSION_ANIM_ATLAS = QStringLiteral("Explosion_Anim_Atlas");
  inline static const QString LOADING_ANIM_ATLAS = QStringLiteral("Loading_Anim_Atlas");
  inline static const QString PLAYERCARDS_ASSETS_ATLAS = QStringLiteral("PlayerCards_Assets_Atlas");
  inline static const QString TABLESCREEN_ASSETS0_ATLAS =
      QStringLiteral("TableScreen_Assets0_Atlas");
  inline static const QString INSTRUCTIONS_ASSETS_ATLAS =
      QStringLiteral("Instructions_Assets_Atlas");
  inline static const QString DAILY_BONUS_ASSETS_ATLAS = QStringLiteral("DalyBonus_Assets_Atlas");

  // Registers the atlases, once, after the GUI framework has started and before any view asks for a
  // picture.
  static void init();
};

}  // namespace der2::assets
