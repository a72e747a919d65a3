/*
 * Turns the commands of a tutorial script into actions. Each definition holds a name, a parameter
 * list and a function that builds actions from the parsed values, which arrive in the order of
 * that list. Simple commands wrap their work in a step, which looks up the running TutorialSystem
 * when it is executed and logs a platform error instead of stopping the script. Commands that wait
 * for the player are action classes of their own and finish from a callback.
 */
#include "client/tutorial/TutorialCommands.h"

#include <QRegularExpression>

#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/common/actions/GameActions.h"
#include "client/core/Localization.h"
#include "client/gameTable/GameTableProxy.h"
#include "client/gameTable/view/GameTableView.h"
#include "client/lobby/MenuMediator.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestNotifications.h"
#include "client/rest/SimpleGameServerConnector.h"
#include "client/tutorial/TutorialSystem.h"
#include "client/tutorial/WelcomeScreen.h"
#include "devlibs/devlib/actions/DelayedActionsSequenceBlock.h"
#include "devlibs/devlib/actions/SimpleActions.h"
#include "devlibs/logger/Logger.h"
#include "kit/guiModule/gui/GuiElement.h"
#include "platform/Json.h"
#include "platform/Numbers.h"

namespace der2::tutorial {

using common::IMVCActor;
using common::actions::BlockingAction;
using common::actions::Der2Action;
using core::GUIElementsManagerEvent;
using devlib::actions::ActionHandlerDefinition;
using devlib::actions::ActionList;
using devlib::actions::CallFunctionAction;
using kit::guiModule::GuiModuleSettings;

namespace {

using Values = QList<Value>;
using Parameters = QList<devlib::actions::ActionParameter>;
using Type = devlib::actions::ActionParameter::Class;
using Work = std::function<void(TutorialSystem& tutorial, const Values& values)>;

// Stands for a coordinate the script has left out, so that the panel keeps its place on that axis.
// Zero could not serve, since it is a real coordinate.
constexpr int kUnmoved = std::numeric_limits<int>::min();

// Runs a step of the script. Errors, such as a missing element, are logged and then ignored.
void attempt(const std::function<void(TutorialSystem& tutorial)>& work) {
  // The system is looked up when the step runs, not when the script is parsed. Without one the
  // step does nothing and logs nothing.
  const Ref<TutorialSystem> tutorial = TutorialSystem::current();
  if (!tutorial) return;
  try {
    work(*tutorial);
  } catch (const platform::Error& error) {
    logger::Logger::getChannel("tutorial")->warning(error.message());
  }
}

// Captures the work and its values by copy, because the action runs after the handler that built
// it has returned. Only grs_in sets a pause.
Ref<devlib::actions::IAction> step(const Work& work, const Values& values = {}, double pause = 0) {
  const auto run = [work, values] {
    attempt([&](TutorialSystem& tutorial) { work(tutorial, values); });
  };
  return make<CallFunctionAction>(callback(run), Values(), 0, pause);
}

// A command that finishes at once.
ActionHandlerDefinition command(const QString& name, const Parameters& parameters,
                                const Work& work) {
  return {name, [work](const Values& values) { return ActionList{step(work, values)}; },
          parameters};
}

// Lookups that throw if something is missing.

Ref<platform::DisplayObject> elementOf(const TutorialSystem& tutorial, const Value& id) {
  const auto element = tutorial.guiElementsManager()->getObjectByID(id.toText());
  if (!element) throw platform::Error("element not found: " + id.toText());
  return element;
}

template <class T>
Ref<T> mediator(const QString& core) {
  const platform::Facade* facade = IMVCActor::getFacade(core);
  const auto found = facade ? facade->retrieveMediator<T>(T::NAME) : nullptr;
  if (!found) throw platform::Error("mediator not found: " + T::NAME);
  return found;
}

// Conversions from the design pixels in a command to screen pixels.

QPointF onScreen(const Value& x, const Value& y) {
  return {std::trunc(x.toNumber() * GuiModuleSettings::W_SCALING_FACTOR()),
          std::trunc(y.toNumber() * GuiModuleSettings::H_SCALING_FACTOR())};
}

// The values are the left, top, right and bottom edges, not a size. At a scale of 2, the values
// 10, 20, 110 and 70 give an area from (20, 40) to (220, 140), which is 200 wide and 100 high.
QRectF scaledArea(const Values& values) {
  const double scale = GuiModuleSettings::SCALING_FACTOR();
  return {QPointF(values[0].toNumber(), values[1].toNumber()) * scale,
          QPointF(values[2].toNumber(), values[3].toNumber()) * scale};
}

// The values are an offset, a size, and the part of the stage to which the area is aligned.
QRectF alignedArea(const Values& values) {
  const double scale = GuiModuleSettings::SCALING_FACTOR();
  const QSizeF size = QSizeF(values[2].toNumber(), values[3].toNumber()) * scale;
  // This element is never put on the stage; it only works out where an area of this size lands
  // once aligned. The rectangle has to be drawn before setAlign, because it gives the element the
  // size to align.
  const auto area = make<kit::guiModule::gui::GuiElement>();
  area->graphics().rect(0, 0, size.width(), size.height());
  area->setAlign(values[4].toText());
  return {QPointF(area->x(), area->y()) + onScreen(values[0], values[1]), size};
}

// Shows the text panel and finishes when the player has read it.
class ShowTutorialScreenAction : public Der2Action {
 public:
  explicit ShowTutorialScreenAction(const Values& values) : values_(values) {}

