/*
 * Tests pixel pictures: drawing display objects into them, copying, sharing them between bitmaps,
 * freeing them and encoding them. Most tests draw into a transparent picture and then read single
 * pixels or the box of those that are not empty. Colours are written as alpha, red, green and
 * blue, so 0xffff0000 is solid red.
 */
#include <gtest/gtest.h>

#include <QImage>

#include "TestRun.h"
#include "platform/Bitmap.h"
#include "platform/Pixels.h"
#include "platform/Shape.h"

using namespace platform;

namespace {

class PixelsTest : public TestRun {};

}  // namespace

TEST_F(PixelsTest, DrawingIgnoresTheObjectsOwnTransform) {
  const Ref<Container> object = box(10, 10);
  object->setX(500);
  object->setScaleX(3);
  object->setVisible(false);
  const Ref<Pixels> pixels = make<Pixels>(20, 20, true, 0);
  // The box lands at 2, 2 in its plain size: only the matrix passed here counts, not the position,
  // scale or visibility set above. Filters do count, as the wider glow below shows.
  pixels->draw(*object, {1, 1, 2, 2});
  EXPECT_EQ(pixels->visibleBox(), QRect(2, 2, 10, 10));
  object->setFilters({Glow{0xffffff, 1, 4, 4, 2, 1}});
  const Ref<Pixels> glowing = make<Pixels>(20, 20, true, 0);
  glowing->draw(*object, {1, 1, 5, 5});
  EXPECT_GT(glowing->visibleBox().width(), 11);
}

TEST_F(PixelsTest, OverlappingShapesCutHoles) {
  const Ref<Shape> veil = make<Shape>();
  // The three rectangles belong to one fill, so a point is painted if an odd number of them cover
  // it: one at x = 2, two at 7, three at 12 and two at 17.
  veil->graphics().fill(0xff0000);
  veil->graphics().rect(0, 0, 30, 10);
  veil->graphics().rect(5, 0, 10, 10);
  veil->graphics().rect(10, 0, 10, 10);
  const Ref<Pixels> pixels = make<Pixels>(30, 10, true, 0);
  pixels->draw(*veil);
  EXPECT_NE(pixels->pixel(2, 5), 0u);
  EXPECT_EQ(pixels->pixel(7, 5), 0u);
  EXPECT_NE(pixels->pixel(12, 5), 0u);  // where two holes overlap it is dark again
  EXPECT_EQ(pixels->pixel(17, 5), 0u);
}

TEST_F(PixelsTest, HintedLinesFillWholePixels) {
  const auto shape = make<Shape>();
  shape->graphics().line(1, 0xff0000, 1, true);
  shape->graphics().roundRect(0, 0, 30, 28, 2.8);
  EXPECT_EQ(shape->getBounds(), QRectF(0, 0, 30, 28));
  const auto picture = make<Pixels>(40, 40, true, 0);
  picture->draw(*shape, {1, 1, 1, 1});
  // The line runs from 0 to 30 and is moved by 1, so it fills columns 1 to 31. Without the hint it
  // would straddle two columns at half strength.
  EXPECT_EQ(picture->visibleBox(), QRect(1, 1, 31, 29));
  EXPECT_EQ(picture->pixel(1, 15), 0xffff0000u);
}

TEST_F(PixelsTest, DrawingBlendsAndCopyingReplaces) {
  const Ref<Pixels> red = make<Pixels>(4, 4, true, 0xffff0000);
  const Ref<Pixels> clear = make<Pixels>(4.9, 4, true, 0);
  clear->fillRect(QRect(1, 1, 1, 1), 0x80ffffff);
  EXPECT_EQ(clear->width(), 4);
  EXPECT_EQ(clear->visibleBox(), QRect(1, 1, 1, 1));

  const Ref<Pixels> drawn = red->clone();
  drawn->draw(*clear);
  EXPECT_EQ(drawn->pixel(0, 0), 0xffff0000);
  // White at alpha 0x80 over red leaves red at 0xff and lifts green and blue to 0x80.
  EXPECT_EQ(drawn->pixel(1, 1), 0xffff8080);
  // Cut off at both edges.
  red->copyFrom(*clear, QRect(0, 0, 9, 9), QPoint(2, -1));
  // A source pixel moves by 2, -1, so the half-transparent one at 1, 1 lands on 3, 0. Its empty
  // neighbour clears 2, 0, which blending would have left red.
  EXPECT_EQ(red->pixel(1, 0), 0xffff0000);
  EXPECT_EQ(red->pixel(2, 0), 0u);
  EXPECT_EQ(red->pixel(3, 0) >> 24, 0x80u);
}

TEST_F(PixelsTest, BitmapsShareTheirPixels) {
  const Ref<Pixels> pixels = make<Pixels>(30, 20, true, 0);
  const Ref<Container> group = make<Container>();
  for (int i = 0; i < 2; ++i) group->addChild(make<Bitmap>(pixels))->setX(i * 30);
  const Ref<Pixels> seen = make<Pixels>(60, 20, true, 0);
  pixels->fillRect(QRect(0, 0, 5, 20), 0xff00ff00);
  seen->draw(*group);
  // The second bitmap starts at 30 and shows five filled columns, hence 35. The width of the group
  // counts empty pixels too and is 60.
  EXPECT_EQ(seen->visibleBox(), QRect(0, 0, 35, 20));
  EXPECT_EQ(group->width(), 60);
  pixels->dispose();
  EXPECT_EQ(group->width(), 0);
}

TEST_F(PixelsTest, HiddenPixelsAreFreedAndMadeAgain) {
  constexpr QSize kSize(1000, 900);
  // Declared before `pictures`, as the paint functions refer to these counters.
  std::array<int, 12> made{};
  QList<Ref<Pixels>> pictures;
  for (int& count : made) {
    const auto paint = [&] {
      ++count;
      QImage blue(kSize, QImage::Format_RGB32);
      blue.fill(Qt::blue);
      return blue;
    };
    pictures += make<Pixels>(kSize, paint, Pixels::Makes::Again);
  }
  stage.addChild(make<Bitmap>(pictures[0]));
  // Painting the picture anew would lose this pixel, so it must not be freed.
  pictures[1]->fillRect(QRect(0, 0, 1, 1), 0xffffffff);
  for (int round = 0; round < 2; ++round) {
    for (const Ref<Pixels>& picture : pictures) {
      EXPECT_EQ(picture->width(), kSize.width());
      EXPECT_EQ(picture->pixel(5, 5), 0xff0000ff);
    }
    // Pictures are freed between the rounds, so the second round has to make the missing ones
    // again.
    if (round == 0) run.frame();
  }
  // The oldest are made again, but not those that are shown or were painted on.
  EXPECT_EQ(made, (std::array{1, 1, 2, 2, 1, 1, 1, 1, 1, 1, 1, 1}));
  EXPECT_EQ(pictures[1]->pixel(0, 0), 0xffffffff);
}

TEST_F(PixelsTest, RejectsInvalidSizesAndData) {
  EXPECT_THROW(make<Pixels>(0.9, 10), Error);
  EXPECT_THROW(make<Pixels>(std::nan(""), 10), Error);
  EXPECT_THROW(Pixels::decode("<svg/>"), Error);
  const QByteArray png = make<Pixels>(3, 2, true, 0x80402010)->encodePng();
  EXPECT_EQ(Pixels::decode(png)->pixel(2, 1) >> 24, 0x80u);
  // The mark and header of a PNG take 33 bytes, so 40 keep the size readable but cut off the image
  // data.
  EXPECT_THROW(Pixels::decode(png.first(40)), Error);
}
