// Queues, bundles, clips and the register of classes.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QDataStream>

#include "FilesRun.h"
#include "platform/Clip.h"
#include "platform/Error.h"
#include "platform/FileLoaders.h"
#include "platform/Json.h"
#include "platform/PictureFile.h"

using namespace platform;
using testing::ElementsAre;

namespace {

// Writes small bundles into files and records how loading them ends. Nothing is reported until a
// test steps `run`, so each test sets up its listeners first and compares afterwards.
class LoadingTest : public FilesRun {
 protected:
  // Lays a bundle out as an eight-byte mark, the length of the index in four bytes, the index as
  // JSON, and the contents.
  static QByteArray bundle(const Value& symbols, const QByteArray& contents) {
    const QByteArray index = json::write(Value::object({{"symbols", symbols}})).toUtf8();
    QByteArray head("DER2BNDL");
    // The lowest byte comes first: a length of 300, or 0x12c, is written as 2c 01 00 00.
    for (int i = 0; i < 4; ++i) head += static_cast<char>(index.size() >> (8 * i) & 0xff);
    return head + index + contents;
  }

  // A clip of three frames, 10, 20 and 30 pixels wide, at half their size.
  static QByteArray clipBundle() {
    QByteArray contents;
    const Value frames = Value::list();
    for (const int width : {10, 20, 30}) {
      const QByteArray png = make<Pixels>(width, 10)->encodePng();
      // The offset is taken before the picture is appended, so it is where the picture will start.
      // It counts from the start of the contents, not of the file.
      frames.append(Value::object({{"offset", contents.size()}, {"length", png.size()}}));
      contents += png;
    }
    const Value clip =
        Value::object({{"name", "bar"}, {"kind", "clip"}, {"scale", 0.5}, {"frames", frames}});
    return bundle(Value::list({clip}), contents);
  }

  // How the load of a file ends.
  QString outcome(const QString& name, const Ref<Bundle>& loading = make<Bundle>()) {
    // Ends are appended, so a load that reported both would return "completeioError" and fail the
    // comparison. The listeners refer to this local string, so the load has to end within the step
    // below.
    QString how;
    for (const char* type : {"complete", "ioError"}) {
      loading->addEventListener(type, callback([&](Event& event) { how += event.type(); }));
    }
    loading->load(name);
    run.step(10);
    return how;
  }

  Callback note(const QString& text) {
    // The text is captured by value because the callback runs after the caller's string may be
    // gone.
    return callback([this, text] { heard += text; });
  }

  QStringList heard;
};

}  // namespace

TEST_F(LoadingTest, ABundleCreatesNewObjectsByName) {
  write("a.bundle", clipBundle());
  EXPECT_FALSE(create("bar"));
  // The test drops its Bundle at the end of this line, yet create() still finds the symbols.
  EXPECT_EQ(outcome("a.bundle"), "complete");
  const Ref<Clip> clip = as<Clip>(create("bar"));
  ASSERT_TRUE(clip);
  EXPECT_NE(clip, create("bar"));
  EXPECT_EQ(clip->totalFrames(), 3);
  EXPECT_EQ(clip->width(), 5);
  // Frames are counted from 1, and tweens write fractions.
  clip->setNumber(u"frame", 1.6);
  // 1.6 is rounded to frame 2, whose 20 pixels at half size give the width of 10.
  EXPECT_EQ(clip->currentFrame(), 2);
  EXPECT_EQ(clip->width(), 10);
  // A number past the end selects the last frame.
  clip->selectFrame(99);
  EXPECT_EQ(clip->currentFrame(), 3);
}

TEST_F(LoadingTest, ABundleMayKeepItsSymbolsPrivate) {
  write("a.bundle", clipBundle());
  const Ref<Bundle> own = make<Bundle>();
  own->load("a.bundle", Bundle::Space::Own);
  run.step(10);
  EXPECT_TRUE(own->symbol("bar"));
  EXPECT_FALSE(create("bar"));
}

TEST_F(LoadingTest, CreatesBuiltInClipsAndRegisteredClasses) {
  // The test neither loads this file nor steps `run`, so create() has to fetch the clip from it by
  // itself.
  write("clips.bundle", clipBundle());
  registerClass("view", [](const QList<Value>&) { return make<Container>(); });
  EXPECT_TRUE(as<Clip>(create("bar")));
  EXPECT_TRUE(as<Container>(create("view")));
}

