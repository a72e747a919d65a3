/*
 * Runs one tutorial at a time. start picks a section of the script and run puts its actions into
 * the popups queue of the session; the commands then call back into showScreen, whenRead and
 * waitForNotification. endRun is the way out, whether the script is complete, the player skips or
 * watch finds him stuck, and without a run it does nothing. next_ and wait_ hold what the script
 * is waiting for, and are emptied before they are used, because using them may set them again.
 */
#include "client/tutorial/TutorialSystem.h"

#include "client/common/AbstractCommand.h"
#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/core/Configuration.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/gameTable/GameTableNotifications.h"
#include "client/gameTable/view/GameTableView.h"
#include "client/lobby/LobbyNotifications.h"
#include "client/main/MainNotifications.h"
#include "client/main/MaintenanceScreen.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestNotifications.h"
#include "client/setting/GameSettings.h"
#include "client/tutorial/TutorialCommands.h"
#include "client/tutorial/WelcomeScreen.h"
#include "devlibs/dorvanuke/utils/TextUtils.h"
#include "devlibs/logger/Logger.h"
#include "platform/net/Address.h"

namespace der2::tutorial {

using common::AlertFeedVO;
using common::Session;
using devlib::actions::ActionList;
using devlib::actions::ActionsSequenceBlock;
using rest::RestNotifications;

namespace {

constexpr int kPriority = 30;
// The greatest int, so that onComplete hears the end of a run before listeners of lower priority.
constexpr int kFirst = 0x7fffffff;
constexpr int kPatience = 10;  // seconds
constexpr int kPatienceAfterRefusal = 2;

// Session flags that scripts set for other parts of the game.
const QStringList kSwitches{Session::HOLD_GAME_START, Session::SCRIPT_PLAYS_TABLE,
                            Session::SCRIPT_PLAYS_WHEEL};

class TutorialWaitOverNotification : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override {
    // Removed before the script goes on, since its next step may wait for the same notification
    // and the removal would then take away the new registration.
    facade()->removeCommand(notification.name());
    if (const auto tutorial = TutorialSystem::current()) tutorial->handleWaitNotificationSent();
  }
};

class TutorialWaitForNotificationCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override {
    facade()->registerCommand<TutorialWaitOverNotification>(notification.body().toText());
  }
};

}  // namespace

void registerTutorial(common::StartupRows& rows) {
  rows.tutorialSystem.is<TutorialSystem>();
  rows.addCommand<TutorialWaitForNotificationCommand>(
      tutorial::TutorialNotifications::WAIT_FOR_NOTIFICATION);
}

Ref<TutorialSystem> TutorialSystem::current() {
  const platform::Facade* core = coreFacade();
  return core ? core->retrieveMediator<TutorialSystem>(NAME) : nullptr;
}

// The panel is built inside overlay_->windows(), so overlay_ must be declared before panel_ in the
// class: members are initialised in the order of their declaration.
TutorialSystem::TutorialSystem(const Elements& elements, const Ref<platform::Stage>& stage)
    : AbstractMediator(NAME),
      elements_(elements),
      stage_(stage),
      overlay_(make<TutorialOverlay>()),
      panel_(make<TutorialTextPanel>(make<assets::TutorialPanelView>(), overlay_->windows())) {
  using Self = TutorialSystem;
  respond(TutorialNotifications::SHOW_TUTORIAL_ONCE, &Self::respondToShowTutorial);
  respond(TutorialNotifications::SHOW_TUTORIAL, &Self::respondToShowTutorial);
  respond(TutorialNotifications::REGISTER_CALLBACK, &Self::respondToRegisterCallback);
  respond(RestNotifications::QUEUE_NOT_EMPTY, &Self::respondToRestQueueNotEmpty);
  respond(RestNotifications::QUEUE_EMPTY, &Self::respondToRestQueueEmpty);
  respond(RestNotifications::REFUSED, &Self::respondToRestRefused);
  respond(main::MaintenanceScreen::MAINTENANCE_ON, &Self::respondToMaintenanceOn);
  respond(main::MainNotifications::BUY_PREMIUM, &Self::respondToBuyPremium);
  respond(main::MainNotifications::QUICKBUY_PREMIUM, &Self::respondToBuyPremium);
  respond(gameTable::GameTableNotifications::HIDE_GAME_TABLE, &Self::respondToHideGameTable);
}

TutorialSystem::~TutorialSystem() {
  platform::cancel(watch_);
  if (overlay_->parent()) stage_->removeChild(overlay_);
}

void TutorialSystem::onRegister() {
  registerTutorialCommands(*session()->scriptParser());
  stage_->addChild(overlay_);
  facade()->registerMediator(make<WelcomeScreen>(overlay_->windows()));
  // Gives the button an id, so that scripts can use it as a target like other elements.
  elements_->registerObject(panel_->next(), "tutorial_next_button");
  panel_->addEventListener(TutorialTextPanel::NEXT, callback(this, &TutorialSystem::onNext));
  panel_->addEventListener(TutorialTextPanel::SKIP, callback(this, &TutorialSystem::onSkip));
  movePanel(50, 50);
  callbacks_["closePopups"] = callback([] { session()->popupManager()->closeCurrentPopup(); });
}

