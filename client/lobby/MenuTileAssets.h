#pragma once

#include "client/assets/AvatarAssets.h"
#include "client/common/Names.h"
#include "client/gameElements/TitledGuiButton.h"

namespace der2::lobby {

// A tile of the lobby's menu: a picture with a name on it.
class MenuTileAssets : public kit::guiModule::gui::GuiElement {
 public:
  inline static const QString TABLES = QStringLiteral("assets_lobby_tile_tables");
  inline static const QString QUICKPLAY = QStringLiteral("assets_lobby_tile_quickplay");
  inline static const QString TOURNAMENTS = QStringLiteral("assets_lobby_tile_tournaments");
  inline static const QString PRACTICE = QStringLiteral("assets_lobby_tile_practice");
  inline static const QString DAILYREWARD = QStringLiteral("assets_lobby_tile_dailyreward");
  inline static const QString DAILYCHALLANGE = QStringLiteral("assets_lobby_tile_dailychallange");

  // `labelY` and `fontSize` are design pixels. With a size of 0, the text's markup decides.
  MenuTileAssets(const QString& type, const Ref<platform::DisplayObject>& picture, int labelY,
                 int fontSize = 0);
  // Hangs a ribbon at the tile's corner.
  void addComingSoon();
  // The size of the tile's picture, without what extends beyond it.
  QSizeF size() const { return {picture_->width(), picture_->height()}; }

  const QString type;
  const Ref<gameElements::BrisloLabel> label;
  Ref<gameElements::TitledGuiButton> comingSoon;

 protected:
  using Text = Ref<kit::guiModule::gui::GuiTextQuick>;
  static Text text(int fontSize);
  const Ref<platform::DisplayObject> picture_;
};

// A tile with a prize. Call `arrange` after each new text: the layout depends on its width.
class AbstractRewardTileAssets : public MenuTileAssets {
 public:
  AbstractRewardTileAssets(const QString& type, const QString& picture);

  const Text rewardTxt;

 protected:
  static Ref<platform::Bitmap> chips();
  void placeChipsStack();

 private:
  const Ref<platform::Bitmap> chipsStack_;
};

class DailyRewardTileAssets : public AbstractRewardTileAssets {
 public:
  DailyRewardTileAssets();
  void arrange();
  void showLeader(bool shown) const;

  const Ref<assets::DailyRewardAvatarAssets> avatarContainer;
  const Text leaderTxt;
  const Text winTxt;
  const Ref<gameElements::BrisloLabel> cta;

 private:
  const Ref<platform::Bitmap> chips_;
};

class DailyChallangeTileAssets : public AbstractRewardTileAssets {
 public:
  DailyChallangeTileAssets();
  void arrange();

  const Text challengeTxt;
};

}  // namespace der2::lobby