TEST_F(LoadingTest, ABrokenBundleIsAnError) {
  const QByteArray whole = clipBundle();
  // The length is valid JSON but larger than any 64-bit integer.
  const Value outside = Value::list(
      {Value::object({{"name", "x"}, {"kind", "picture"}, {"offset", 0}, {"length", 1e300}})});
  // The index is still whole here, but the last picture lacks five bytes. The next file ends eight
  // bytes into its index.
  write("cut.bundle", whole.left(whole.size() - 5));
  write("short.bundle", whole.left(20));
  write("outside.bundle", bundle(outside, "12345678"));
  write("picture.bundle",
        bundle(Value::list({Value::object({{"name", "x"}, {"length", 3}})}), "GIF"));
  write("other.bundle", "<html>");
  for (const char* name : {"cut", "short", "outside", "picture", "other", "missing"}) {
    EXPECT_EQ(outcome(QString(name) + ".bundle"), "ioError") << name;
  }
}

TEST_F(LoadingTest, AQueueLoadsInOrderDespiteFailures) {
  write("one.bundle", clipBundle());
  write("two.bundle", clipBundle());
  const Ref<LoaderQueue> root = make<LoaderQueue>("root", 1);
  const Ref<LoaderQueue> group = make<LoaderQueue>("group");
  const auto add = [&](const Ref<LoaderQueue>& queue, const QString& name) {
    const Ref<BundleLoader> file = make<BundleLoader>(name, name + ".bundle");
    file->addEventListener("complete", note(name));
    file->addEventListener("ioError", note("no " + name));
    queue->append(file);
  };
  add(group, "one");
  add(group, "missing");
  root->append(group);
  add(root, "two");
  // A queue with nothing in it must not hold up the one around it.
  root->append(make<LoaderQueue>("empty"));
  group->addEventListener("complete", note("group"));
  root->addEventListener("complete", note("root"));
  run.step(10);
  // Appending starts nothing, and begin() reports nothing before it returns; both checks would
  // catch an early event.
  EXPECT_TRUE(heard.isEmpty());
  root->begin();
  EXPECT_TRUE(heard.isEmpty());
  run.step(10);
  // The group completes although one of its files failed, and "two" waits for the whole group.
  EXPECT_THAT(heard, ElementsAre("one", "no missing", "group", "two", "root"));
  EXPECT_EQ(root->progress(), 1);
  EXPECT_TRUE(as<BundleLoader>(LoaderQueue::find("two"))->content()->has("bar"));
}

TEST_F(LoadingTest, AnUnreferencedQueueStillLoads) {
  write("one.bundle", clipBundle());
  Ref<LoaderQueue> queue = make<LoaderQueue>();
  queue->append(make<BundleLoader>("one", "one.bundle"));
  queue->addEventListener("complete", note("complete"));
  queue->begin();
  // This was the test's only reference, so the queue has to stay alive by other means until it
  // completes.
  queue.reset();
  run.step(10);
  EXPECT_THAT(heard, ElementsAre("complete"));
  // A queue that is still loading ends with the run.
  queue = make<LoaderQueue>();
  queue->append(make<BundleLoader>("one", "one.bundle"));
  queue->begin();
}

TEST_F(LoadingTest, AnOpenSheetSurvivesReplacingItsFile) {
  const auto pack = [this](int side, std::uint32_t colour) {
    QByteArray sheet;
    QDataStream stream(&sheet, QIODevice::WriteOnly);
    stream << QRect(0, 0, side, side) << make<Pixels>(side, side, false, colour)->encodePng();
    // Removing the file first makes write() create a new one instead of changing the bytes of the
    // one already opened.
    QFile::remove(folder.filePath("a.sheet"));
    write("a.sheet", sheet);
  };
  pack(10, 0xff0000);
  const auto sheet = make<PictureFile>("a.sheet");
  pack(1000, 0x0000ff);
  const QSize size(10, 10);
  // Red comes from the first file; the replacement is blue and a hundred times as wide.
  EXPECT_EQ(sheet->cut({{{}, size}, size, {}, size})->pixel(0, 0), 0xffff0000);
}
