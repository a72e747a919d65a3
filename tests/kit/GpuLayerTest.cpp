#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "KitRun.h"
#include "kit/guiModule/gpuLayer/StrScreenManager.h"
#include "kit/guiModule/utilsGpu/TextureTools.h"
#include "kit/optionalModules/OptionalModules.h"

using namespace kit::guiModule;
using namespace kit::guiModule::gpuLayer;
using platform::callback;
using platform::make;
using platform::Ref;
using testing::ElementsAre;
using utilsGpu::GeomTools;
using utilsGpu::TextureTools;

namespace {

class GpuLayerTest : public KitRun {
 protected:
  Ref<StrElement> element() {
    const auto made = make<StrElement>();
    made->addChild(box(100, 50));
    stage.addChild(made);
    return made;
  }
};

}  // namespace

TEST_F(GpuLayerTest, AlignsBothAxesAtOnceInWholePixels) {
  const auto moved = element();
  struct Case {
    QString keyword;
    double x, y;
  };
  for (const Case& c : {Case{"GuiElementAlignmentMethods.STAGE_X_CENTER", 550, 0},
                        {"GuiElementAlignmentMethods.STAGE_Y_BOTTOM", 0, 750}}) {
    moved->moveTo(30, 40);
    moved->setAlign(c.keyword);
    EXPECT_EQ(QPointF(moved->x(), moved->y()), QPointF(c.x, c.y)) << qPrintable(c.keyword);
  }
  EXPECT_THROW(moved->setAlign("NONE"), platform::Error);
  stage.removeChild(moved);
  EXPECT_THROW(moved->setAlign("GuiElementAlignmentMethods.PARENT_TOP_LEFT"), platform::Error);
  EXPECT_TRUE(moved->id().startsWith("GComp__"));
  EXPECT_TRUE(moved->regenerateID().startsWith("GComp__"));

  const auto root = make<platform::Container>();
  const auto parent = make<platform::Container>();
  root->addChild(parent);
  parent->addChild(moved);
  parent->setX(20.6);
  moved->setX(10.7);
  EXPECT_EQ(GeomTools::getStageX(*moved), 30);
  EXPECT_EQ(GeomTools::getObjX(100, *moved), 79);
}

TEST_F(GpuLayerTest, APressHoldsTheTouchUntilItsRelease) {
  const auto touched = element();
  touched->setEnableMouseEvents(true);
  QStringList events;
  for (const QString& type :
       {MouseEventStr::CLICK, MouseEventStr::MOUSE_DOWN, MouseEventStr::MOUSE_UP,
        MouseEventStr::MOUSE_MOVE, MouseEventStr::MOUSE_OUT, MouseEventStr::MOUSE_HOVER}) {
    touched->addEventListener(type, callback([&events, type] { events += type; }));
  }
  stage.pointerMove({20, 20});
  stage.pointerDown({20, 20});
  stage.pointerMove({400, 400});
  stage.pointerUp({400, 400});
  EXPECT_THAT(events, ElementsAre("mouse_hover", "mouse_down", "mouse_move", "mouse_up",
                                  "mouse_click", "mouse_out"));
  events.clear();
  touched->setEnableMouseEvents(false);
  stage.pointerMove({20, 20});
  tap({20, 20});
  EXPECT_TRUE(events.isEmpty());
}

TEST_F(GpuLayerTest, ItsManagerTakesTheBackgroundOver) {
  kit::useOptionalModules();
  BrisloGuiModule::setBackgroundImage(box(600, 400));
  EXPECT_EQ(stage.childCount(), 1);
  StrScreenManager& manager = StrScreenManager::Instance();
  EXPECT_EQ(stage.childCount(), 0);
  stage.addChild(&manager);
  EXPECT_EQ(manager.width(), 1200);
  EXPECT_THROW(make<StrBasicScreen>("page", "SCREEN", "SKEW"), platform::Error);
}

TEST_F(GpuLayerTest, WidgetsAndTexturesShareTheirPictures) {
  const auto texture = TextureTools::getSubTexture(*box(100, 50), {-10, 0, 300, 20});
  EXPECT_EQ(QSize(texture->width(), texture->height()), QSize(100, 20));
  const auto picture = make<StrBitmap>(make<platform::Bitmap>(texture));
  EXPECT_EQ(platform::as<StrBitmap>(picture->clone())->bitmapData(), texture);

  const auto frames = gui::GuiAnimationSheet::fromBitmapSequence({texture, texture, texture});
  const auto sheet = make<StrAnimationSheet>(*frames);
  sheet->submitLabel("middle", 1);
  sheet->selectFrame("middle");
  EXPECT_EQ(platform::as<StrAnimationSheet>(sheet->clone())->totalFrames(), 3);
}
