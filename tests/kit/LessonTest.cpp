/*
 * Runs tutorial lessons given as inline XML and checks variable replacement, the locking of the
 * mouse, how sections end and when completion is reported. The fixture puts one button on the
 * stage as the target, and `start` wraps sections into a lesson whose completions it counts.
 * Lessons advance by taps, by clicks on the tutorial window and by time that the tests step by
 * hand, so the order and length of the steps matter.
 */
#include <gtest/gtest.h>

#include "KitRun.h"
#include "kit/brisloTutorialModule/BrisloTutorialModule.h"
#include "kit/brisloTutorialModule/DimmingGlow.h"
#include "kit/brisloTutorialModule/TutorialExternalizer.h"
#include "kit/brisloTutorialModule/TutorialSettings.h"
#include "kit/brisloTutorialModule/TutorialWindow.h"
#include "kit/guiModule/gui/GuiComponents.h"
#include "kit/guiModule/gui/buttons/GuiButtonWithBackground.h"

using namespace kit::brisloTutorialModule;
using kit::guiModule::GuiModuleSettings;
using kit::guiModule::gui::GuiButtonWithBackground;
using kit::guiModule::gui::GuiComponents;
using kit::guiModule::gui::GuiElement;
using platform::callback;
using platform::make;
using platform::Ref;
using platform::Xml;

namespace {

class LessonTest : public KitRun {
 protected:
  void SetUp() override {
    KitRun::SetUp();
    BrisloTutorialModule::init(&stage, callback([] {}));
    // The id `target` is what `attachedItemID` in the sections refers to.
    button =
        make<GuiButtonWithBackground>(::box(100, 60), callback([this] { ++clicks; }), "target");
    stage.addChild(button);
    button->moveTo(20, 700);
  }

  void start(const QByteArray& sections) {
    const QByteArray document = "<Tutorial><Lessons><Lesson id='1' name='first'>" + sections +
                                "</Lesson></Lessons></Tutorial>";
    BrisloTutorialModule::startTutorial({}, callback([this] { ++completed; }),
                                        Xml::parse(document));
  }
  // A running lesson locks the buttons through this global setting, so it has to be restored
  // however the lesson ends.
  static bool isLocked() { return !GuiModuleSettings::get().ENABLE_MOUSE; }

  Ref<GuiButtonWithBackground> button;
  int clicks = 0;
  int completed = 0;
};

}  // namespace

TEST(LessonTextTest, ReplacesVariablesOnlyBetweenSpaces) {
  TutorialExternalizer texts;
  EXPECT_THROW(texts.replaceText("{a}"), TutorialVarMismatch);
  texts.submitVariable("a", "1");
  texts.submitVariable("b", "2");
  // A variable needs a space, a line break or the end of the text on either side. In `{a} {b}` the
  // first match uses up the single space, so `{b}` stays; with two spaces both are replaced.
  for (const auto& [text, shown] : {std::pair{"You have {a} coins", "You have 1 coins"},
                                    {"{a} left", "1 left"},
                                    {"Total:{a}", "Total:{a}"},
                                    {"{a} {b}", "1 {b}"},
                                    {"{a}  {b}", "1  2"},
                                    {"{a}\nand {b}", "1\nand 2"}}) {
    EXPECT_EQ(texts.replaceText(text), shown);
  }
}

TEST_F(LessonTest, ASectionEndsWithAClickACountdownOrOk) {
  int hooks = 0;
  BrisloTutorialModule::submitFunctionDefinition("hook", callback([&] { ++hooks; }));
  start(
      "<S id='1' text='Tap' attachedItemID='target' action='Click' postSection='hook'"
      " visual='HighlightRound,ArrowTop,OscillatingGlow' okAnnotation='Fine'/>"
      "<S id='2' text='a.' action='null' delay='3'/>"
      "<S id='3' text='b' action='null' okAnnotation='Fine' pause='500'/>");
  EXPECT_TRUE(isLocked());
  // This tap misses the button, which covers x 20 to 120 and y 700 to 760.
  tap({600, 100});
  // The first tap on OK does not reach the target below it.
  const auto ok = platform::as<GuiElement>(GuiComponents::getComponentByID("lesson ok"));
  const QPointF place = ok->getBounds(&stage).center();
  // Half of the button's 100 x 60 centres it under OK, so one place can hit either.
  button->moveTo(place.x() - 50, place.y() - 30);
  tap(place);
  EXPECT_EQ(clicks + hooks, 0);
  tap(place);
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(hooks, 1);

  // 40 ms for each character and for the end, 500 ms more for the full stop, then three seconds.
  run.step(3500);
  EXPECT_TRUE(TutorialWindow::Instance().isVisible());
  // Section 2 thus takes 3 * 40 + 500 + 3000 = 3620 ms: still open at 3500, over at 3700.
  run.step(200);
  TutorialWindow::Instance().onOkButtonClick();
  TutorialWindow::Instance().onOkButtonClick();
  // The pause of 500 ms runs after OK: the lesson is incomplete at 450 ms and complete at 550,
  // once, although OK was clicked twice.
  run.step(450);
  EXPECT_EQ(completed, 0);
  run.step(100);
  EXPECT_EQ(completed, 1);
  EXPECT_FALSE(isLocked());
  TutorialWindow::Instance().FinishTutorial();
  BrisloTutorialModule::quitTutorials();
}

TEST_F(LessonTest, TheGlowSurroundsItsTarget) {
  const auto target = make<GuiElement>();
  target->addChild(::box(100, 60));
  target->childAt(0)->moveTo(-50, -30);
  const auto glow = make<DimmingGlow>(target, 0xffff00);
  run.step(100);
  // The box reaches from (-50, -30) to (50, 30), and the glow adds 10 on each side.
  EXPECT_EQ(target->getBounds(), QRectF(-60, -40, 120, 80));
}

TEST_F(LessonTest, AFailingSectionUnlocksTheButtons) {
  // The section names an item that does not exist, so starting throws and has to undo the lock on
  // its way out.
  EXPECT_THROW(start("<S attachedItemID='nobody' action='Click'/>"), platform::Error);
  EXPECT_FALSE(isLocked());
  tap({60, 730});
  EXPECT_EQ(clicks, 1);
  BrisloTutorialModule::quitTutorials();
}

TEST_F(LessonTest, QuittingWhileLoadingPreventsTheStart) {
  BrisloTutorialModule::startTutorial("settings.xml", callback([this] { ++completed; }));
  // The settings are still loading here; their later arrival must neither start the lesson nor
  // lock the mouse.
  BrisloTutorialModule::quitTutorials();
  run.step(1000);
  EXPECT_EQ(completed, 0);
  EXPECT_FALSE(isLocked());
  // No screen can change here, so the lesson does not wait for one.
  start("<S text='Here' action='WindowEvent' okAnnotation='Fine'/>");
  EXPECT_TRUE(TutorialWindow::Instance().isVisible());
  TutorialWindow::Instance().onOkButtonClick();
  EXPECT_EQ(completed, 1);
}
