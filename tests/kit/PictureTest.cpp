#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "KitRun.h"
#include "kit/guiModule/gui/animations/GuiAnimationSheet.h"
#include "kit/guiModule/textures/AssetsManager.h"

using namespace kit::guiModule;
using kit::guiModule::textures::AssetsManager;
using platform::make;
using platform::Pixels;
using platform::Ref;

namespace {

// Four pictures of 20 by 20 in their own colours, the last one trimmed, and a speck.
class PictureTest : public KitRun {
 protected:
  void SetUp() override {
    KitRun::SetUp();
    const auto sheet = make<Pixels>(80, 20, true, 0);
    for (int i = 0; i < 4; ++i) sheet->fillRect({20 * i, 0, 20, 20}, 0xff000000u + 60 * i);
    AssetsManager::createSpriteAtlas("cards", sheet, platform::Xml::parse(R"(<TextureAtlas>
      <SubTexture name="turn0" x="0" y="0" width="20" height="20"/>
      <SubTexture name="turn1" x="20" y="0" width="20" height="20"/>
      <SubTexture name="turn2" x="40" y="0" width="20" height="20"/>
      <SubTexture name="trimmed" x="60" y="0" width="20" height="20"
                  frameX="-5" frameY="-3" frameWidth="30" frameHeight="40"/>
      <SubTexture name="speck" x="0" y="0" width="1" height="1"/></TextureAtlas>)"));
  }
};

}  // namespace

TEST_F(PictureTest, APictureIsCutOnceAKeyAndShared) {
  const auto first = AssetsManager::getImg("turn1", "cards", 2);
  EXPECT_EQ(first->width(), 40);
  EXPECT_EQ(first->pixels(), AssetsManager::getImg("turn1", "cards", 2)->pixels());
  EXPECT_FALSE(first->pixels() == AssetsManager::getImg("turn1", "cards", 3)->pixels());
  // Boxes whose numbers read alike one after another.
  const auto fitted = [](double left, double right, double top) {
    return AssetsManager::getImg("turn1", "cards", 1, false, 0, 0,
                                 gui::Bounds(left, right, top, 300));
  };
  EXPECT_FALSE(fitted(1, 123, 0)->pixels() == fitted(11, 23, 0)->pixels());
}

TEST_F(PictureTest, PutsTrimmedEdgesBackAndKeepsSmallPictures) {
  const auto trimmed = AssetsManager::getImg("trimmed", "cards", 0.5);
  EXPECT_EQ(trimmed->width(), 15);
  EXPECT_EQ(trimmed->height(), 20);
  EXPECT_EQ(trimmed->pixels()->visibleBox(), QRect(2, 1, 10, 10));
  EXPECT_EQ(AssetsManager::getImg("speck", "cards", 0.1)->width(), 1);
}

TEST_F(PictureTest, AGoneAtlasHasNoPictures) {
  EXPECT_TRUE(AssetsManager::hasBitmap("turn0"));
  EXPECT_THROW(AssetsManager::getImg("no such picture", "cards"), platform::Error);
  AssetsManager::deleteSpriteAtlas("cards");
  EXPECT_FALSE(AssetsManager::getBitmapAtlasByTexture("turn0"));
}

TEST_F(PictureTest, AnAnimationPlaysAtItsRateAndTellsItsEnd) {
  const auto sheet = gui::GuiAnimationSheet::fromSingleAtlas("turn", "cards", {.fps = 10});
  stage.addChild(sheet);
  int ends = 0;
  sheet->addEventListener("complete", platform::callback([&] { ++ends; }));
  QSet<std::uint32_t> shown;
  sheet->play(false);
  for (int i = 0; i < 20; ++i) {
    shown += sheet->bitmapData()->pixel(0, 0);
    run.step(34);
  }
  // By old habit the last picture is never shown.
  EXPECT_EQ(shown, (QSet<std::uint32_t>{0xff000000u, 0xff00003cu}));
  EXPECT_EQ(ends, 1);
}