  void execute() override {
    const Ref<TutorialSystem> tutorial = TutorialSystem::current();
    const QString words = values_[1].toText(QString());
    // On a screen of other proportions the design is centred.
    const double scale = GuiModuleSettings::SCALING_FACTOR();
    // Turns a design coordinate into a screen one and adds half of the space that the evenly
    // scaled design leaves free on this axis. With a stage of 1200, a stretch of 2 and a scale of
    // 1.5 the free space is 300, so a design coordinate of 100 becomes 150 + 150 = 300.
    const auto place = [&](int index, double now, double stage, double stretch) {
      const int design = values_[index].toInt();
      return design == kUnmoved ? now
                                : std::trunc(design * scale + stage * (1 - scale / stretch) / 2);
    };
    const auto& screen = GuiModuleSettings::get();
    tutorial->movePanel(
        place(2, tutorial->panel().x(), screen.STAGE_WIDTH, GuiModuleSettings::W_SCALING_FACTOR()),
        place(3, tutorial->panel().y(), screen.STAGE_HEIGHT,
              GuiModuleSettings::H_SCALING_FACTOR()));
    tutorial->showScreen(values_[0].toText(QString()), words.split(u'|'));
    if (values_[4].toFlag()) {
      // A missing target costs only the arrow. The panel is up and whenRead still runs, so the
      // script can go on.
      attempt([&](TutorialSystem&) {
        tutorial->overlay().pointAtObject(*elementOf(*tutorial, values_[5]), values_[6].toNumber());
      });
    }
    // Comes last, because it looks at the buttons of the panel just shown. If there is no next
    // button, the action finishes inside this call and the panel stays open for the following
    // steps.
    tutorial->whenRead(callback(this, &ShowTutorialScreenAction::actionFinished));
  }

 private:
  // Indexed in the order of the parameters in showTutorialScreen, from textId at 0 to angle at 6.
  // A change there must be followed in execute.
  const Values values_;
};

// Finishes when the event has happened to the element. Until then the player can tap nothing else,
// unless `locks` is false.
class WaitForEventAction : public Der2Action {
 public:
  WaitForEventAction(const QString& targetId, const QString& event, bool locks)
      : targetId_(targetId), event_(event), locks_(locks) {}

  void execute() override {
    elements_ = TutorialSystem::current()->guiElementsManager();
    if (locks_) elements_->lockGUI({targetId_});
    elements_->addEventListener(GUIElementsManagerEvent::ELEMENT_EVENT, heard());
  }
  // Leaves the lock alone. When a run ends, TutorialSystem::endRun has already unlocked the
  // interface before it cancels the block.
  void cancel() override {
    Der2Action::cancel();
    stopListening();
  }

