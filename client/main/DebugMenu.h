#pragma once

#include "client/common/IMVCActor.h"
#include "devlibs/devlib/storage/SharedObjectStorage.h"
#include "platform/services/DebugPanel.h"

namespace der2::main {

// For superusers: switches for the next games, and a console for scripts.
class DebugMenu : public platform::Container, public common::IMVCActor {
 public:
  static Ref<DebugMenu> getInstance();
  DebugMenu();

  // Both are false unless the menu is on the stage.
  bool gameTable_testGame() const { return isOnStage() && testGame_; }
  bool gameTable_shortGame() const { return isOnStage() && shortGame_; }
  void setSessionId(const QString& id) { sessionId_ = id; }

  bool hasNumber(QStringView name) const override;
  double number(QStringView name) const override;
  void setNumber(QStringView name, double value) override;

 protected:
  void made() override;

 private:
  void fitScreen();
  void saveSettings();
  void resetPlayer();
  void openOffer();
  void copyReplayLink();
  void execute();
  void showReference();

  Ref<devlib::storage::SharedObjectStorage> store_;
  Ref<platform::DebugPanel> panel_;
  bool testGame_ = false;
  bool shortGame_ = false;
  QString sessionId_;
};

}  // namespace der2::main
