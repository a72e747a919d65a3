/*
 * Loads small pictures from test files and checks the area they fill, the events they send and
 * when an address is fetched again. The fixture writes its files and listens for the loader's
 * events before a test begins. Loading finishes later, so tests step the run before looking,
 * except where a cached picture must be there at once.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "devlibs/devlib/display/GraphicsLoader.h"
#include "kit/guiModule/GuiModuleSettings.h"
#include "tests/platform/FilesRun.h"

using devlib::display::GraphicsLoader;
using platform::callback;
using platform::make;
using platform::Ref;
using testing::ElementsAre;

namespace {

// Loads a picture of 100 x 50 pixels, its left half red and its right half blue.
class GraphicsLoaderTest : public FilesRun {
 protected:
  GraphicsLoaderTest() {
    const auto picture = make<platform::Pixels>(100, 50, true, 0xffff0000);
    picture->fillRect({50, 0, 50, 50}, 0xff0000ff);
    write("picture.png", picture->encodePng());
    write("static/picture.png", picture->encodePng());
    write("text.png", "no picture");
    // Turns the 74 design pixels of an avatar into the 148 expected below.
    kit::guiModule::GuiModuleSettings::setScalingFactor(2);
    for (const char* type : {"complete", "ioError", "unknownError"})
      loader->addEventListener(type, callback([this, type] { heard += type; }));
  }

  // Loads a picture, and returns its area in the loader's coordinates.
  QRectF load(const QString& url, int options, int width, int height) {
    // The final true forces a load, because the cases repeat the same address.
    loader->load(url, options, width, height, true);
    run.step(50);
    return loader->getBounds(loader.get());
  }

  const Ref<GraphicsLoader> loader = make<GraphicsLoader>();
  QStringList heard;
};

}  // namespace

TEST_F(GraphicsLoaderTest, FitsPicturesIntoTheirBox) {
  using Loader = GraphicsLoader;
  struct Case {
    const char* url;
    int options, width, height;
    QRectF shown;
  };
  // The source is 100 x 50. Without options it is stretched to the box. Keeping the ratio scales
  // by 0.5 to 50 x 25 and leaves 12.5 above. Filling keeps the full height and cuts the width to
  // 50. Centring puts the middle at the origin.
  for (const Case& each : {
           Case{"picture.png", 0, 50, 50, {0, 0, 50, 50}},
           Case{"picture.png", Loader::MAINTAIN_ASPECT_RATIO, 50, 50, {0, 12.5, 50, 25}},
           Case{"picture.png",
                Loader::MAINTAIN_ASPECT_RATIO | Loader::FILL_AREA,
                50,
                50,
                {0, 0, 50, 50}},
           Case{"picture.png", Loader::CENTER, 0, 0, {-50, -25, 100, 50}},
           // Pictures of the static server are avatars: always 74 design pixels.
           Case{"static/picture.png", 0, 200, 100, {0, 0, 148, 148}},
       }) {
    EXPECT_EQ(load(each.url, each.options, each.width, each.height), each.shown)
        << each.url << ' ' << each.options;
  }
  load("picture.png", Loader::MAINTAIN_ASPECT_RATIO | Loader::FILL_AREA, 50, 50);
  // Red at x = 49 shows that the left half was kept. A cut from the middle would show source
  // column 74, which is blue.
  EXPECT_EQ(loader->bitmapData()->pixel(49, 25), 0xffff0000);
}

TEST_F(GraphicsLoaderTest, TriesAnAddressAgainOnlyWhenForced) {
  loader->load("picture.png");
  // The same address is already loading, so this call adds no second "complete".
  loader->load("picture.png");
  run.step(50);
  EXPECT_THAT(heard, ElementsAre("complete"));
  loader->load("text.png");
  run.step(50);
  // A failed address is not tried again unless forced, so one "ioError" is heard.
  loader->load("text.png");
  run.step(50);
  EXPECT_THAT(heard, ElementsAre("complete", "ioError"));
  EXPECT_EQ(loader->childCount(), 0);
  EXPECT_FALSE(loader->bitmapData());
  loader->load("text.png", GraphicsLoader::IGNORE_ERRORS, -1, -1, true);
  run.step(50);
  EXPECT_EQ(heard.size(), 2);
}

TEST_F(GraphicsLoaderTest, ACachedPictureIsThereAtOnce) {
  loader->load("picture.png", GraphicsLoader::CACHE);
  run.step(50);
  // The flag given here also covers load() calls without options.
  const auto other = make<GraphicsLoader>(GraphicsLoader::CACHE);
  other->load("picture.png");
  EXPECT_EQ(other->width(), 100);
  // An empty address removes the picture.
  other->load("");
  EXPECT_EQ(other->childCount(), 0);
}
