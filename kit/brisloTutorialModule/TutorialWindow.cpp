/*
 * Builds the lesson window from a ground, buttons and texts, and runs its countdown and the
 * question whether to quit. New text is typed first; the end of typing starts the timer if a delay
 * is set, and when time runs out the window hides itself and sends the same event as a click on
 * OK. The countdown is kept as a number of half seconds and a timer handle, so the question can
 * pause it and a refusal can resume it.
 */
#include "kit/brisloTutorialModule/TutorialWindow.h"

#include <cmath>

#include "kit/brisloTutorialModule/BrisloTutorialModule.h"
#include "kit/brisloTutorialModule/Single.h"
#include "kit/brisloTutorialModule/TutorialParser.h"
#include "kit/brisloTutorialModule/TutorialSettings.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "kit/guiModule/textures/DrawingTools.h"

namespace kit::brisloTutorialModule {

using guiModule::ScalingFactors;
using guiModule::gui::GuiElement;
using guiModule::gui::GuiElementAlignmentMethods;
using guiModule::textures::AssetsManager;
using guiModule::textures::DrawingTools;
using platform::callback;
using platform::Callback;
using platform::Container;
using platform::make;
using platform::Ref;

namespace {

using Picture = Ref<platform::Bitmap>;
using Fields = TutorialSettings::Fields;

constexpr double kTextPart = 0.8;  // of the window's width

const Fields& settings() { return TutorialSettings::get(); }

// The named picture, or what `draw` draws if there is none.
Picture skin(const QString& name, const std::function<Ref<Container>()>& draw) {
  // A missing picture may show up as null or as an exception. Both lead to the drawing, which is
  // turned into a bitmap so that callers get the same type either way.
  try {
    if (const Picture found = AssetsManager::getImg(name, settings().TUTORIAL_SPRITE_ATLAS_NAME)) {
      return found;
    }
  } catch (const platform::Error&) {
    // The atlas has no such picture.
  }
  return DrawingTools::CreateBitmap(*draw());
}

Ref<Container> drawPanel(double width, double height, double corner, std::uint32_t outline) {
  const auto panel = make<Container>();
  panel->graphics().fill(settings().WINDOW_COLOR);
  panel->graphics().line(settings().WINDOW_OUTLINE_THICKNESS, outline);
  panel->graphics().roundRect(0, 0, width, height, corner);
  return panel;
}

Ref<Container> drawWindow() {
  return drawPanel(ScalingFactors::getScaleNum(settings().WINDOW_WIDTH),
                   ScalingFactors::getScaleNum(settings().WINDOW_HEIGHT),
                   ScalingFactors::getScaleNum(settings().WINDOW_ROUND_RADIOUS),
                   settings().WINDOW_OUTLINE_COLOR);
}

Ref<Container> drawButton() {
  // The size follows the window's width: at the default 400 the button is 60 by 28.
  return drawPanel(settings().WINDOW_WIDTH * 0.15, settings().WINDOW_WIDTH * 0.07,
                   settings().WINDOW_ROUND_RADIOUS, settings().BUTTON_OUTLINE_COLOR);
}

Ref<Container> drawClose() {
  const double radius = settings().WINDOW_WIDTH * 0.07;
  const auto button = make<Container>();
  button->graphics().fill(settings().WINDOW_COLOR);
  button->graphics().line(settings().WINDOW_OUTLINE_THICKNESS, settings().BUTTON_OUTLINE_COLOR);
  // With its centre one radius from both axes, the circle starts at 0, 0 like a picture would.
  button->graphics().circle(radius, radius, radius);
  const auto mark = make<guiModule::gui::GuiTextQuick>("X");
  mark->setAutoscaleXY(false);
  mark->moveTo(radius - mark->width() / 2, radius - mark->height() / 2);
  button->addChild(mark);
  return button;
}

// A button that works even while the application's buttons are disabled.
Ref<guiModule::gui::GuiButtonWithBackground> makeButton(const QString& id, const Picture& look,
                                                        const QString& caption,
                                                        const Callback& onClick) {
  return make<guiModule::gui::GuiButtonWithBackground>(
      look, onClick, id, caption, settings().TEXT_SIZE, settings().TEXT_COLOR, settings().TEXT_FONT,
      guiModule::gui::GuiTextQuick::kNoStroke, 0, false);
}

Ref<guiModule::gui::GuiButtonWithBackground> makeTextButton(const QString& id,
                                                            const QString& caption,
                                                            const Callback& onClick) {
  return makeButton(id, skin(settings().TUTORIAL_WINDOW_OK_BTN_ASSET, drawButton), caption,
                    onClick);
}

Ref<guiModule::gui::GuiTextQuick> makeLabel(const QString& text) {
  return make<guiModule::gui::GuiTextQuick>(text, settings().TEXT_SIZE, settings().TEXT_COLOR,
                                            settings().TEXT_FONT);
}

// Positions are in screen pixels, relative to the window's picture.
void put(Container& layer, const Ref<GuiElement>& part, double x, double y) {
  // Callers pass coordinates that are already scaled, so the part's own scaling is switched off.
  part->setAutoscaleXY(false);
  part->moveTo(x, y);
  layer.addChild(part);
}

}  // namespace

TutorialWindow& TutorialWindow::Instance() { return single<TutorialWindow>(); }

TutorialWindow::TutorialWindow() { reset(); }

// Building.

void TutorialWindow::release() {
  // `all_` also tells whether the window is built. It is null when the constructor calls `reset`
  // and after `destroy`.
  if (!all_) return;
  // The timer has to end before the parts it writes to are destroyed.
  stopCountdown();
  for (const Ref<GuiElement>& part : QList<Ref<GuiElement>>{countdown_, typing_, ok_, close_}) {
    if (part) part->destroy();
  }
  // The next build may not make a close button, and an old one left here would be destroyed a
  // second time.
  close_.reset();
  removeChild(all_);
  all_.reset();
}

void TutorialWindow::reset() {
  release();
  for (Part* layer : {&all_, &ground_, &buttons_, &texts_}) *layer = make<Container>();
  all_->add(ground_, buttons_, texts_);
  addChild(all_);
  // The ground comes first because its size decides where the buttons and texts go.
  const Picture ground = skin(settings().TUTORIAL_WINDOW_ASSET, drawWindow);
  ground_->addChild(ground);
  putButtons(ground->width(), ground->height());
  putTexts(ground->width(), ground->height());
}

void TutorialWindow::putButtons(double width, double height) {
  ok_ = makeTextButton("lesson ok", "ok", callback(this, &TutorialWindow::onOkButtonClick));
  // Centred and rounded down to a whole pixel: a ground 400 wide and a button 61 wide give 169.5,
  // so x is 169.
  put(*buttons_, ok_, std::floor((width - ok_->width()) / 2),
      height - ok_->height() - ScalingFactors::getScaleNum(50));
  if (!settings().ENABLE_QUIT_TUTORIAL) return;
  close_ = makeButton(
      "lesson close", skin(settings().TUTORIAL_WINDOW_CLOSE_ASSET, drawClose), QString(),
      callback([] {
        // The click goes through the parser because this window's own `showExitPopup` also needs
        // the descriptor of the question.
        TutorialParser::Instance().showExitPopup(callback(&BrisloTutorialModule::quitTutorials));
      }));
  put(*buttons_, close_, ScalingFactors::getScaleRealNum(settings().CLOSE_ASSET_X_DISPLACEMENT),
      ScalingFactors::getScaleRealNum(settings().CLOSE_ASSET_Y_DISPLACEMENT));
}

void TutorialWindow::putTexts(double width, double height) {
  // A time scale of 2 means 40 ms for each character.
  typing_ = make<TypingText>(QString(), 2, settings().TEXT_SIZE, settings().TEXT_COLOR,
                             settings().TEXT_FONT);
  typing_->addEventListener(TypingText::COMPLETE_TYPING,
                            callback(this, &TutorialWindow::runCountdown));
  const double margin = ScalingFactors::getScaleNum(50);
  put(*texts_, typing_, margin, margin);
  // The text is still empty, so this leads only to a completion event, which does nothing unless a
  // delay has been set by then.
  typing_->startTyping();
  countdown_ = makeLabel({});
  put(*texts_, countdown_, width - countdown_->width() - ScalingFactors::getScaleNum(40),
      height - ScalingFactors::getScaleNum(70));
  typing_->setMaxWidth(kTextPart * this->width());
}

void TutorialWindow::destroy() {
  GuiElement::destroy();
  release();
}

// What each section of a lesson sets.

void TutorialWindow::show() {
  // This undoes an earlier empty caption, so a section without a button must call
  // `setOkAnnotation` after `show`.
  ok_->setEnable(true);
  ok_->setVisible(true);
  all_->setVisible(true);
}

void TutorialWindow::hide() {
  // Otherwise the countdown could press OK in a window that is no longer seen.
  stopCountdown();
  all_->setVisible(false);
}

void TutorialWindow::setText(const QString& text) {
  // This also clears the delay, so `setDelayInSec` has to be called after `setText`.
  stopCountdown();
  typing_->setTextType(text);
}

void TutorialWindow::setOkAnnotation(const QString& caption) {
  // A caption alone does not bring back a hidden button; `show` does that.
  if (!caption.isEmpty()) return ok_->setText(caption);
  ok_->setEnable(false);
  ok_->setVisible(false);
}

void TutorialWindow::setLocation(std::uint32_t location) {
  using Methods = GuiElementAlignmentMethods;
  // The order must match `Location`, whose values are used as indexes: 4 is `BOTTOM_MID` and picks
  // `STAGE_BOTTOM_CENTER`. From 7 on, the alignment stays as it was.
  static const QStringList keywords{Methods::STAGE_TOP_LEFT,      Methods::STAGE_TOP_CENTER,
                                    Methods::STAGE_TOP_RIGHT,     Methods::STAGE_BOTTOM_LEFT,
                                    Methods::STAGE_BOTTOM_CENTER, Methods::STAGE_BOTTOM_RIGHT,
                                    Methods::STAGE_MIDDLE_CENTER};
  if (location < keywords.size()) setAlign(keywords[location]);
}

void TutorialWindow::onOkButtonClick() {
  // Stopping comes before the event, because a listener may set up the next section with a new
  // delay, which a later stop would wipe out.
  stopCountdown();
  dispatchEvent(OK_CLICKED_EVENT);
}

void TutorialWindow::FinishTutorial() {
  TutorialParser::Instance().disposeAllMarkers();
  TutorialSettings::get().TUTORIAL_DONE = true;
  TutorialSettings::setEnableMouse(true);
  hide();
}

// The countdown.

void TutorialWindow::setDelayInSec(std::uint32_t seconds) {
  // Zero asks for no countdown and leaves a running one untouched.
  if (seconds == 0) return;
  stopCountdown();
  // Widened before doubling, so that large values do not overflow 32 bits.
  halfSecondsLeft_ = 2 * static_cast<std::uint64_t>(seconds);
  runCountdown();
}

// Waits until the text is typed and the question whether to quit is answered.
void TutorialWindow::runCountdown() {
  const bool isAsking = exit_ && exit_->parent();
  // `setDelayInSec`, the end of typing and `onNo` all call this; the call that finds nothing left
  // to wait for starts the timer.
  if (halfSecondsLeft_ == 0 || typing_->isTyping() || isAsking) return;
  timer_ = platform::every(500, callback(this, &TutorialWindow::countDown));
}

// Keeps `halfSecondsLeft_`, so `runCountdown` can go on from the same place. `stopCountdown`
// clears it as well.
void TutorialWindow::pauseCountdown() { platform::cancel(std::exchange(timer_, 0)); }

void TutorialWindow::stopCountdown() {
  pauseCountdown();
  halfSecondsLeft_ = 0;
  countdown_->setText({});
}

void TutorialWindow::countDown() {
  // Rounding up shows each number for two ticks. A delay of 3 seconds starts at 6 and shows 3, 3,
  // 2, 2, 1, 1; the sixth tick, after 3 seconds, also presses OK.
  countdown_->setText(QString::number((halfSecondsLeft_ + 1) / 2));
  if (--halfSecondsLeft_ > 0) return;
  // Hiding comes first, so that a listener which shows the next section does not have its window
  // hidden again. It also cancels the repeating timer.
  hide();
  onOkButtonClick();
}

// The question whether to quit.

void TutorialWindow::showExitPopup(const TutorialExitDescriptor& exit, const Callback& quit) {
  TutorialParser::Instance().invokePauseFunction();
  if (!all_) return;  // the pause function has quit the lessons
  buttons_->setVisible(false);
  texts_->setVisible(false);
  // Typing goes on unseen behind the question. If it ends meanwhile, `runCountdown` finds the
  // question open and does not start the timer.
  pauseCountdown();
  if (!exit_) makeExitPopup(exit, quit);
  all_->addChild(exit_);
}

void TutorialWindow::makeExitPopup(const TutorialExitDescriptor& exit, const Callback& quit) {
  exit_ = make<GuiElement>();
  const Picture ground = DrawingTools::CreateBitmap(*ground_);
  exit_->addChild(ground);
  const auto yes = makeTextButton("lesson quit", exit.okAnnotation,
                                  callback(this, [this, quit] { onYes(quit); }));
  const auto no =
      makeTextButton("lesson stay", exit.cancelAnnotation, callback(this, &TutorialWindow::onNo));
  const auto row = make<GuiElement>();
  put(*row, yes, 0, 0);
  put(*row, no, yes->width() + ScalingFactors::getScaleNum(20), 0);
  exit_->addChild(row);
  row->setAutoscaleXY(false);
  // The row already holds both buttons and has its parent, so they are centred as a pair. The move
  // then lifts them off the bottom edge.
  row->setAlign(GuiElementAlignmentMethods::PARENT_BOTTOM_CENTER);
  row->moveBy(0, -ScalingFactors::getScaleNum(50));
  const double margin = ScalingFactors::getScaleNum(50);
  const auto question = makeLabel(exit.text);
  question->setMaxWidth(kTextPart * ground->width());
  put(*exit_, question, margin, margin);
}

void TutorialWindow::closeExitPopup() {
  // Asks for the actual parent instead of using `all_`, since the `quit` callback may have
  // released the window before `onYes` gets here.
  if (exit_->parent()) exit_->parent()->removeChild(exit_);
}

void TutorialWindow::onYes(const Callback& quit) {
  quit();
  closeExitPopup();
  TutorialParser::Instance().invokeYesFunction();
}

void TutorialWindow::onNo() {
  buttons_->setVisible(true);
  texts_->setVisible(true);
  // The question must be gone before `runCountdown`, which would otherwise take it as still open
  // and leave the countdown paused.
  closeExitPopup();
  runCountdown();
  // The application's functions run last, as they may end or restart the lessons.
  TutorialParser::Instance().invokeContinueFunction();
  TutorialParser::Instance().invokeNoFunction();
}

}  // namespace kit::brisloTutorialModule
