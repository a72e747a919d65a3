/*
 * Runs the lessons one section at a time, driven by timers, clicks and other events. `init`
 * obtains the document; then `activateNextLesson` closes the current section, `enterNext` picks
 * the next one, and `activate` fills the window, sets the markers and registers what ends the
 * section. `onActionPreformed` marks it finished and starts the cycle again. `section_` and
 * `lesson_` point into `lessons_`, and `run_` counts restarts and quits, so that code which has
 * called the application can tell whether its section is still current.
 */
#include "kit/brisloTutorialModule/TutorialParser.h"

#include "kit/brisloTutorialModule/BrisloTutorialModule.h"
#include "kit/brisloTutorialModule/MouseMover.h"
#include "kit/brisloTutorialModule/Reports.h"
#include "kit/brisloTutorialModule/Single.h"
#include "kit/brisloTutorialModule/TutorialEnum.h"
#include "kit/brisloTutorialModule/TutorialSettings.h"
#include "kit/brisloTutorialModule/TutorialWindow.h"
#include "kit/brisloTutorialModule/Veils.h"
#include "kit/guiModule/gui/GuiComponents.h"
#include "kit/guiModule/gui/buttons/IClickable.h"
#include "kit/guiModule/screens/ScreenManager.h"
#include "kit/log/LoggerFactory.h"

namespace kit::brisloTutorialModule {

using guiModule::gui::GuiComponents;
using guiModule::gui::GuiElement;
using guiModule::screens::ScreenEvent;
using guiModule::screens::ScreenManager;
using platform::callback;
using platform::Callback;
using platform::make;

namespace {

const QString kClass = QStringLiteral("TutorialParser");

log::Logger& logger() { return log::LoggerFactory::fromClass<BrisloTutorialModule>(); }

platform::Stage& stage() { return *TutorialSettings::get().STAGE_REF; }

// Enables the application's buttons if a section throws.
class UnlockOnError {
 public:
  ~UnlockOnError() {
    // Compares with the count at construction, so an exception that was already in flight then
    // does not matter.
    if (std::uncaught_exceptions() > before_) TutorialSettings::setEnableMouse(true);
  }

