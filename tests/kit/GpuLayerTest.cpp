/*
 * Checks the GPU layer of the GUI: placing elements, touch and swipe events, tooltips, textures,
 * animation sheets, and screens with their manager. Tests put elements on the stage, then move the
 * pointer or step the time, and compare positions, pictures or the list of events heard. The
 * expected positions follow from a stage of 1200 by 800 and boxes of 100 by 100.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "KitRun.h"
#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/guiModule/gpuLayer/animations/StrAnimationSheet.h"
#include "kit/guiModule/gpuLayer/bitmap/StrBitmap.h"
#include "kit/guiModule/gpuLayer/screens/StrScreenManager.h"
#include "kit/optionalModules/OptionalModules.h"

using namespace kit::guiModule::gpuLayer;
using kit::guiModule::BrisloGuiModule;
using kit::guiModule::GuiModuleSettings;
using kit::guiModule::screens::ScreenType;
using platform::callback;
using platform::make;
using platform::Ref;
using testing::ElementsAre;

namespace {

class GpuLayerTest : public KitRun {
 protected:
  static Ref<StrElement> square() {
    const auto element = make<StrElement>();
    // Without automatic scaling, the numbers in a test are the positions on the stage.
    element->setAutoscaleXY(false);
    element->addChild(box(100, 100));
    return element;
  }

  // Logs the touch events of the element.
  void hear(const Ref<StrElement>& element) {
    for (const QString& type :
         {MouseEventStr::MOUSE_OVER, MouseEventStr::MOUSE_HOVER, MouseEventStr::MOUSE_DOWN,
          MouseEventStr::MOUSE_MOVE, MouseEventStr::MOUSE_UP, MouseEventStr::CLICK,
          MouseEventStr::MOUSE_OUT}) {
      element->addEventListener(type, callback([this](platform::Event& event) {
                                  // Cuts off the first six characters, so "mouse_over" is logged
                                  // as "over".
                                  heard += event.type().mid(QString("mouse_").size());
                                }));
    }
  }

  QStringList heard;
};

}  // namespace

TEST_F(GpuLayerTest, AlignsElementsToWholePixels) {
  const auto parent = make<platform::Container>();
  // The half pixel makes stage alignments come out as fractions, which have to be cut off.
  parent->moveTo(30.5, 10);
  stage.addChild(parent);
  struct Case {
    const char* keyword;
    double x, y;
  };
  // Fractions are cut towards zero: the left edge is at 0 - 30.5, which gives -30, and the right
  // one at 1200 - 100 - 30.5 = 1069.5, which gives 1069. The centre is at 600 - 50 - 30.5 = 519.5,
  // so 519.
  for (const Case& c : {Case{"STAGE_TOP_LEFT", -30, -10},
                        {"STAGE_X_RIGHT", 1069, 0},
                        {"STAGE_BOTTOM_CENTER", 519, 690},
                        {"PARENT_Y_TOP", 0, 0}}) {
    const auto element = square();
    parent->addChild(element);
    // Calls the base class directly, past the element's own setters. The zeros expected above show
    // that aligning one axis also resets the other.
    element->platform::DisplayObject::setX(44);
    element->platform::DisplayObject::setY(55);
    element->setAlign(QString("GuiElementAlignmentMethods.") + c.keyword);
    EXPECT_EQ(QPointF(element->x(), element->y()), QPointF(c.x, c.y)) << c.keyword;
    element->destroy();
    parent->removeChildren();
  }
  const auto alone = square();
  EXPECT_THROW(alone->setAlign("NONE"), platform::Error);
  // The element has no parent yet, so there is nothing to align it to.
  EXPECT_THROW(alone->setAlign("GuiElementAlignmentMethods.PARENT_X_LEFT"), platform::Error);
  EXPECT_TRUE(alone->id().startsWith("GComp__")) << alone->id().toStdString();
  EXPECT_TRUE(alone->regenerateID().startsWith("GComp__"));
}

TEST_F(GpuLayerTest, ScaledElementsStayOnWholePixels) {
  GuiModuleSettings::get().AUTOSCALE_XY = true;
  GuiModuleSettings::setScalingFactor(1.5);
  const auto element = make<StrElement>();
  element->addChild(box(100, 100));
  stage.addChild(element);
  element->setAlign("GuiElementAlignmentMethods.STAGE_MIDDLE_CENTER");
  // The factor scales positions, not the box: (1200 - 100) / 2 = 550 and (800 - 100) / 2 = 350.
  EXPECT_EQ(element->getBounds(&stage).topLeft(), QPointF(550, 350));
  element->setX(10.7);
  // The fraction is dropped before scaling: 10 times 1.5 is 15, while 10.7 times 1.5 would give
  // 16.
  EXPECT_EQ(element->getBounds(&stage).left(), 15);
}

TEST_F(GpuLayerTest, APressedElementKeepsTheTouchUntilReleased) {
  const auto element = square();
  stage.addChild(element);
  hear(element);
  tap({50, 50});
  // Nothing is heard until mouse events are enabled.
  EXPECT_THAT(heard, ElementsAre());
  // Takes the pointer off the element, so that the next move enters it and "over" is heard.
  stage.pointerMove({500, 500});

  element->setEnableMouseEvents(true);
  stage.pointerMove({50, 50});
  stage.pointerDown({50, 50});
  stage.pointerMove({500, 500});
  stage.pointerUp({500, 500});
  // Although the release is far outside, the pressed element still gets the move, the release and
  // a click, and "out" comes only after them.
  EXPECT_THAT(heard, ElementsAre("over", "hover", "down", "move", "up", "click", "out"));

  heard.clear();
  stage.pointerDown({500, 500});
  stage.pointerMove({50, 50});
  stage.pointerUp({50, 50});
  // A press that began elsewhere does not belong to the element: releasing over it gives "up", but
  // no "down" and no "click".
  EXPECT_THAT(heard, ElementsAre("over", "up"));

  // A listener may destroy the element.
  element->addEventListener(MouseEventStr::MOUSE_UP,
                            callback([&](platform::Event&) { element->destroy(); }));
  heard.clear();
  tap({50, 50});
  // The element is gone after "up", so no click follows. There is no "over" either, because the
  // pointer was already on it.
  EXPECT_THAT(heard, ElementsAre("down", "up"));
}

TEST_F(GpuLayerTest, APressClosesTheTooltip) {
  const auto element = square();
  stage.addChild(element);
  element->setToolTipText("Your chips");
  stage.pointerMove({50, 20});
  // The second child of the stage is the tooltip.
  ASSERT_EQ(stage.childCount(), 2);
  stage.pointerDown({50, 20});
  // Moving on while pressed must not open the tooltip again.
  stage.pointerMove({55, 20});
  EXPECT_EQ(stage.childCount(), 1);
}

TEST_F(GpuLayerTest, ReportsSwipesOnlyWithMouseEventsEnabled) {
  const auto element = square();
  stage.addChild(element);
  element->setEnableSideDrag(true);
  int swipes = 0;
  element->addEventListener(SideDragEventGpu::SIDE_DRAG, callback([&] { ++swipes; }));
  for (const bool touches : {false, true}) {
    element->setEnableMouseEvents(touches);
    stage.pointerDown({20, 50});
    stage.pointerMove({600, 50});
    stage.pointerUp({600, 50});
    // The counter is not reset between the rounds: it stays 0 with mouse events off and is 1 after
    // the second round.
    EXPECT_EQ(swipes, touches);
  }
}

TEST_F(GpuLayerTest, TexturesShowAnObjectOrPartOfIt) {
  const auto object = box(100, 60);
  struct Case {
    Texture texture;
    QSize size;
    QRect shown;
  };
  // A margin of 5 adds 10 to both sizes and shifts the picture by 5. The third texture is limited
  // to the object's width of 100, but from x = 20 only 80 are left to show. The last keeps the
  // full size asked for; its negative x counts as 0, and from y = 20 there are 40 rows to show.
  for (const Case& c : {Case{createTexture(*object, 5, 5), {110, 70}, {5, 5, 100, 60}},
                        {createImage(*object)->pixels(), {100, 60}, {0, 0, 100, 60}},
                        {getSubTexture(*object, {20, 10, 500, 30}), {100, 30}, {0, 0, 80, 30}},
                        {TextureTools::createSubTexture(*object, {-50, 20, 300, 200}),
                         {300, 200},
                         {0, 0, 100, 40}}}) {
    EXPECT_EQ(QSize(c.texture->width(), c.texture->height()), c.size);
    EXPECT_EQ(c.texture->visibleBox(), c.shown);
  }
  // An unknown atlas gives an empty result, not an exception.
  EXPECT_FALSE(getTextureSequence("card", "no such atlas"));
}

TEST_F(GpuLayerTest, SheetsReportLabelsAndAcceptNewPictures) {
  const auto picture = [](int width) { return make<platform::Pixels>(width, 10); };
  // At 10 frames a second each picture stays for 100 ms, so one pass takes 300 ms. The label
  // belongs to index 1, the second picture.
  const auto sheet =
      make<StrAnimationSheet>(QList{picture(10), picture(20), picture(30)},
                              StrAnimationSheet::Options{.fps = 10, .labels = {{"second", 1}}});
  QString label;
  sheet->addEventListener(FrameEvent::FRAME_PLAYED,
                          callback([&](FrameEvent& event) { label = event.frameName; }));
  int passes = 0;
  sheet->addEventListener("complete", callback([&] { ++passes; }));
  sheet->play();
  // After 150 ms the second picture is showing, 20 wide.
  run.step(150);
  EXPECT_EQ(label, "second");
  EXPECT_EQ(sheet->width(), 20);
  run.step(900);
  // 1050 ms have passed in all, enough for three passes of 300 ms but not for a fourth.
  EXPECT_EQ(passes, 3);
  // The new pictures replace the old ones at once, and the sheet keeps playing: two pictures at 60
  // frames a second complete several passes in 200 ms.
  sheet->initTextures({picture(70), picture(80)}, 60);
  EXPECT_EQ(sheet->width(), 70);
  run.step(200);
  EXPECT_GT(passes, 3);
  EXPECT_NE(platform::as<StrAnimationSheet>(sheet->clone()), nullptr);
  sheet->destroy();
}

TEST_F(GpuLayerTest, RemovingChildrenCanDestroyThem) {
  const auto screen = make<StrBasicScreen>("screen", ScreenType::SCREEN, "FADE");
  const auto kept = StrBitmap::fromImage(make<platform::Bitmap>(make<platform::Pixels>(9, 9)));
  const auto ended = platform::as<StrBitmap>(kept->clone());
  screen->add(kept, ended);
  // The flag says whether a removed child is also destroyed, so this one keeps its image.
  screen->removeChild(kept, false);
  // The range may reach past the end; only one child is left here.
  screen->removeChildren(0, 5, true);
  EXPECT_NE(kept->image(), nullptr);
  EXPECT_EQ(ended->image(), nullptr);
  // A destroyed bitmap has no image left and refuses to be copied.
  EXPECT_THROW(ended->clone(), platform::Error);
  EXPECT_THROW(make<StrBasicScreen>("other", ScreenType::SCREEN, "SKEW"), platform::Error);
}

TEST_F(GpuLayerTest, TheManagerTakesOverTheBackgroundOnce) {
  kit::useOptionalModules();
  BrisloGuiModule::setBackgroundImage(box(300, 200));
  // The background lies at the bottom of the stage until the manager is added, which then takes it
  // over as its own child.
  const Ref<platform::DisplayObject> background = stage.childAt(0);
  stage.addChild(&StrScreenManager::Instance());
  EXPECT_TRUE(StrScreenManager::Instance().hasChild(background.get()));
  BrisloGuiModule::setBackgroundImage(box(300, 200));
  // A background set after that stays on the stage, and the manager keeps the one it took.
  EXPECT_EQ(stage.childAt(0)->parent(), &stage);
  EXPECT_TRUE(StrScreenManager::Instance().hasChild(background.get()));
  StrScreenManager::Instance().submitScreen(make<StrBasicScreen>("screen"));
  // The screen has been submitted, so it is the unknown effect that is refused.
  EXPECT_THROW(StrScreenManager::Instance().gotoScreen("screen", "SKEW"), platform::Error);
}