void TutorialSystem::respondToShowTutorial(const Value& order) {
  const QString id = order["tutorialId"].toText(QString());
  start(id, id + "_first");
}

void TutorialSystem::respondToRegisterCallback(const Value& entry) {
  callbacks_[entry["name"].toText()] = entry["callback"].toCallback();
}

void TutorialSystem::call(const QString& name) const {
  if (!callbacks_.contains(name)) throw platform::Error("callback not found: " + name);
  callbacks_[name]();
}

// Running a script.

void TutorialSystem::start(const QString& tutorialId, const QString& scenario) {
  endRun(End::CUT_OFF);
  // A script from the developers' console may have left a panel or a lock.
  cleanUp();
  if (tutorialId.isEmpty() || main::MaintenanceScreen::getInstance()->isMaintenanceOn()) return;
  // Read before remember writes the record anew, so that a tutorial once completed keeps its flag
  // when it is started again.
  const bool completed = session()->playerStorage()->getProperty(tutorialId)["completed"].toFlag();
  tutorialId_ = tutorialId;
  // With the id main and the scenario main_first, a newcomer gets main_first and a player who has
  // completed it gets main_first_completed.
  scenarioId_ = (scenario.isEmpty() ? tutorialId : scenario) + (completed ? "_completed" : "");
  remember(completed);
  // Stored before the scenario is parsed, because startTutorial takes script() from here; skip
  // needs it later for the section dispose.
  script_ = readScript();
  const ActionList actions = readScenario();
  if (!actions.isEmpty()) run(actions);
}

QString TutorialSystem::readScript() const {
  return platform::readResourceText("tutorial_shortened_mobile").value_or(QString());
}

ActionList TutorialSystem::readScenario() const {
  try {
    // An unknown section gives an empty list, just like an unreadable script, and start then
    // begins no run.
    return session()->scriptParser()->parseScriptIntoGroups(script_).value(scenarioId_);
  } catch (const platform::Error& error) {
    logger::Logger::getChannel("tutorial")->error("The script cannot be read: " + error.message());
    return {};
  }
}

void TutorialSystem::run(const ActionList& actions) {
  screens_ = 0;
  secondsStuck_ = 0;
  refused_ = false;
  watch_ = platform::every(1000, callback(this, &TutorialSystem::watch));
  const auto run = make<ActionsSequenceBlock>(actions, 0, 0, 0, kPriority);
  run->addEventListener("complete", callback(this, &TutorialSystem::onComplete), false, kFirst);
  // Set before the queue gets the block. If the block ended at once, endRun would otherwise find
  // no run and clean nothing up.
  run_ = run;
  session()->resetPopupsQueue(false);
  session()->popupsQueue()->pushAction(run);
}

void TutorialSystem::remember(bool completed) const {
  session()->playerStorage()->setProperty(
      tutorialId_, Value::object({{"started", true}, {"completed", completed}}));
}

void TutorialSystem::onComplete() {
  remember(true);
  // The run is over before anyone is told, so a listener may start the next tutorial from
  // TUTORIAL_COMPLETED.
  endRun(End::COMPLETED);
  session()->playerStorage()->setProperty("playNowHighlighted", "done");
  sendAndRoute(TutorialNotifications::TUTORIAL_COMPLETED);
}

// However the run ends, nothing stays locked, covered or held back.
void TutorialSystem::endRun(End end) {
  // Emptied first, so that a call of endRun set off by the cleaning up below returns at once.
  const Ref<ActionsSequenceBlock> run = std::exchange(run_, nullptr);
  if (!run) return;
  platform::cancel(watch_);
  // Without this, the actionFinished below could reach onComplete and record an interrupted
  // tutorial as completed.
  run->removeEventListener("complete", callback(this, &TutorialSystem::onComplete));
  cleanUp();
  wait_.reset();
  for (const QString& name : kSwitches) session()->sessionStorage()->setProperty(name, "false");
  if (end == End::CUT_OFF) letTheTableGo();
  const auto table = gameTable::GameTableView::current();
  if (table && session()->playing) table->holdDialogs();
  // A cancelled action does not tell the queue to go on, so finish it first.
  if (end != End::COMPLETED) run->actionFinished();
  run->cancel();
}

void TutorialSystem::cleanUp() {
  hideScreen();
  elements_->unlockGUI();
  // Forgets the waiting step, so a late tap on the next button cannot continue a run that has
  // ended.
  next_ = {};
}

// The rules may be open over the table, and its game may be waiting for the script.
void TutorialSystem::letTheTableGo() {
  if (const auto table = gameTable::GameTableView::current()) table->help().close();
  sendAndRoute(gameTable::GameTableNotifications::START_HOLDEN_GAME);
}

// An alert has led the player to the shop. The run ends a moment later, so that the shop opens
// before any waiting dialog.
void TutorialSystem::respondToBuyPremium() {
  platform::after(0, callback(this, [this] { endRun(End::CUT_OFF); }));
}

