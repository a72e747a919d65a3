#pragma once

#include "client/assets/XPBoostAssets.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "platform/Bitmap.h"

namespace der2::assets {

// The star with the player's level on it.
class LevelStar : public platform::Container {
 public:
  struct Look {
    QString picture;
    QString atlas;
    int fontSize;
    int top;  // design pixels
  };
  explicit LevelStar(const Look& look);
  void setLook(const Look& look);

  const platform::Ref<kit::guiModule::gui::GuiTextQuick>& levelTxt() const { return text_; }
  void setLevel(const QString& level);

 private:
  platform::Ref<kit::guiModule::gui::GuiTextQuick> text_;
};

// The bar of experience. The horizontal scale of `bar` is how much of it is filled.
class ExperienceBar : public platform::Container {
 public:
  struct Look {
    QString full;
    QString empty;
    QString atlas;
    QPoint shift;  // design pixels
  };
  explicit ExperienceBar(const Look& look);
  void setLook(const Look& look);

  double fill() const { return bar->scaleX(); }
  void setFill(double fill) { bar->setScaleX(fill); }
  platform::Ref<platform::Container> bar;
};

// What all avatars are made of: a frame over the guest picture or the loaded photo, the star and
// the bar. Each layout places them its own way.
class AvatarLayout : public platform::Container {
 public:
  platform::Ref<platform::Bitmap> avatarFrame;
  platform::Ref<platform::Bitmap> avatarBg;
  platform::Ref<platform::Container> avatarContainer = platform::make<platform::Container>();
  platform::Ref<LevelStar> level;
  platform::Ref<ExperienceBar> levelBar;

  // "12 / 40", where the layout shows it.
  virtual void setExp(const QString& /*text*/) {}

 protected:
  void placePhoto(double x, double y);
};

// The header's, with a second look for the time at a table: only the bar and the star, larger.
class AvatarAssets : public AvatarLayout {
 public:
  explicit AvatarAssets(bool isCurrentUser = false);

  void setExp(const QString& text) override;
  void setExpOnlyMode();
  void setDefaultMode();

 private:
  void placeBar();
  void renewExp(int fontSize, QString text);

  platform::Ref<kit::guiModule::gui::GuiTextQuick> exp_;
};

class ProfileAvatarAssets : public AvatarLayout {
 public:
  ProfileAvatarAssets();
};

// An opponent's at the table, with the ring of his turn and the flame of an experience boost.
class TableAvatarAssets : public AvatarLayout {
 public:
  TableAvatarAssets();
  const platform::Ref<platform::Container> timer;
  const platform::Ref<XPBoostAssets> xpBoost;
};

class DailyRewardAvatarAssets : public AvatarLayout {
 public:
  DailyRewardAvatarAssets();
};

class GiftsSlotAvatarAssets : public AvatarLayout {
 public:
  GiftsSlotAvatarAssets();
};

}  // namespace der2::assets