 private:
  const int before_ = std::uncaught_exceptions();
};

bool covers(const platform::DisplayObject& object, const QPointF& point) {
  const QRectF bounds = object.getBounds(&stage());
  return point.x() >= bounds.left() && point.x() < bounds.right() && point.y() >= bounds.top() &&
         point.y() < bounds.bottom();
}

}  // namespace

TutorialParser& TutorialParser::Instance() { return single<TutorialParser>(); }

// Reading.

void TutorialParser::init(const Callback& onComplete, const Callback& onCompleteTutorials) {
  onCompleteInit_ = onComplete;
  onCompleteTutorials_ = onCompleteTutorials;
  // Stops an earlier load, which could otherwise finish during the new run.
  if (loader_) loader_->close();
  reinitiateTutorial();
  TutorialWindow& window = TutorialWindow::Instance();
  window.reset();
  window.addEventListener(TutorialWindow::OK_CLICKED_EVENT,
                          callback(this, &TutorialParser::onOkClicked));
  // The lessons are read once; later calls just start them afresh. Without a document in the
  // settings it is loaded first, and a failed load is logged without calling `onComplete`.
  if (isInitialized_) {
    onComplete();
  } else if (TutorialSettings::get().TUTORIALS_XML.name().isEmpty()) {
    if (!loader_) {
      loader_ = make<platform::HttpLoader>();
      loader_->addEventListener("complete", callback(this, &TutorialParser::onLoaded));
      loader_->addEventListener("ioError", callback(this, &TutorialParser::onFailed));
    }
    loader_->load(TutorialSettings::get().TUTORIALS_XML_URL);
  } else {
    read();
  }
}

void TutorialParser::onLoaded() {
  TutorialSettings::get().TUTORIALS_XML = platform::Xml::parse(loader_->bytes());
  read();
}

void TutorialParser::onFailed(platform::ErrorEvent& event) {
  logger().fatal(
      "Cant load tutorial from '" + TutorialSettings::get().TUTORIALS_XML_URL + "': " + event.text,
      kClass);
}

void TutorialParser::read() {
  const platform::Xml& document = TutorialSettings::get().TUTORIALS_XML;
  lessons_ = readLessons(document);
  exit_ = readExit(document);
  MouseMover::Instance().init(callback(this, [this] {
    isInitialized_ = true;
    onCompleteInit_();
  }));
}

void TutorialParser::reinitiateTutorial() {
  // Tells a hook that is still on the stack not to go on. `section_` is cleared below because
  // `read` may replace the list it points into.
  ++run_;
  stopWaiting();
  for (TutorialDesc& lesson : lessons_) {
    lesson.isFinished = false;
    for (TutorialSectionDescriptor& section : lesson.sections) section.isFinished = false;
  }
  lessonNumber_ = 0;
  section_ = nullptr;
  TutorialSettings::get().TUTORIAL_DONE = false;
}

// From section to section.

TutorialSectionDescriptor* TutorialParser::nextSection() {
  for (TutorialDesc& lesson : lessons_) {
    if (lesson.isFinished) continue;
    // Ids must not fall. With ids 1, 3 and 2, the last lesson is reached with `lessonNumber_` at
    // 3, so it does not run and the tutorial ends.
    if (lesson.id < lessonNumber_) return nullptr;
    lessonNumber_ = lesson.id;
    lesson_ = &lesson;
    for (TutorialSectionDescriptor& section : lesson.sections) {
      if (!section.isFinished) return &section;
    }
    // A lesson is closed by the search that follows its last section, so it is reported once. A
    // lesson without sections is reported as soon as it is reached.
    lesson.isFinished = true;
    report(AnalyticsEnum::TUT_LESSON_COMPLETE, lesson.lessonID, lesson.lessonID);
  }
  return nullptr;
}

void TutorialParser::activateNextLesson() {
  // `section_` is still the old one during the pause, so another OK would run its `postSection` a
  // second time.
  if (pause_) return;  // the next section is already scheduled
  const UnlockOnError unlock;
  stopWaiting();
  // False means that the hook has restarted or quit the tutorial; `section_` may then be null.
  if (section_ && !runHook(section_->postSection)) return;
  if (!section_ || section_->pause == 0) return enterNext();
  pause_ = platform::after(section_->pause, callback(this, &TutorialParser::enterNext));
}

void TutorialParser::enterNext() {
  const UnlockOnError unlock;
  // Without this, `activateNextLesson` would ignore calls after the first pause.
  pause_ = 0;
  section_ = nextSection();
  if (!section_) return complete();
  const bool canChange = ScreenManager::isSupported();
  // Without a screen manager or a countdown, the wait would never end.
  const bool waits =
      section_->action == TutorialEnum::WindowEvent && (canChange || section_->delay > 0);
  if (!waits) return activate();
  TutorialWindow::Instance().hide();
  disposeAllMarkers();
  // The countdown serves as a time limit. It ends like a press on OK, which finishes a section
  // with this action, so the section is passed over if the screen does not change in time.
  TutorialWindow::Instance().setDelayInSec(section_->delay);
  if (canChange) {
    await(ScreenManager::Instance(), ScreenEvent::SCREEN_CHANGE,
          callback(this, &TutorialParser::onScreenChange));
  }
}

void TutorialParser::onScreenChange() {
  const UnlockOnError unlock;
  // A further screen change must not activate the same section again.
  stopWaiting();
  activate();
}

void TutorialParser::complete() {
  TutorialSettings::setEnableMouse(true);
  TutorialSettings::get().TUTORIAL_DONE = true;
  report(AnalyticsEnum::TUT_COMPLETE);
  onCompleteTutorials_();
}

void TutorialParser::activate() {
  // Runs before the text is filled in and the element is looked up, so the hook can still submit
  // variables or create the element.
  if (!runHook(section_->preSection)) return;
  fillWindow();
  logger().info("Current lesson's action is set to: " + section_->action);
  disposeAllMarkers();
  const QString& id = section_->attachedItemID;
  if (TutorialEnum::isNone(id)) return attachToStage();
  const Element element = platform::as<GuiElement>(GuiComponents::getComponentByID(id));
  if (!element) {
    logger().exception(
        "GuiElement named '" + id + "' was not found! cannot preform tutorial phase '" +
            concurrentSectionID() + "' in tutorial section named: '" + concurrentLessonID() + "'",
        kClass);
  }
  attach(element);
}

void TutorialParser::attachToStage() {
  // Here a click anywhere on the stage is enough, unlike in `onClick`, which checks the element's
  // bounds. Other actions serve directly as event types.
  if (section_->action != TutorialEnum::null_action) {
    const bool isClick = section_->action == TutorialEnum::Click;
    await(stage(), isClick ? "click" : section_->action,
          callback(this, &TutorialParser::onActionPreformed));
  }
  const QStringList& visuals = section_->visualAction;
  if (std::all_of(visuals.begin(), visuals.end(), &TutorialEnum::isNone)) {
    GrayOutAll::Istance().show();
  }
  // Finished as soon as it is shown, so a call of `activateNextLesson` from outside also moves on
  // instead of showing it again.
  section_->isFinished = true;
}

void TutorialParser::fillWindow() {
  TutorialWindow& window = TutorialWindow::Instance();
  window.show();
  window.setText(externalizer_ ? externalizer_->replaceText(section_->text) : section_->text);
  window.setOkAnnotation(section_->okAnnotation);
  window.setLocation(section_->tutorialWindowLocation);
  window.setDelayInSec(section_->delay);
}

void TutorialParser::attach(const Element& element) {
  element_ = element;
  if (section_->action == TutorialEnum::Click) {
    await(stage(), "click", callback(this, &TutorialParser::onClick));
  } else if (section_->action != TutorialEnum::null_action) {
    await(*element, section_->action, callback(this, &TutorialParser::onActionPreformed));
  }
  for (const QString& visual : section_->visualAction) mark(element, visual);
}

void TutorialParser::mark(const Element& element, const QString& visual) {
  static const QStringList arrows{TutorialEnum::ArrowTop, TutorialEnum::ArrowBottom,
                                  TutorialEnum::ArrowLeft, TutorialEnum::ArrowRight};
  logger().info("Current lesson's visual action is set to: " + visual);
  if (TutorialEnum::isNone(visual)) return;
  if (visual == TutorialEnum::HighlightRound) return HighlightedCircle::Istance().show(*element);
  if (visual == TutorialEnum::HighlightRect) return HighlightSquere::Istance().show(*element);
  if (visual == TutorialEnum::MouseMove) return MouseMover::Instance().MoveMouse(*element);
  if (visual == TutorialEnum::OscillatingGlow) {
    glows_ += make<DimmingGlow>(element, TutorialSettings::get().GLOW_COLOR);
    return;
  }
  if (!arrows.contains(visual)) {
    logger().exception("No VisualAction called '" + visual +
                           "'. Availble visual actions are: 'HighlightRound', 'HighlightRect', "
                           "'ArrowTop', 'ArrowBottom', 'ArrowLeft', 'ArrowRight', "
                           "'OscillatingGlow', 'MouseMove'",
                       kClass);
  }
  const bool isClick = section_->action == TutorialEnum::Click;
  // For a click, the arrow stays until the markers are disposed of. Otherwise a delay of 3 shows
  // it for 5 seconds, and a delay of 0 for 2.
  const auto arrow =
      make<JumpingArrow>(element, isClick ? 0 : section_->delay + 2.0,
                         JumpingArrow::parseLocation(visual), true, isClick ? "Click!" : "");
  TutorialSettings::TutorialLayer().addChild(arrow);
  arrow->calcLocation();
  arrows_ += arrow;
}

void TutorialParser::disposeAllMarkers() {
  // An arrow whose time ran out has already destroyed itself and is destroyed again here, so its
  // `destroy` has to bear a second call.
  for (const auto& arrow : std::exchange(arrows_, {})) arrow->destroy();
  for (const auto& glow : std::exchange(glows_, {})) glow->destroy();
  HighlightedCircle::Istance().destroy();
  GrayOutAll::Istance().destroy();
  HighlightSquere::Istance().destroy();
}

// What ends a section.

void TutorialParser::await(platform::EventDispatcher& dispatcher, const QString& type,
                           const Callback& listener) {
  // There is room for one wait. An earlier one would be overwritten with its listener still
  // registered, so `stopWaiting` must come first. The stored listener is the one it removes later.
  wait_ = {&dispatcher, type, listener};
  dispatcher.addEventListener(type, wait_.listener);
}

void TutorialParser::stopWaiting() {
  // The pause counts as waiting too; otherwise a late `enterNext` could follow a restart or quit.
  platform::cancel(std::exchange(pause_, 0));
  if (wait_.dispatcher) wait_.dispatcher->removeEventListener(wait_.type, wait_.listener);
  wait_ = {};
}

void TutorialParser::onOkClicked() {
  // A section that waits for a click or another event keeps waiting while its window is hidden.
  if (!section_ || !section_->onGreatClickNext) return TutorialWindow::Instance().hide();
  onActionPreformed();
}

void TutorialParser::onActionPreformed() {
  section_->isFinished = true;
  activateNextLesson();
}

// The application's buttons are disabled, so the lesson clicks the right one itself.
void TutorialParser::onClick(const platform::Event& event) {
  const TutorialWindow& window = TutorialWindow::Instance();
  // The tap on OK that has just hidden the window.
  if (window.hasChild(event.targetAs<platform::DisplayObject>())) return;
  // Holds the element until the end of the method, even if its click handler drops it.
  const Element element = element_.hold();
  const QPointF pointer = stage().pointer();
  if (!element || !covers(*element, pointer)) return;
  if (window.isVisible() && covers(window, pointer)) return;
  const UnlockOnError unlock;
  // Comes before the simulated click, whose own event could otherwise lead back here.
  stopWaiting();
  logger().info("GuiElement with id: '" + section_->attachedItemID + "' was clicked");
  auto* clickable = dynamic_cast<guiModule::gui::IClickable*>(element.get());
  // The button's handler may quit or restart the tutorial, and then this section must not be
  // finished. An element that is not clickable simply ends the section.
  if (clickable && !goesOnAfter([&] { clickable->simulateClick(); })) return;
  onActionPreformed();
}

void TutorialParser::quit() {
  ++run_;
  if (loader_) loader_->close();
  disposeAllMarkers();
  stopWaiting();
  TutorialWindow::Instance().destroy();
}

void TutorialParser::showExitPopup(const Callback& quit) {
  TutorialWindow::Instance().showExitPopup(exit_, quit);
}

// Functions and variables of the application.

bool TutorialParser::goesOnAfter(const std::function<void()>& act) {
  // With `run_` at 4, an `act` that quits leaves it at 5, and the result is false. The caller must
  // then return without touching the section.
  const int run = run_;
  act();
  return run == run_;
}

bool TutorialParser::runHook(const QString& name) {
  // True also when there is nothing to call. Until the application has submitted something, even a
  // named hook is skipped.
  if (!externalizer_ || TutorialEnum::isNone(name)) return true;
  const UnlockOnError unlock;
  return goesOnAfter([&] { externalizer_->invokeFunction(name); });
}

void TutorialParser::submitTextVariables(const QString& key, const QString& value) {
  if (!externalizer_) externalizer_.emplace();
  externalizer_->submitVariable(key, value);
}
void TutorialParser::submitFunctionDefinition(const QString& key, const Callback& func) {
  if (!externalizer_) externalizer_.emplace();
  externalizer_->submitFunction(key, func);
}

QString TutorialParser::concurrentInfo() const {
  // Guards `lesson_` as well, which is set along with the section. Section 5 of lesson 2, named
  // "intro", gives "LESSON:2_intro||PART:5".
  if (!section_) return {};
  return "LESSON:" + QString::number(lesson_->id) + '_' + lesson_->lessonID +
         "||PART:" + concurrentSectionID();
}
QString TutorialParser::concurrentSectionID() const {
  return section_ ? QString::number(section_->sectionID) : QString();
}
QString TutorialParser::concurrentLessonID() const {
  return section_ ? lesson_->lessonID : QString();
}

}  // namespace kit::brisloTutorialModule
