#pragma once

#include "client/common/AbstractMediator.h"
#include "client/common/StartupRows.h"
#include "client/common/actions/BlockingAction.h"
#include "client/core/GUIElementsManager.h"
#include "client/tutorial/TutorialNotifications.h"
#include "client/tutorial/TutorialOverlay.h"
#include "client/tutorial/TutorialTextPanel.h"
#include "devlibs/devlib/actions/ActionsSequenceBlock.h"

namespace der2::tutorial {

using platform::Callback;

void registerTutorial(common::StartupRows& rows);

// Leads newcomers through the lobby and the wheel of fortune into their first game. The steps are
// in a script, whose commands are in TutorialCommands.cpp. The whole tutorial is one item of the
// popups queue, so dialogs wait until it has ended.
class TutorialSystem : public common::AbstractMediator {
 public:
  inline static const QString NAME = QStringLiteral("TutorialSystem");
  using Elements = Ref<core::GUIElementsManager>;

  TutorialSystem(const Elements& elements, const Ref<platform::Stage>& stage);
  ~TutorialSystem() override;
  void onRegister() override;
  // Returns null until the main view exists.
  static Ref<TutorialSystem> current();

  // Ends the current run, then runs a section of the script if there is an id.
  void start(const QString& tutorialId = {}, const QString& scenario = {});

  bool isRunning() const { return run_ != nullptr; }

  // Used by the script's commands.
  const QString& script() const { return script_; }
  TutorialOverlay& overlay() const { return *overlay_; }
  const TutorialTextPanel& panel() const { return *panel_; }
  const Elements& guiElementsManager() const { return elements_; }
  void showScreen(const QString& textId, const QStringList& words);
  void movePanel(double x, double y);
  // Calls back when the player presses the panel's next button, or at once if it has none.
  void whenRead(const Callback& next);
  void hideScreen();
  void call(const QString& name) const;
  // Releases the action when the Main core gets the notification.
  void waitForNotification(const QString& name, const Ref<common::actions::BlockingAction>& wait);
  void handleWaitNotificationSent();
  void trackEvent(const QString& action) const;

 protected:
  virtual QString readScript() const;

 private:
  enum class End { COMPLETED, CUT_OFF, TABLE_LEFT };

  void respondToShowTutorial(const Value& order);
  void respondToRegisterCallback(const Value& entry);
  void respondToRestQueueNotEmpty() { requestRuns_ = true; }
  void respondToRestQueueEmpty() { requestRuns_ = false; }
  void respondToRestRefused() { refused_ = true; }
  void respondToMaintenanceOn() { endRun(End::CUT_OFF); }
  void respondToBuyPremium();
  void respondToHideGameTable() { endRun(End::TABLE_LEFT); }

  devlib::actions::ActionList readScenario() const;
  void run(const devlib::actions::ActionList& actions);
  void remember(bool completed) const;
  void onComplete();
  void endRun(End end);
  void cleanUp();
  void letTheTableGo();
  bool isCovered() const;
  void watch();
  void onNext();
  void onSkip();
  void skip();

  const Elements elements_;
  const Ref<platform::Stage> stage_;
  const Ref<TutorialOverlay> overlay_;
  const Ref<TutorialTextPanel> panel_;
  QHash<QString, Callback> callbacks_;
  Callback next_;
  Ref<common::actions::BlockingAction> wait_;
  // The running scenario.
  Ref<devlib::actions::ActionsSequenceBlock> run_;
  QString script_;
  QString tutorialId_;
  QString scenarioId_;
  int screens_ = 0;
  platform::TimerHandle watch_ = 0;
  int secondsStuck_ = 0;
  bool requestRuns_ = false;
  bool refused_ = false;
};

}  // namespace der2::tutorial
