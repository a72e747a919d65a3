/*
 * Tests what the renderer paints, from single pixels worked out by hand to a random display tree.
 * Some tests draw an object into Pixels; the others render the stage into a QImage that they keep,
 * so that a later render may repaint just a part of it. The tests of screens hold back the making
 * of a picture and watch what the stage shows and reports meanwhile.
 */
#include <gtest/gtest.h>

#include <QImage>
#include <QThread>
#include <future>
#include <random>

#include "TestRun.h"
#include "platform/Bitmap.h"
#include "platform/Renderer.h"
#include "platform/Shape.h"
#include "platform/TextField.h"

using namespace platform;

namespace {

// A display tree that changes at random.
class Scene {
 public:
  // Puts 22 objects straight onto the stage: containers, bitmaps, shapes and one text field. Later
  // changes move them into one another but never add or delete any.
  explicit Scene(Stage& stage) : stage_(stage) {
    stage.graphics().gradientFill({0x104030, 0x80c0a0}, {1, 1}, {0, 255}, {0, 0, 300, 200});
    stage.graphics().rect(0, 0, 300, 200);
    for (int i = 0; i < 8; ++i) add(make<Container>());
    // The bitmaps share one picture, so painting on it has to refresh each place where it is
    // shown.
    for (int i = 0; i < 8; ++i) add(make<Bitmap>(pixels_, i % 2 == 0));
    for (int i = 0; i < 5; ++i) {
      const Ref<Shape> shape = make<Shape>();
      shape->graphics().fill(0x2040ff, i % 2 ? 1 : 0.5);
      if (i < 3)
        shape->graphics().rect(0, 0, 50, 30);
      else
        shape->graphics().circle(20, 20, 20);
      add(shape);
    }
    add(make<TextField>());
  }

  // Changes something, and describes it for a failure's message.
  std::string change() {
    // The reference stays valid after the temporary Ref is gone, because objects_ holds each
    // object.
    DisplayObject& object = *any();
    const int what = below(13);
    switch (what) {
      case 0:
        object.setX(below(300));
        break;
      case 1:
        // The half pixel puts edges between pixels, and values below 0 push objects over the top
        // edge.
        object.setY(below(200) - 20.5);
        break;
      case 2:
        object.setRotation(below(4) * 25);
        break;
      case 3:
        // Ranges from a third to 2 and is never 0.
        object.setScaleX((below(6) + 1) / 3.0);
        break;
      case 4:
        // Ranges from 0 to 1.25, so values above full opacity are tried too.
        object.setAlpha(below(6) / 4.0);
        break;
      case 5:
        object.setVisible(below(6) != 0);
        break;
      case 6:
        object.setFilters(filters());
        break;
      case 7:
        object.setMask(below(3) ? nullptr : maskFor(object));
        break;
      case 8:
        object.setBlendMode(below(2) ? "layer" : "normal");
        break;
      case 9:
        pixels_->fillRect(QRect(below(40), below(30), 1, 1), 0xffffffff);
        break;
      case 10:
        text_->setText(QString::number(below(1000)));
        break;
      case 11:
        regroup();
        break;
      default:
        redraw();
        break;
    }
    // Names the object picked at the start. Painting on the picture, setting the text, regrouping
    // and redrawing act on other objects or pick their own.
    return std::to_string(what) + " on " + object.shortName().toStdString();
  }

 private:
  void add(const Ref<DisplayObject>& object) {
    object->setX(below(250));
    object->setY(below(150));
    objects_ += object;
    stage_.addChild(object);
    if (Ref<TextField> field = as<TextField>(object)) text_ = field;
  }
  // Gives 0 to end - 1, so `end` must be above 0. A plain remainder is used because the
  // generator's numbers are fixed by the C++ standard, while those of its distributions are not.
  int below(int end) { return static_cast<int>(random_() % static_cast<unsigned>(end)); }
  Ref<DisplayObject> any() { return objects_[below(static_cast<int>(objects_.size()))]; }

