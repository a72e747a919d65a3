/*
 * Offers superusers a panel with switches for test games, a few actions on the player and a script
 * console. The panel reads and writes the two switches by name through the number methods, and
 * each change is stored, so that the constructor finds it at the next start. The script is kept
 * apart from them, in the session's global storage. The buttons work through the Core's facade,
 * the Main facade and the session.
 */
#include "client/main/DebugMenu.h"

#include "client/assets/Layout.h"
#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/common/actions/GameActions.h"
#include "client/core/SmallProxies.h"
#include "client/setting/Hosts.h"
#include "kit/guiModule/GuiModuleSettings.h"
#include "platform/InputEvents.h"
#include "platform/Numbers.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"
#include "platform/Text.h"
#include "platform/net/Address.h"

namespace der2::main {

using common::actions::ShowAlertAction;
using common::actions::ShowPopupAction;

namespace {
const QString kSettings = QStringLiteral("debugSettings");
const QString kConsole = QStringLiteral("neuroscript_console");
const QString kConsoleArea = QStringLiteral("console");
}  // namespace

Ref<DebugMenu> DebugMenu::getInstance() {
  // One menu per run of the game, made at the first request. A plain static reference would
  // outlive the run.
  static platform::PerRun<Ref<DebugMenu>> instance;
  if (!*instance) *instance = make<DebugMenu>();
  return *instance;
}

DebugMenu::DebugMenu()
    : store_(make<devlib::storage::SharedObjectStorage>("kalvorin.der2_carravo.debug")) {
  // The flags are read before the panel exists, so its switches have the stored values to show
  // from the start.
  const Value settings = store_->getProperty(kSettings);
  testGame_ = settings["testGame"].toFlag();
  shortGame_ = settings["shortGame"].toFlag();
}

void DebugMenu::made() {
  const Ref<DebugMenu> self(this);
  panel_ = make<platform::DebugPanel>(self, "Debug Settings", platform::keys::kQ);
  panel_->addGroup("Player");
  panel_->addButton("reset player", callback(this, &DebugMenu::resetPlayer));
  panel_->addButton("open ftp offer", callback(this, &DebugMenu::openOffer));
  panel_->addColumn("GameTable");
  panel_->addButton("replay link!", callback(this, &DebugMenu::copyReplayLink));
  const platform::Callback save = callback(this, &DebugMenu::saveSettings);
  // The names are those that hasNumber(), number() and setNumber() answer to. A new switch needs a
  // branch in all three, and an entry in saveSettings() and in the constructor if it is to be
  // kept.
  panel_->addSwitch(self, "testGame", "test game (2 bots)", save);
  panel_->addSwitch(self, "shortGame", "short game (5 cards)", save);
  panel_->addColumn("System");
  // Objects are reference-counted, so there is no garbage to collect.
  panel_->addButton("gc()", callback([] {}));
  panel_->addColumn("Script console");
  // Without a session the console starts empty. Otherwise it shows the script that was last
  // executed.
  const Value text = session() ? session()->globalStorage()->getProperty(kConsole) : Value();
  panel_->addTextArea(kConsoleArea, text.toText(QString()));
  panel_->addButton("execute", callback(this, &DebugMenu::execute));
  panel_->addButton("reference", callback(this, &DebugMenu::showReference));
  panel_->hide();
  addEventListener("addedToStage", callback(this, &DebugMenu::fitScreen));
}

// Runs each time the menu comes onto the stage, as the listener is not removed.
void DebugMenu::fitScreen() {
  panel_->setScale(kit::guiModule::GuiModuleSettings::SCALING_FACTOR());
}

// Names other than the two switches go to the base class, so the container's own properties still
// work by name.
bool DebugMenu::hasNumber(QStringView name) const {
  return name == u"testGame" || name == u"shortGame" || Container::hasNumber(name);
}
double DebugMenu::number(QStringView name) const {
  if (name == u"testGame") return testGame_;
  return name == u"shortGame" ? shortGame_ : Container::number(name);
}
void DebugMenu::setNumber(QStringView name, double value) {
  if (name == u"testGame")
    testGame_ = value != 0;
  else if (name == u"shortGame")
    shortGame_ = value != 0;
  else
    Container::setNumber(name, value);
}

void DebugMenu::saveSettings() {
  // Both flags are written as one object under one key, so changing one switch stores the other
  // again as well.
  store_->setProperty(kSettings,
                      Value::object({{"testGame", testGame_}, {"shortGame", shortGame_}}));
}

void DebugMenu::resetPlayer() {
  const auto proxy = coreFacade()->retrieveProxy<core::DebugProxy>(core::DebugProxy::NAME);
  if (proxy) proxy->resetPlayer(session()->userId());
}

void DebugMenu::openOffer() {
  // A fixed sample offer, which opens the window without any answer from the server.
  const Value package = Value::object({{"title", "Premium_ComboDeal"},
                                       {"description", "Premium_Package_Description"},
                                       {"imageUrl", "static/assets/combo_ico.png"},
                                       {"productUrl", "static/assets/combo_ico.png"},
                                       {"price", 100},
                                       {"chips", 25000},
                                       {"coins", 50},
                                       {"enabled", true},
                                       {"discount", 0},
                                       {"bestOffer", false},
                                       {"topSeller", false},
                                       {"type", "ftdSpecial"},
                                       {"id", "29"}});
  // The mediator is looked up by name in the Main facade. If it is not registered, the button does
  // nothing.
  const auto offer = getFacade("Main")->retrieveMediator("FTDOfferMediator");
  if (!offer) return;
  // Executed directly and not pushed to a queue, so the offer does not wait behind other popups.
  make<ShowPopupAction>(offer, Value::object({{"premiumPackages", Value::list({package})},
                                              {"titleId", "ftd_special_offer"},
                                              {"windowTimeout", 180}}))
      ->execute();
}

void DebugMenu::copyReplayLink() {
  // Until setSessionId() has brought an id there is no log to point to, and the clipboard keeps
  // what it had.
  if (sessionId_.isEmpty()) return;
  const setting::Hosts hosts = setting::Hosts::load();
  platform::Runtime::current().services().native->setClipboard(
      hosts.canvasPage + "?mode=replay&replay_player_id=" + session()->userId() +
      "&replay_start_line=0&replay_log_url=" + hosts.replayLogs + sessionId_);
}

void DebugMenu::execute() {
  const QString script = panel_->textOf(kConsoleArea);
  // Stored before it runs, so that a script that fails is still in the console the next time the
  // menu is made.
  session()->globalStorage()->setProperty(kConsole, script);
  // Covers both the parsing and the immediate execution. An error in an action that goes on after
  // execute() has returned is not caught here.
  try {
    make<devlib::actions::ActionsSequenceBlock>(session()->scriptParser()->parseScript(script))
        ->execute();
  } catch (const platform::Error& error) {
    platform::trace("The script cannot be run: " + error.message());
  }
}

void DebugMenu::showReference() {
  const std::optional<QString> text = platform::readResourceText("script_reference.txt");
  // Escaping has to come before the line breaks are put in, or the "<br>" tags would be escaped as
  // well and appear as text. If the resource cannot be read, the alert is empty.
  QString lines = platform::escapeHtml(text.value_or(QString()));
  lines.replace(u'\n', "<br>");
  const int size = platform::toInt(s(12));
  panel_->hide();  // It would lie over the text.
  // The size fills "%1" first and the text comes last. In the other order, a "%1" within the text
  // would be taken for a place to fill.
  session()->actionsQueue()->pushAction(make<ShowAlertAction>(make<common::AlertFeedVO>(
      QString("<p align=\"left\"><font size=\"%1\">%2</font></p>").arg(size).arg(lines))));
}

}  // namespace der2::main
