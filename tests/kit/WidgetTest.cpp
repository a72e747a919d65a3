/*
 * Checks the kit's widgets on a test stage: alignment, button clicks, labels and an input field. A
 * test builds its widgets, sends taps or moves time through the `KitRun` fixture, and then
 * compares positions, widths, texts or callback counts. The button tests share the two counters of
 * `WidgetTest`, which the button's callbacks raise, so the numbers they expect are running totals
 * over the whole test and depend on the order of the taps.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "KitRun.h"
#include "kit/guiModule/gui/alignment/GuiAlignerVertical.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "kit/guiModule/gui/buttons/GuiButtonWithBackground.h"
#include "kit/guiModule/gui/buttons/GuiOnOffButton.h"
#include "kit/guiModule/gui/text/GuiInputText.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"

using namespace kit::guiModule;
using namespace kit::guiModule::gui;
using platform::callback;
using platform::Callback;
using platform::make;
using platform::Ref;

namespace {

class WidgetTest : public KitRun {
 protected:
  // Both callbacks hold `this` and count into the fixture of the running test. The taps at (10,
  // 10) land inside the button's box of 100 by 50.
  Ref<GuiButtonWithBackground> button() {
    const auto made = make<GuiButtonWithBackground>(box(100, 50), callback([this] { ++clicks; }));
    made->setOnDoubleClickFunction(callback([this] { ++doubles; }));
    stage.addChild(made);
    return made;
  }
  // GoogleTest creates a new fixture for each test, so both counters start at 0 again.
  int clicks = 0;
  int doubles = 0;
};

}  // namespace

TEST_F(WidgetTest, AlignsElementsByKeyword) {
  const auto panel = box(500, 300);
  panel->setX(100);
  panel->setY(50);
  stage.addChild(panel);
  const auto element = make<GuiElement>();
  // The box gives the element its size of 100 by 20, on which the expected places below are based.
  element->addChild(box(100, 20));
  panel->addChild(element);
  struct Case {
    QString keyword;
    double x, y;
  };
  using Methods = GuiElementAlignmentMethods;
  // Parent places follow from the sizes: bottom right is 500 - 100 = 400 and 300 - 20 = 280. Stage
  // places also subtract the panel's own offset, so the stage's top left corner is (-100, -50) as
  // seen from the panel.
  for (const Case& place : {Case{Methods::PARENT_BOTTOM_RIGHT, 400, 280},
                            {Methods::PARENT_MIDDLE_CENTER, 200, 140},
                            {Methods::PARENT_Y_TOP, 7, 0},
                            {Methods::STAGE_TOP_LEFT, -100, -50},
                            {Methods::STAGE_BOTTOM_RIGHT, 1000, 730},
                            {Methods::STAGE_X_CENTER, 450, 7}}) {
    // Both coordinates start at 7 to show that a keyword for one axis leaves the other alone:
    // `PARENT_Y_TOP` must give (7, 0).
    element->setX(7);
    element->setY(7);
    element->setAlign(place.keyword);
    EXPECT_EQ(element->x(), place.x) << qPrintable(place.keyword);
    EXPECT_EQ(element->y(), place.y) << qPrintable(place.keyword);
  }
  EXPECT_THROW(element->setAlign("somewhere"), platform::Error);
}

// Objects line up on the stage even if their parents have other positions.
TEST_F(WidgetTest, StacksObjectsOfDifferentParents) {
  const auto moved = make<platform::Container>();
  moved->setY(300);
  stage.addChild(moved);
  const auto first = box(50, 100);
  const auto second = box(50, 100);
  const auto third = box(50, 100);
  stage.addChild(first);
  moved->addChild(second);
  stage.addChild(third);
  const auto aligner = make<GuiAlignerVertical>();
  for (const auto& item : {first, second, third}) aligner->submitItem(item);
  aligner->setAlign(GuiAlignerVertical::TOP_LEFT);
  EXPECT_EQ(first->y(), 0);
  // The second object belongs at 100 on the stage, right below the first. Its parent is at 300, so
  // its own y is 100 - 300 = -200.
  EXPECT_EQ(second->y(), -200);
  EXPECT_EQ(third->y(), 200);
}

TEST_F(WidgetTest, DestroyRemovesListenersOfBothPhases) {
  const auto element = make<GuiElement>();
  const auto child = box(10, 10);
  int heard = 0;
  const Callback count = callback([&] { ++heard; });
  element->addEventListener("click", count, true);
  element->addEventListener("click", count);
  element->destroy();
  // The child joins after `destroy()`, so its bubbling event still has to pass the element, and
  // only missing listeners can keep `heard` at 0.
  element->addChild(child);
  child->dispatchEvent(make<platform::Event>("click", true));
  EXPECT_EQ(heard, 0);
}

TEST_F(WidgetTest, AButtonIgnoresDragsAndClicksWhileDisabled) {
  const auto pressed = button();
  tap({10, 10});
  EXPECT_EQ(clicks, 1);
  pressed->setEnable(false);
  tap({10, 10});
  pressed->setEnable(true);
  GuiModuleSettings::get().ENABLE_MOUSE = false;
  tap({10, 10});
  GuiModuleSettings::get().ENABLE_MOUSE = true;
  // The button is enabled again and the pointer is released inside it, but 40 away from where it
  // went down, which makes this a drag.
  stage.pointerDown({10, 10});
  stage.pointerMove({50, 10});
  stage.pointerUp({50, 10});
  EXPECT_EQ(clicks, 1);
  // `simulateClick` clicks once in the middle, even with the mouse switched off.
  double heardAt = 0;
  pressed->addEventListener("click", platform::callback([&](const platform::PointerEvent& event) {
                              heardAt = event.stageX();
                            }));
  pressed->simulateClick();
  EXPECT_EQ(heardAt, pressed->width() / 2);
  GuiModuleSettings::get().ENABLE_MOUSE = false;
  pressed->simulateClick();
  EXPECT_EQ(clicks, 3);
}

TEST_F(WidgetTest, ADoubleClickReplacesTheSingleClicks) {
  const auto pressed = button();
  pressed->setEnableDoubleClick(true);
  tap({10, 10});
  tap({10, 10});
  // A single click is held back while a second tap could still follow, so `clicks` can only be
  // judged after time has passed.
  run.step(400);
  EXPECT_EQ(clicks, 0);
  EXPECT_EQ(doubles, 1);
  tap({10, 10});
  run.step(400);
  EXPECT_EQ(clicks, 1);
  pressed->setEnable(false);
  tap({10, 10});
  tap({10, 10});
  run.step(400);
  EXPECT_EQ(doubles, 1);
}

TEST_F(WidgetTest, AnOnOffButtonLeavesTurningOnToItsGroup) {
  QStringList calls;
  const auto toggle =
      make<GuiOnOffButton>(box(50, 50), box(50, 50), callback([&] { calls += "on"; }),
                           callback([&] { calls += "off"; }));
  stage.addChild(toggle);
  tap({10, 10});
  // The button starts switched on, so the first tap turned it off. Once the group's callback is
  // set, a tap calls that instead, and the button stays off until `turnOn()`.
  toggle->setTurnAllOff(callback([&] { calls += "group"; }));
  tap({10, 10});
  EXPECT_FALSE(toggle->isOn());
  toggle->turnOn();
  EXPECT_THAT(calls, testing::ElementsAre("off", "group", "on"));
}

TEST_F(WidgetTest, ALabelIsOnePictureThatFollowsItsText) {
  const auto label = make<GuiTextQuick>("Chips", 25, 0xffffff, "_KozGoPro_Heavy");
  const double narrow = label->width();
  EXPECT_EQ(label->childCount(), 1);
  label->setText("Chips and coins");
  EXPECT_GT(label->width(), narrow * 2);
  label->setText("");
  EXPECT_LT(label->width(), narrow);
}

TEST_F(WidgetTest, AThickerStrokeWidensTheLabel) {
  const auto plain = make<GuiTextQuick>("88", 40, 0xffffff, "_KozGoPro_Heavy");
  const auto widthOf = [](double thickness) {
    return make<GuiTextQuick>("88", 40, 0xffffff, "_KozGoPro_Heavy", 0, thickness)->width();
  };
  EXPECT_GT(widthOf(3), widthOf(0.5));
  // An empty text is kept as one space. Appending replaces that space, which is why the result is
  // "x" and not " x".
  plain->setText("");
  EXPECT_EQ(plain->text(), " ");
  plain->appendText("x");
  EXPECT_EQ(plain->text(), "x");
  EXPECT_THROW(plain->setTextAlignment("middle"), platform::Error);
  // A text too long for a picture.
  const auto endless = make<GuiTextQuick>(QString(3000, 'W'), 40, 0, "_KozGoPro_Heavy", 0);
  EXPECT_EQ(endless->width(), 0);
}

TEST_F(WidgetTest, RebuildingAFieldRestoresTheTextSetByCode) {
  const auto input = make<GuiInputText>(150, 20, 0, "_KozGoPro_Regular", true);
  stage.addChild(input);
  EXPECT_EQ(input->width(), 150);
  EXPECT_EQ(input->wdt(), 125);
  QStringList focus;
  for (const char* type : {"focusIn", "focusOut"})
    input->addEventListener(type, callback([&, type] { focus += type; }));
  input->setText("set");
  input->forceFocusIn();
  input->textField()->setText("typed");
  // A new height keeps what was typed. Switching to multiline goes back to the text last given to
  // the widget's own `setText`.
  input->setResizeHeight(40);
  EXPECT_EQ(input->text(), "typed");
  input->setMultiline(true);
  EXPECT_EQ(input->text(), "set");
  input->clearforceFocusIn();
  // The list must match exactly, so changing the field while it has the focus may not report the
  // focus a second time.
  EXPECT_THAT(focus, testing::ElementsAre("focusIn", "focusOut"));
}