 private:
  platform::Callback heard() { return callback(this, &WaitForEventAction::onElementEvent); }
  void stopListening() {
    if (elements_) elements_->removeEventListener(GUIElementsManagerEvent::ELEMENT_EVENT, heard());
  }
  void onElementEvent(const GUIElementsManagerEvent& event) {
    if (event.id != targetId_ || event.targetEvent != event_) return;
    // Comes before actionFinished, so that it cannot undo a lock set by the step that follows.
    if (locks_) elements_->unlockGUI();
    stopListening();
    actionFinished();
  }

  const QString targetId_;
  const QString event_;
  const bool locks_;
  TutorialSystem::Elements elements_;
};

// Finishes when the player has closed the picture.
class ShowWelcomeScreenAction : public Der2Action {
 public:
  void execute() override {
    // `attempt` swallows errors, so this flag is the only sign that the picture is up. If it is
    // not, the action finishes at once, as no close event would ever end it.
    bool shown = false;
    attempt([&](TutorialSystem&) {
      screen_ = mediator<WelcomeScreen>("Core");
      screen_->show();
      shown = true;
    });
    if (!shown) return actionFinished();
    screen_->addEventListener("close", callback(this, &ShowWelcomeScreenAction::onClose));
  }
  void cancel() override {
    Der2Action::cancel();
    stopListening();
  }

 private:
  void stopListening() {
    if (!screen_) return;
    screen_->removeEventListener("close", callback(this, &ShowWelcomeScreenAction::onClose));
  }
  // The mediator outlives this action and may be shown again, so the listener has to go before the
  // script moves on. Otherwise a later close would finish an action that is already over.
  void onClose() {
    stopListening();
    actionFinished();
  }

