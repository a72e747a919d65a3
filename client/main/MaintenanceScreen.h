#pragma once

#include "client/assets/CSprite.h"
#include "client/common/AbstractMediator.h"
#include "client/setting/NativeAlert.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "platform/Bitmap.h"
#include "platform/Clock.h"

namespace der2::main {

// What covers the stage while the game cannot be played.
class BrisloMaintenanceScreenAsset : public platform::Container {
 public:
  explicit BrisloMaintenanceScreenAsset(const QString& language);
  void selectFrame(unsigned mode);
  void play();

 private:
  Ref<platform::Bitmap> background_;
  Ref<assets::CSprite> logo_;
  Ref<kit::guiModule::gui::GuiTextQuick> message_;
  Ref<kit::guiModule::gui::GuiElement> credit_;
};

// Covers the screen while the servers are down or out of reach, or when they have blocked the
// player, and pings them at growing intervals until they are back. While the player is at a table,
// the mode is locked: a new one takes effect when he leaves the table.
class MaintenanceScreen : public common::AbstractMediator {
 public:
  inline static const QString NAME = QStringLiteral("MaintenanceScreen");
  inline static const QString MAINTENANCE_ON = QStringLiteral("maintenanceOn");
  inline static const QString MAINTENANCE_OFF = QStringLiteral("maintenanceOff");
  static constexpr unsigned OK = 0;
  static constexpr unsigned SERVER_MAINTENANCE = 1;
  static constexpr unsigned NO_INTERNET_CONNECTION = 2;
  static constexpr unsigned PLAYER_BLOCKED = 3;

  static Ref<MaintenanceScreen> getInstance();
  MaintenanceScreen() : AbstractMediator(NAME) {}

  void init(const Ref<platform::Container>& container);
  void lock();
  void unlock();
  // Whether it covers the game.
  bool isMaintenanceOn() const { return isShown_; }
  // Restarts the game when the screen disappears, since the start has used answers from servers
  // under maintenance.
  void restartAfterwards() { restarts_ = true; }

 private:
  void handleMode(unsigned mode);
  void handleVersion(const Value& version);
  void update();
  void setMode(unsigned mode);
  void setShown(bool shown);
  void show();
  void hide(bool falseAlarm = false);
  void pausePopups(bool paused) const;
  void askToExit();
  void startPing();
  void ping();
  void stopPing() { platform::cancel(std::exchange(timer_, 0)); }

  Weak<platform::Container> container_;
  Ref<BrisloMaintenanceScreenAsset> splash_;
  // The open question whether to close the game.
  Weak<setting::NativeAlert> question_;
  unsigned mode_ = OK;
  unsigned reported_ = OK;  // what the servers said last, which `mode_` follows unless locked
  bool isShown_ = false;
  bool locked_ = false;
  bool restarts_ = false;
  QString version_;
  double shownAt_ = 0;
  int wait_ = 0;
  platform::TimerHandle timer_ = 0;
};

}  // namespace der2::main