  QList<Filter> filters() {
    switch (below(4)) {
      case 0:
        return {Glow{0xffff00, 1, 6, 6, 2, 2}};
      case 1:
        return {Shadow{6, 45, 0, 0.8, 4, 4, 1, 1}, Glow{0xff0000, 1, 3, 3, 2, 1, true}};
      default:
        return {};
    }
  }
  // A sibling of the object without children, or null.
  Ref<DisplayObject> maskFor(const DisplayObject& object) {
    // The object is itself a child of this parent, so the count passed to below() is at least 1.
    const Ref<DisplayObject> mask = object.parent()->childAt(below(object.parent()->childCount()));
    const Container* container = as<Container>(mask.get());
    return container && container->childCount() ? nullptr : mask;
  }
  bool isMask(const DisplayObject* object) const {
    return std::any_of(objects_.begin(), objects_.end(),
                       [&](const Ref<DisplayObject>& other) { return other->mask() == object; });
  }
  void regroup() {
    const Ref<DisplayObject> object = any();
    Container* parent = as<Container>(any().get());
    // Falls back to the stage if the second pick is no container or, half of the time, if the
    // object is already in it. That way objects also leave their containers.
    if (!parent || (object->parent() == parent && below(2))) parent = &stage_;
    // A mask must stay beside the object it masks and have no children, so it is neither moved nor
    // filled.
    if (isMask(parent) || isMask(object.get())) return;
    // The object's own mask would stay behind in the old parent.
    object->setMask(nullptr);
    const Container* moving = as<Container>(object.get());
    // Asked first so that no container ends up inside one that it holds.
    if (!moving || !moving->hasChild(parent)) parent->addChild(object);
  }
  void redraw() {
    const Ref<Container> container = as<Container>(any());
    if (!container) return;
    container->graphics().clear();
    container->graphics().line(3, 0xff8000);
    container->graphics().fill(0x803080);
    container->graphics().roundRect(5, 5, 20 + below(60), 25, 10);
  }

  Stage& stage_;
  // The seed is fixed, so a failing step fails again in the next run.
  std::mt19937 random_{7};
  Ref<Pixels> pixels_ = make<Pixels>(40, 30, true, 0xffa03010);
  QList<Ref<DisplayObject>> objects_;
  Ref<TextField> text_;
};

// The greatest difference between two pictures. Smoothed ones are rounded differently, depending on
// where painting begins.
int difference(const QImage& a, const QImage& b) {
  int most = 0;
  for (int y = 0; y < a.height(); ++y) {
    for (int x = 0; x < a.width(); ++x) {
      const QRgb one = a.pixel(x, y);
      const QRgb other = b.pixel(x, y);
      most = std::max({most, std::abs(qRed(one) - qRed(other)),
                       std::abs(qGreen(one) - qGreen(other)), std::abs(qBlue(one) - qBlue(other))});
    }
  }
  return most;
}

class RendererTest : public TestRun {};

}  // namespace

TEST_F(RendererTest, ShowsOnlyWhatTheMaskCovers) {
  const Ref<Container> group = make<Container>();
  const Ref<Container> picture = box(40, 10);
  const Ref<Shape> round = make<Shape>();
  // The colour of a mask does not show; only the area it covers matters.
  round->graphics().fill(0);
  round->graphics().circle(5, 5, 5);
  group->addChild(picture);
  group->addChild(round);
  picture->setMask(round);
  const Ref<Pixels> pixels = make<Pixels>(40, 10, true, 0);
  pixels->draw(*group);
  EXPECT_EQ(pixels->pixel(5, 5), 0xffff0000);
  EXPECT_EQ(pixels->pixel(20, 5), 0u);
  // The bounds still count the part of the picture that the mask hides.
  EXPECT_EQ(group->width(), 40);
}