  Ref<WelcomeScreen> screen_;
};

// Fills in the placeholders of a room message and parses it. Throws if it is malformed.
Value roomMessage(QString text) {
  const common::PlayerVO& player = *IMVCActor::session()->player;
  text.replace("\\,", ",");
  // Must precede @player, which is the beginning of @playerId. In the other order, @playerId would
  // turn into the player's whole JSON object followed by "Id".
  text.replace("@playerId", player.id);
  text.replace("@player", platform::json::write(player.rawData()));
  static const QRegularExpression texts("@loc\\(([^)]*)\\)",
                                        QRegularExpression::CaseInsensitiveOption);
  for (auto match = texts.match(text); match.hasMatch();) {
    // The script already has the quotation marks.
    const QString quoted =
        platform::json::write(IMVCActor::localization()->getText(match.captured(1)))
            .sliced(1)
            .chopped(1);
    text.replace(match.capturedStart(), match.capturedLength(), quoted);
    // Goes on behind the inserted text, so a translation that itself contains @loc( is not
    // expanded and the loop must end. With a start of 10 and 7 inserted characters the search
    // resumes at 17.
    match = texts.match(text, match.capturedStart() + quoted.size());
  }
  return platform::json::parse(text);
}

// Accepts JSON or plain text. Text that cannot be parsed, such as hello, becomes {"params":
// "hello"}, and no text gives an empty object.
Value parametersOf(const Value& text) {
  if (text.isNone()) return Value::object();
  try {
    return platform::json::parse(text.toText());
  } catch (const platform::Error&) {
    return Value::object({{"params", text}});
  }
}

void hideScreen(TutorialSystem& tutorial, const Values&) { tutorial.hideScreen(); }
void hidePointers(TutorialSystem& tutorial, const Values&) { tutorial.overlay().hidePointers(); }

ActionHandlerDefinition showTutorialScreen() {
  return {"showTutorialScreen",
          [](const Values& values) { return ActionList{make<ShowTutorialScreenAction>(values)}; },
          {{"textId"},
           {"buttons"},
           {"windowX", Type::Int, kUnmoved},
           {"windowY", Type::Int, kUnmoved},
           {"pointAtButton", Type::Boolean},
           {"targetId"},
           {"angle", Type::Number}}};
}

ActionHandlerDefinition waitForEvent() {
  return {"waitForEvent",
          [](const Values& values) {
            return ActionList{make<WaitForEventAction>(values[0].toText(), values[1].toText(),
                                                       values[2].toFlag()),
                              step(&hideScreen)};
          },
          {{"targetId"}, {"event"}, {"lockGUI", Type::Boolean, true}}};
}

ActionHandlerDefinition waitForNotification() {
  return {"waitForNotification",
          [](const Values& values) {
            // The step and the list share one blocking action. The step has to come first: it
            // gives the action to the TutorialSystem, which releases it when the notification
            // comes, and behind the block it would never run.
            const auto wait = make<BlockingAction>();
            const auto begin = [wait](TutorialSystem& tutorial, const Values& values) {
              tutorial.waitForNotification(values[0].toText(), wait);
            };
            return ActionList{step(begin, values), wait};
          },
          {{"noteName"}}};
}

ActionHandlerDefinition startTutorial() {
  return {"startTutorial",
          [](const Values& values) -> ActionList {
            const QString section = values[0].toText(QString());
            const Ref<TutorialSystem> tutorial = TutorialSystem::current();
            if (section.isEmpty() || !tutorial) {
              // Cuts off the current run, which start does before anything else. If there is no
              // system when the step runs either, nothing happens.
              return {step([](TutorialSystem& running, const Values&) { running.start(); })};
            }
            // Runs the section as part of the present run. start is not called, so the scenario
            // id, the panel count and the completion record stay those of the tutorial that was
            // started.
            return {make<devlib::actions::DelayedActionsSequenceBlock>(
                IMVCActor::session()->scriptParser(), tutorial->script(), section)};
          },
          {{"id"}}};
}

ActionHandlerDefinition roomSays() {
  return {"grs_in",
          [](const Values& values) {
            // The table is looked up when the step runs, because earlier steps of the script may
            // be the ones that open it.
            const auto say = [](TutorialSystem&, const Values& message) {
              using gameTable::GameTableProxy;
              const platform::Facade* core = IMVCActor::getFacade("GameTable");
              const auto table =
                  core ? core->retrieveProxy<GameTableProxy>(GameTableProxy::NAME) : nullptr;
              if (!table || !table->gameServerConnector()) throw platform::Error("no table");
              table->gameServerConnector()->incommingMessage(message[0]);
            };
            // The placeholders are filled in here, when the handler is called, so `attempt` does
            // not catch a malformed message. A delay of 0 or less becomes 0.01.
            return ActionList{
                step(say, {roomMessage(values[0].toText())}, std::max(values[1].toNumber(), 0.01))};
          },
          {{"input"}, {"delay", Type::Number}}};
}

QList<ActionHandlerDefinition> pointers() {
  // Shared by three commands. selectAreaAlign reads the last two as width and height, and
  // showTooltip finds all four one index later because its textId comes first.
  const Parameters corners{
      {"xFrom", Type::Int}, {"yFrom", Type::Int}, {"xTo", Type::Int}, {"yTo", Type::Int}};
  return {
      command(
          "pointAt",
          {{"x", Type::Int}, {"y", Type::Int}, {"angle", Type::Number}, {"radius", Type::Number}},
          [](TutorialSystem& tutorial, const Values& values) {
            tutorial.overlay().pointAt(onScreen(values[0], values[1]), values[2].toNumber(),
                                       values[3].toNumber() * GuiModuleSettings::SCALING_FACTOR());
          }),
      command("selectArea", corners,
              [](TutorialSystem& tutorial, const Values& values) {
                tutorial.overlay().selectArea(scaledArea(values));
              }),
      command("selectAreaAlign", corners + Parameters{{"align", Type::String, "NONE"}},
              [](TutorialSystem& tutorial, const Values& values) {
                tutorial.overlay().selectArea(alignedArea(values));
              }),
      command("selectObject", {{"targetId"}, {"padding", Type::Int}},
              [](TutorialSystem& tutorial, const Values& values) {
                tutorial.overlay().selectObject(*elementOf(tutorial, values[0]),
                                                s(values[1].toInt()));
              }),
      command("pointAtObject", {{"targetId"}, {"angle", Type::Number}},
              [](TutorialSystem& tutorial, const Values& values) {
                const double lift = values[0].toText() == "help_startPlay" ? s(15) : 0;
                tutorial.overlay().pointAtObject(*elementOf(tutorial, values[0]),
                                                 values[1].toNumber(), lift);
              }),
      command("showTooltip", Parameters{{"textId"}} + corners,
              [](TutorialSystem& tutorial, const Values& values) {
                tutorial.overlay().addTooltip(
                    IMVCActor::localization()->getText(values[0].toText()),
                    {onScreen(values[1], values[2]), onScreen(values[3], values[4])});
              }),
      command("hidePointers", {}, &hidePointers),
      // Despite its name it hides the pointers: tooltips disappear with the text panel.
      command("hideTooltips", {}, &hidePointers)};
}

QList<ActionHandlerDefinition> others() {
  return {command("hideTutorialScreen", {}, &hideScreen),
          command("showHandRank", {},
                  [](TutorialSystem&, const Values&) {
                    mediator<gameTable::GameTableView>("GameTable")->help().open();
                  }),
          command("lockGUI", {{"activeObjectId"}},
                  [](TutorialSystem& tutorial, const Values& values) {
                    // Without an id the list must be empty. A list holding one empty id would name
                    // an exception to the lock that does not exist.
                    const QString id = values[0].toText(QString());
                    tutorial.guiElementsManager()->lockGUI(id.isEmpty() ? QStringList()
                                                                        : QStringList{id});
                  }),
          command("unlockGUI", {},
                  [](TutorialSystem& tutorial, const Values&) {
                    tutorial.guiElementsManager()->unlockGUI();
                  }),
          command("callLobbyService", {{"method"}, {"params"}},
                  [](TutorialSystem&, const Values& values) {
                    IMVCActor::sendAndRouteFromCore(
                        rest::RestNotifications::REST_REQUEST,
                        make<rest::LobbyServerRequest>(values[0].toText(), platform::Callback(),
                                                       parametersOf(values[1])));
                  }),
          command("setSessionVariable", {{"key"}, {"value", Type::Object}},
                  [](TutorialSystem&, const Values& values) {
                    // Flags listed in kSwitches of TutorialSystem.cpp do not outlast the run:
                    // endRun sets them back to "false".
                    IMVCActor::session()->sessionStorage()->setProperty(values[0].toText(),
                                                                        values[1]);
                  }),
          command("call", {{"name"}},
                  [](TutorialSystem& tutorial, const Values& values) {
                    tutorial.call(values[0].toText());
                  }),
          command("routeNotification", {{"name"}},
                  [](TutorialSystem&, const Values& values) {
                    IMVCActor::sendAndRouteFromCore(values[0].toText());
                  }),
          command("trackEvent", {{"category"}, {"action"}},
                  [](TutorialSystem& tutorial, const Values& values) {
                    tutorial.trackEvent(values[1].toText());
                  }),
          command("simulateMenuClick", {{"tileType"}}, [](TutorialSystem&, const Values& values) {
            mediator<lobby::MenuMediator>("Lobby")->enterTile(values[0].toText());
          })};
}

}  // namespace

void registerTutorialCommands(devlib::actions::ScriptParser& parser) {
  parser.registerHandlers(pointers());
  parser.registerHandlers(others());
  parser.registerHandlers(
      {showTutorialScreen(),
       {"showWelcomeScreen",
        [](const Values&) { return ActionList{make<ShowWelcomeScreenAction>()}; },
        {}},
       waitForEvent(),
       waitForNotification(),
       startTutorial(),
       roomSays()});
}

}  // namespace der2::tutorial
