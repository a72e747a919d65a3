/*
 * Checks how pictures are cut from sprite atlases, scaled, padded, shared and freed, and how
 * animations play them. SetUp registers the atlas `cards`, and the tests request its pictures by
 * name from AssetsManager. Comparing `pixels()` shows whether two requests share one buffer, while
 * comparing `image()` compares the content. The animation tests step frames or time by hand and
 * look at the picture that the sheet shows at that moment.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QImage>

#include "KitRun.h"
#include "kit/guiModule/gui/animations/GuiAnimationSheet.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "platform/net/Address.h"

using namespace kit::guiModule;
using kit::guiModule::textures::AssetsManager;
using platform::make;
using platform::Pixels;
using platform::Ref;

namespace {

// Four pictures of 20 x 20 pixels in different colours, the last one trimmed, and a tiny one.
class PictureTest : public KitRun {
 protected:
  void SetUp() override {
    KitRun::SetUp();
    const auto sheet = make<Pixels>(80, 20, true, 0);
    // The pictures differ in blue alone: 0, 60, 120 and 180. A single pixel therefore tells which
    // picture it came from.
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

TEST_F(PictureTest, EqualRequestsShareOnePicture) {
  const auto first = AssetsManager::getImg("turn1", "cards", 2);
  EXPECT_EQ(first->width(), 40);
  // Both requests get the same buffer; another scale has to get its own.
  EXPECT_EQ(first->pixels(), AssetsManager::getImg("turn1", "cards", 2)->pixels());
  EXPECT_FALSE(first->pixels() == AssetsManager::getImg("turn1", "cards", 3)->pixels());
  // Boxes whose numbers look the same when written in a row.
  const auto fitted = [](double left, double right, double top) {
    return AssetsManager::getImg("turn1", "cards", 1, false, 0, 0,
                                 gui::Bounds(left, right, top, 300));
  };
  // Both boxes would read 11230300 without separators, so a cache key built that way would return
  // the wrong picture.
  EXPECT_FALSE(fitted(1, 123, 0)->pixels() == fitted(11, 23, 0)->pixels());
}

TEST_F(PictureTest, RestoresTrimmedEdgesAndKeepsTinyPictures) {
  const auto trimmed = AssetsManager::getImg("trimmed", "cards", 0.5);
  // The frame of 30 x 40 is halved to 15 x 20, although just 20 x 20 pixels are on the sheet. The
  // content's offset of (5, 3) becomes (2.5, 1.5) and is cut to (2, 1).
  EXPECT_EQ(trimmed->width(), 15);
  EXPECT_EQ(trimmed->height(), 20);
  EXPECT_EQ(trimmed->pixels()->visibleBox(), QRect(2, 1, 10, 10));
  // A tenth of one pixel would leave nothing, so the size stops at 1.
  EXPECT_EQ(AssetsManager::getImg("speck", "cards", 0.1)->width(), 1);
}

TEST_F(PictureTest, PaddingIncludesMoreOfTheSheet) {
  const auto plain = AssetsManager::getImg("turn1", "cards", 1);
  const auto padded = AssetsManager::getImg("turn1", "cards", 1, false, 5, 0);
  // The 5 extra columns lie to the left of the picture. Columns 0 to 4 thus show the neighbour
  // `turn0`, and `turn1` begins at column 5.
  EXPECT_EQ(padded->width(), 25);
  EXPECT_EQ(padded->pixels()->pixel(4, 0), 0xff000000u);
  EXPECT_EQ(padded->pixels()->pixel(5, 0), plain->pixels()->pixel(0, 0));
}

TEST_F(PictureTest, PurgingFreesOnlyAutoDisposedPictures) {
  const auto kept = AssetsManager::getImg("turn0", "cards");
  // The fourth argument marks the picture for automatic disposal. Its pixels go with the purge
  // even though `freed` still refers to them.
  const auto freed = AssetsManager::getImg("turn1", "cards", 1, true);
  AssetsManager::purge();
  EXPECT_FALSE(kept->pixels()->isDisposed());
  EXPECT_TRUE(freed->pixels()->isDisposed());
  // A new request has to cut the picture again instead of returning the disposed one.
  EXPECT_EQ(AssetsManager::getImg("turn1", "cards", 1)->width(), 20);
}

// The pictures have their sizes at once, and their content when the sheet has loaded.
TEST_F(PictureTest, PicturesFillInWhenTheirSheetLoads) {
  const QString path = "embedded/addFriend.png";
  const auto descriptor =
      platform::Xml::parse(R"(<a><b name="half0" x="0" y="0" width="9" height="18"/>)"
                           R"(<b name="half1" x="9" y="0" width="9" height="18"/></a>)");
  const auto sheet = Pixels::decode(*platform::readResource(path));
  AssetsManager::createSpriteAtlas("here", sheet, descriptor);
  // Without a sheet the atlas has to load it from the path; the sizes come from the descriptor.
  AssetsManager::createSpriteAtlas("far", nullptr, descriptor, false, path);
  // The sequence is gathered by prefix: `half` finds `half0` and `half1`.
  const auto expected = AssetsManager::getAnimationSequence("half", "here");
  const auto fetched = AssetsManager::getAnimationSequence("half", "far");
  ASSERT_FALSE(fetched.isEmpty());
  EXPECT_EQ(fetched[1]->image().size(), expected[1]->image().size());
  EXPECT_TRUE(fetched[1]->visibleBox().isEmpty());
  run.step(500);
  EXPECT_EQ(fetched[1]->image(), expected[1]->image());
}

TEST_F(PictureTest, PicturesArePaintedBeforeTheSheetsCallback) {
  const auto atlas = AssetsManager::createSpriteAtlas(
      "far", nullptr,
      platform::Xml::parse(R"(<a><b name="it" x="0" y="0" width="9" height="18"/></a>)"), false,
      "embedded/addFriend.png");
  Ref<platform::Bitmap> picture;
  bool isPainted = false;
  // The callback is registered before the picture is requested, yet the picture has to be painted
  // first. It also uses `picture`, which is null until the next statement, so loading must not
  // finish at once.
  atlas->loadAndLockAsync(
      platform::callback([&] { isPainted = !picture->pixels()->visibleBox().isEmpty(); }));
  picture = AssetsManager::getImg("it", "far", 1);
  run.step(500);
  EXPECT_TRUE(isPainted);
}

TEST_F(PictureTest, ADeletedAtlasHasNoPictures) {
  EXPECT_TRUE(AssetsManager::hasBitmap("turn0"));
  EXPECT_THROW(AssetsManager::getImg("no such picture", "cards"), platform::Error);
  AssetsManager::deleteSpriteAtlas("cards");
  EXPECT_FALSE(AssetsManager::getBitmapAtlasByTexture("turn0"));
}

TEST_F(PictureTest, AnAnimationPlaysAtItsRateAndReportsItsEnd) {
  const auto sheet = gui::GuiAnimationSheet::fromSingleAtlas("turn", "cards", {.fps = 10});
  stage.addChild(sheet);
  int ends = 0;
  sheet->addEventListener("complete", platform::callback([&] { ++ends; }));
  QSet<std::uint32_t> shown;
  sheet->play(false);
  // 20 steps of 34 ms make 680 ms, well beyond the 300 ms that three pictures take at 10 per
  // second.
  for (int i = 0; i < 20; ++i) {
    shown += sheet->bitmapData()->pixel(0, 0);
    run.step(34);
  }
  // The last picture is never shown.
  EXPECT_EQ(shown, (QSet<std::uint32_t>{0xff000000u, 0xff00003cu}));
  EXPECT_EQ(ends, 1);
}

TEST_F(PictureTest, AtTheStandardRateEachFrameShowsTheNextPicture) {
  QList<Ref<Pixels>> pictures;
  for (int i = 0; i < 10; ++i) pictures += make<Pixels>(10, 10, false, i);
  const auto sheet = gui::GuiAnimationSheet::fromBitmapSequence(pictures);
  stage.addChild(sheet);
  sheet->play(false);
  // Frames 1 to 8 show pictures 1 to 8. The ninth frame would reach the last picture and ends the
  // animation instead.
  for (int frame = 1; frame < 9; ++frame) {
    run.frame();
    EXPECT_EQ(pictures.indexOf(sheet->bitmapData()), frame);
  }
  EXPECT_TRUE(sheet->isPlaying());
  run.frame();
  EXPECT_FALSE(sheet->isPlaying());
}

TEST_F(PictureTest, AHiddenAnimationPauses) {
  const auto sheet = gui::GuiAnimationSheet::fromSingleAtlas("turn", "cards");
  const auto screen = make<platform::Container>();
  stage.addChild(screen);
  screen->addChild(sheet);
  sheet->play();
  const auto moves = [&] {
    // Holding the old picture keeps it alive, so a new one cannot be mistaken for it.
    const Ref<Pixels> before = sheet->bitmapData();
    run.frame();
    return sheet->bitmapData() != before;
  };
  EXPECT_TRUE(moves());
  // The container is hidden, not the sheet, so the sheet has to take its parents' visibility into
  // account.
  screen->setVisible(false);
  EXPECT_FALSE(moves());
  screen->setVisible(true);
  EXPECT_TRUE(moves());
}

TEST_F(PictureTest, SelectsFramesAndPlaysSectionsByLabel) {
  QList<Ref<Pixels>> frames;
  for (int i = 0; i < 6; ++i) frames += make<Pixels>(10, 10, false, i);
  const auto sheet = gui::GuiAnimationSheet::fromBitmapSequence(
      frames, {.fps = 30, .labels = {{"deal", 1}, {"turn", 4}}});
  const auto shown = [&] { return frames.indexOf(sheet->bitmapData()); };
  // Frame numbers count from 1, so 6 is the picture at index 5. The positions of labels count from
  // 0, so `turn` is index 4.
  sheet->selectFrame(6);
  EXPECT_EQ(shown(), 5);
  sheet->selectFrame("turn");
  EXPECT_EQ(shown(), 4);
  for (const platform::Value& wrong :
       {platform::Value(7), platform::Value(-1), platform::Value("no")})
    EXPECT_THROW(sheet->selectFrame(wrong), platform::Error);
  // The first picture shows again in place of the last.
  QList<qsizetype> order;
  // `deal` runs from index 1 up to the next label at 4. The steps show 2 and 3, then 1 in place of
  // 4, then 1 again as the section restarts, and 2.
  sheet->playFromFrame("deal");
  for (int i = 0; i < 5; ++i) {
    sheet->advanceTime(1 / 30.0);
    order += shown();
  }
  EXPECT_THAT(order, testing::ElementsAre(2, 3, 1, 1, 2));
}