TEST_F(RendererTest, FiltersPaintTheExpectedColours) {
  // One pixel in the middle, so that every result can be calculated by hand.
  const Ref<Pixels> dot = make<Pixels>(9, 9, true, 0);
  dot->fillRect(QRect(4, 4, 1, 1), 0xffffffff);
  const Ref<Bitmap> object = make<Bitmap>(dot);
  // Each call replaces the filter and draws into a fresh picture, so the checks do not affect one
  // another.
  const auto at = [&](const Filter& filter, int x, int y) {
    object->setFilters({filter});
    const Ref<Pixels> seen = make<Pixels>(9, 9, true, 0);
    seen->draw(*object);
    return seen->pixel(x, y);
  };
  // The mean of 3 by 3 pixels, twice as strong.
  EXPECT_EQ(at(Glow{0xff0000, 1, 3, 3, 2}, 3, 3), 0x38ff0000u);
  // For the neighbour above, 255 / 9 is 28, doubled 56, or 0x38. Here the dot itself lies over its
  // glow, and two pixels away the mean no longer reaches it.
  EXPECT_EQ(at(Glow{0xff0000, 1, 3, 3, 2}, 4, 4), 0xffffffffu);
  EXPECT_EQ(at(Glow{0xff0000, 1, 3, 3, 2}, 2, 4), 0u);
  // The strength fills the glow completely before its alpha of 0.5 is applied, which gives 127, or
  // 0x7f.
  EXPECT_EQ(at(Glow{0xff0000, 0.5, 3, 3, 99}, 3, 4) >> 24, 0x7fu);
  // An inner glow: eight of the nine pixels are empty.
  EXPECT_EQ(at(Glow{0x000000, 1, 3, 3, 1, 1, true}, 4, 4), 0xff1c1c1cu);
  // An inner glow paints nothing outside the object. Within it, the black of the check above
  // leaves one ninth of the white: 28, or 0x1c.
  EXPECT_EQ(at(Glow{0x000000, 1, 3, 3, 1, 1, true}, 3, 4), 0u);
  // An angle of 90 degrees points down, so the shadow lies two pixels below the dot.
  EXPECT_EQ(at(Shadow{2, 90, 0x0000ff, 1, 1, 1}, 4, 6), 0xff0000ffu);
  // Each row of five makes one channel, and its last number is added: red is half of 255, or 0x7f,
  // and green is 51, or 0x33.
  EXPECT_EQ(at(ColourMatrix{{0.5, 0, 0, 0, 0, 0, 0, 0, 0, 51, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0}}, 4, 4),
            0xff7f33ffu);
}

TEST_F(RendererTest, ALayerFadesAsOnePicture) {
  const Ref<Container> group = box(10, 10, 0xff0000);
  group->addChild(box(10, 10, 0x0000ff));
  group->setAlpha(0.5);
  stage.addChild(group);
  QImage picture;
  stage.render(picture);
  EXPECT_NE(qRed(picture.pixel(5, 5)), 0);  // the red shows through the blue
  group->setBlendMode("layer");
  stage.render(picture);
  // As a layer the group is put together first, so the blue hides the red completely before both
  // fade to half.
  EXPECT_EQ(qRed(picture.pixel(5, 5)), 0);
  EXPECT_NEAR(qBlue(picture.pixel(5, 5)), 128, 1);
}

// A blue screen with a red picture, which is ready once `reading` has a value.
static Ref<Container> screenOf(std::promise<void>& reading) {
  // The function waits for the promise while the tests go on rendering, so it has to run on
  // another thread. The future is shared because a plain one cannot be copied along with the
  // function. A promise gives out its future once, so each screen needs its own.
  const auto pixels = make<Pixels>(QSize(300, 300), [read = reading.get_future().share()] {
    read.wait();
    QImage red(300, 300, QImage::Format_RGB32);
    red.fill(Qt::red);
    return red;
  });
  const Ref<Container> screen = box(400, 300, 0x0000ff);
  screen->addChild(make<Bitmap>(pixels));
  screen->setAppearsWhole(true);
  return screen;
}

