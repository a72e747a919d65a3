#pragma once

#include "client/assets/XPBoostAssets.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "platform/Clip.h"

namespace der2::assets {

// The star with the player's level on it.
class LevelAssets : public platform::Container {
 public:
  LevelAssets() { setDefaultMode(); }
  // The sizes for the lobby and for the header at a table.
  void setDefaultMode();
  void setLargeMode();

  const Ref<kit::guiModule::gui::GuiTextQuick>& levelTxt() const { return text_; }
  void setLevel(const QString& level);

 protected:
  struct Look {
    QString picture;
    QString atlas;
    int fontSize;
    int top;  // design pixels
  };
  explicit LevelAssets(const Look& look) { setLook(look); }

 private:
  void setLook(const Look& look);

  Ref<kit::guiModule::gui::GuiTextQuick> text_;
  int fontSize_ = 0;  // design pixels
  bool isLong_ = false;
};

class BigLevelAssets : public LevelAssets {
 public:
  BigLevelAssets();
};

// The experience bar. The horizontal scale of `bar` is the part that is filled, from 0 to 1.
class BarAssets : public platform::Container {
 public:
  BarAssets() { setDefaultMode(); }
  void setDefaultMode();
  void setLargeMode();

  double fill() const { return bar->scaleX(); }
  void setFill(double fill) { bar->setScaleX(fill); }
  Ref<platform::Container> bar = make<platform::Container>();

 protected:
  struct Look {
    QString full;
    QString empty;
    QString atlas;
    QPoint shift;  // design pixels
  };
  explicit BarAssets(const Look& look) { setLook(look); }

 private:
  void setLook(const Look& look);
};

class SmallBarAssets : public BarAssets {
 public:
  SmallBarAssets();
};

// The parts of all avatars: a frame over the guest picture or the loaded photo, the level's star
// and the experience bar. Each layout arranges them in its own way.
class AvatarLayout : public platform::Container {
 public:
  Ref<platform::Bitmap> avatarFrame;
  Ref<platform::Bitmap> avatarBg;
  Ref<platform::Container> avatarContainer = make<platform::Container>();
  // Null in layouts that show only the portrait.
  Ref<LevelAssets> level;
  Ref<BarAssets> levelBar;

  // Shows the experience, such as "12/40", if the layout has a place for it.
  virtual void setExp(const QString& /*text*/) {}

 protected:
  void placePhoto(double x, double y);
};

// The avatar in the header. At a table it shows only the bar and the star, in a larger size.
class AvatarAssets : public AvatarLayout {
 public:
  explicit AvatarAssets(bool isCurrentUser = false);

  void setExp(const QString& text) override;
  void setExpOnlyMode();
  void setDefaultMode();

 private:
  void placeBar();
  void renewExp(int fontSize, QString text);

  Ref<kit::guiModule::gui::GuiTextQuick> exp_;
};

class ProfileAvatarAssets : public AvatarLayout {
 public:
  ProfileAvatarAssets();
  // "1" to "7"; empty for the player's own guest picture.
  void setGuestImage(const QString& number);
};

// An opponent's avatar at the table, with a ring that shows the time left for his turn, and the
// flame of an experience boost. Both are hidden at first.
class TableAvatarAssets : public AvatarLayout {
 public:
  TableAvatarAssets();
  const QString guestImageNum;
  const Ref<platform::Clip> timer;
  const Ref<XPBoostAssets> xpBoost;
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