// Whether an alert or a system question lies over the tutorial. The player may take his time to
// answer it.
bool TutorialSystem::isCovered() const {
  // A full-screen cover lies over this corner point too. The loop climbs from what is hit to the
  // direct child of the stage, whose index tells whether it lies above the overlay.
  const platform::DisplayObject* top = stage_->objectUnder({1, 1});
  while (top && top->parent() != stage_.get()) top = top->parent();
  return top && stage_->indexOf(top) > stage_->indexOf(overlay_.get());
}

// Ends the run if the player has nothing to tap for some time. The script may be waiting for
// something that never comes, especially after a refused request.
void TutorialSystem::watch() {
  // Pauses the count without resetting it.
  if (isCovered()) return;
  const bool canRead = panel_->isOpened() && panel_->hasButtons();
  const bool hasWayOn = canRead || !elements_->leavesNothingToTap();
  if (hasWayOn) refused_ = false;
  // A running request sets the count back just as a way on does. Otherwise each second adds 1, and
  // the run ends when the count reaches 10, or 2 after a refusal.
  secondsStuck_ = hasWayOn || requestRuns_ ? 0 : secondsStuck_ + 1;
  if (secondsStuck_ < (refused_ ? kPatienceAfterRefusal : kPatience)) return;
  logger::Logger::getChannel("tutorial")->warning("Given up: the player has nothing to tap");
  endRun(End::CUT_OFF);
}

// The panel.

void TutorialSystem::showScreen(const QString& textId, const QStringList& words) {
  QString text = localization()->getText(textId);
  if (textId.contains("tutorial_shortened_welcome")) {
    const QString chips = dorvanuke::utils::StringUtil::addComas(
        QString::number(configuration()->getStartingChipsAmount()));
    // Only the first "2,000" of the text is replaced, and 5 is its length. A translation without
    // it stays as it is.
    const qsizetype amount = text.indexOf("2,000");
    if (amount >= 0) text.replace(amount, 5, chips);
  }
  panel_->show(text, words);
  overlay_->setPanelOpened(true);
  // The approximate number of panels in the script, for newcomers and for others.
  panel_->setProgress(++screens_, scenarioId_ == "main_first" ? 3 : 13);
  // With a next button the interface is locked until onNext or cleanUp unlocks it.
  if (panel_->nextButtonVisible()) elements_->lockGUI();
}

void TutorialSystem::movePanel(double x, double y) {
  panel_->setX(x);
  panel_->setY(y);
}

// Without a next button nothing would ever call a stored callback, so it runs at once and the
// panel stays for the following steps.
void TutorialSystem::whenRead(const Callback& next) {
  if (panel_->nextButtonVisible())
    next_ = next;
  else
    next();
}

void TutorialSystem::hideScreen() {
  panel_->hide();
  overlay_->hideTooltips();
  overlay_->hidePointers();
  overlay_->setPanelOpened(false);
}

void TutorialSystem::onNext() {
  // Hides and unlocks before the callback, since that may show the next panel and lock again.
  hideScreen();
  elements_->unlockGUI();
  if (const Callback next = std::exchange(next_, {})) next();
}

void TutorialSystem::onSkip() {
  if (panel_->playNow()) return skip();
  const auto answered = [this](unsigned option) {
    // The run may have ended while the question was open, so this is checked again.
    if (option == AlertFeedVO::OK && (run_ || panel_->isOpened())) skip();
  };
  routeNotification(
      core::CoreNotifications::SHOW_ALERT,
      make<AlertFeedVO>(localization()->getText("tutorial_skip_confirm"), callback(this, answered),
                        QList<Value>(), AlertFeedVO::OK | AlertFeedVO::CANCEL));
}

void TutorialSystem::skip() {
  // Read now, because start hides the panel.
  const bool playNow = panel_->playNow();
  make<ActionsSequenceBlock>(session()->scriptParser()->parseScript(script_, "dispose"))->execute();
  start();
  // Tile 3 enters a game without asking for a table.
  if (playNow)
    return sendAndRoute(lobby::LobbyNotifications::ENTER_CUBE, Value::object({{"cubeId", 3}}));
  sendNotification(RestNotifications::REST_REQUEST, make<rest::LobbyServerRequest>("exitTutorial"));
  routeNotification(TutorialNotifications::EXIT_TUTORIAL);
}

// Notifications and analytics.

void TutorialSystem::waitForNotification(const QString& name,
                                         const Ref<common::actions::BlockingAction>& wait) {
  // Set before the name is sent out. There is room for one wait only, so a new one replaces the
  // old.
  wait_ = wait;
  routeNotification(TutorialNotifications::WAIT_FOR_NOTIFICATION, name);
}

void TutorialSystem::handleWaitNotificationSent() {
  if (const auto wait = std::exchange(wait_, nullptr)) wait->release();
}

void TutorialSystem::trackEvent(const QString& action) const {
  // Repeated runs count as well, since main_first_completed also contains "first".
  if (scenarioId_.contains("first")) setting::GameSettings::trackEvent(action);
}

}  // namespace der2::tutorial