TEST_F(RendererTest, AScreenStaysHiddenUntilItsPicturesLoad) {
  std::promise<void> reading;
  const Ref<Container> screen = screenOf(reading);
  int presses = 0;
  screen->addEventListener("mouseDown", callback([&] { ++presses; }));
  const Ref<Container> other = box(10, 10, 0x00ff00);
  stage.add(screen, other);
  stage.setWaitsForPictures(true);
  QImage picture;
  // Something beside the screen moves between the renders, which shows that the rest of the stage
  // is still repainted.
  for (const int x : {500, 520}) {
    other->setX(x);
    stage.render(picture);
    EXPECT_EQ(picture.pixelColor(x + 5, 5), QColor(Qt::green));
    // This point lies right of the picture, on the blue box that needs no loading, yet it stays
    // black because the screen appears as a whole.
    EXPECT_EQ(picture.pixelColor(350, 5), QColor(Qt::black));
    EXPECT_TRUE(stage.isAwaited(*screen->childAt(0)));
  }
  // A screen that is not shown yet must not take presses either.
  stage.pointerDown({350, 5});
  EXPECT_EQ(presses, 0);
  reading.set_value();
  // The picture is made in the background, so this renders about once a millisecond until it
  // shows, and gives up after 5000 tries.
  for (int i = 0; i < 5000 && picture.pixelColor(350, 5) == QColor(Qt::black); ++i) {
    QThread::msleep(1);
    stage.render(picture);
  }
  EXPECT_EQ(picture.pixelColor(350, 5), QColor(Qt::blue));
  EXPECT_EQ(picture.pixelColor(5, 5), QColor(Qt::red));
  EXPECT_FALSE(stage.isAwaited(*screen->childAt(0)));
  stage.pointerDown({350, 5});
  EXPECT_EQ(presses, 1);
}

TEST_F(RendererTest, TheOldScreenStaysUntilTheNewOneIsReady) {
  std::promise<void> reading;
  const Ref<Container> screen = screenOf(reading);
  const Ref<Container> before = box(400, 300, 0x00ff00);
  stage.addChild(before);
  stage.setWaitsForPictures(true);
  QImage picture;
  // Paints the old screen into `picture`, which has to keep it while the new one loads.
  stage.render(picture);
  before->setVisible(false);
  stage.addChild(screen);
  stage.changeScreen();
  // False means the picture was left as it was: still green, although the old screen is already
  // invisible.
  EXPECT_FALSE(stage.render(picture));
  EXPECT_EQ(picture.pixelColor(350, 5), QColor(Qt::green));
  reading.set_value();
  for (int i = 0; i < 5000 && !stage.render(picture); ++i) QThread::msleep(1);
  EXPECT_EQ(picture.pixelColor(350, 5), QColor(Qt::blue));
  EXPECT_EQ(picture.pixelColor(5, 5), QColor(Qt::red));
}

TEST_F(RendererTest, StopsWaitingForPicturesAfterTwoSeconds) {
  const Ref<Container> screen = box(400, 300, 0x0000ff);
  const Ref<Bitmap> film = make<Bitmap>();
  screen->addChild(film);
  screen->setAppearsWhole(true);
  stage.addChild(screen);
  stage.setWaitsForPictures(true);
  QImage picture;
  int frames = 0;
  do {
    // A new picture each frame means that there is one to wait for each time, so only the time
    // limit can reveal the screen.
    film->setPixels(
        make<Pixels>(QSize(300, 300), [] { return QImage(300, 300, QImage::Format_RGB32); }));
    stage.render(picture);
  } while (picture.pixelColor(350, 5) != QColor(Qt::blue) && ++frames < 1000);
  // The render that first shows blue ends the loop uncounted, so `frames` is the number of renders
  // that stayed black.
  EXPECT_EQ(frames, 2 * stage.frameRate());
}

TEST_F(RendererTest, PartialRepaintsMatchAFullRepaint) {
  stage.resize(300, 200);
  Scene scene(stage);
  // Kept through all the steps, so that each render only has to repaint what changed.
  QImage kept;
  std::string done;
  for (int step = 0; step < 600; ++step) {
    done += scene.change() + "\n";
    // Compares at steps 0, 3, 6 and so on, so after the first comparison three changes fall into
    // each repaint.
    if (step % 3) continue;
    stage.render(kept);
    // An empty image has nothing to keep, which forces a full repaint of the same scene.
    QImage whole;
    stage.render(whole);
    ASSERT_LE(difference(kept, whole), 24) << "after step " << step << ":\n" << done;
    // After a match the list starts again, so a failure names only the changes since the last good
    // picture.
    done.clear();
  }
}
