/*
 * Checks loading from the resource folder and over HTTP, with `Host` as the server on this
 * machine. A test starts a load, moves the stepped clock on with `run` and then compares the
 * events in `heard` and the loader's data. Nothing is reported inside `load` itself, so a test
 * that does not step the clock hears nothing.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QBuffer>
#include <QDir>
#include <QFile>
#include <QImage>
#include <QTemporaryDir>

#include "Host.h"
#include "platform/Runtime.h"
#include "platform/net/Address.h"
#include "platform/net/HttpLoader.h"
#include "platform/net/PictureLoader.h"

using namespace platform;
using testing::ElementsAre;

namespace {

// The resources lie in their own folder, beside a file that the loader must not read.
class HttpLoaderTest : public testing::Test {
 protected:
  static Runtime::Options options(const QString& folder) {
    // Done here because `run` is built from these options before the body of the constructor runs,
    // and that body needs the folders to write its files.
    QDir(folder).mkpath("files/static");
    Runtime::Options options;
    options.resources = folder + "/files";
    options.storage = folder;
    options.steppedClock = true;
    return options;
  }

  HttpLoaderTest() {
    write("files/static/a.txt", "content");
    write("secret.txt", "secret");
    host.set("200 OK", "answer");
  }
  void write(const QString& name, const QByteArray& data) const {
    QFile file(folder.filePath(name));
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write(data);
  }
  void listen(EventDispatcher& sender) {
    for (const char* type : {"open", "complete", "ioError"}) {
      sender.addEventListener(type, callback([this, type] { heard += type; }));
    }
  }

  // The order of the members matters: the runtime needs the folder, and the loader is made after
  // the runtime and released before it.
  QTemporaryDir folder;
  Runtime run{options(folder.path())};
  Host host;
  Ref<HttpLoader> loader = make<HttpLoader>();
  QStringList heard;
};

}  // namespace

TEST_F(HttpLoaderTest, EveryLoadEndsOnceAndAsynchronously) {
  host.set("404 Not Found", "the reason");
  // Local addresses lose everything from the first `?` or `&` on. `..` is allowed as long as the
  // result stays inside the resources: `static/x/../a.txt` works without a folder `x`, while
  // `../secret.txt` fails. An HTTP error ends in `ioError` but keeps the body of the answer.
  const std::tuple<QString, const char*, const char*> cases[] = {
      {"static/a.txt", "complete", "content"},
      {"/static/a.txt", "complete", "content"},
      {"static/a.txt?&v=1", "complete", "content"},
      {"static/a.txt&width=74", "complete", "content"},
      {"static/x/../a.txt", "complete", "content"},
      {"static/missing.txt", "ioError", ""},
      {"static", "ioError", ""},
      {"", "ioError", ""},
      {"static/..", "ioError", ""},
      {"../secret.txt", "ioError", ""},
      {"static/../../secret.txt", "ioError", ""},
      {"file://" + folder.filePath("secret.txt"), "ioError", ""},
      {host.address(), "ioError", "the reason"},
      {"http://127.0.0.1:1/", "ioError", ""},
      {"HTTP://127.0.0.1:1/", "ioError", ""},
      {"ftp://127.0.0.1/static/a.txt", "ioError", ""}};
  listen(*loader);
  for (const auto& [address, end, data] : cases) {
    loader->load(address);
    // Even a load that must fail, such as the empty address, does not report before the clock
    // moves.
    EXPECT_TRUE(heard.isEmpty()) << address.toStdString();
    run.step(1000);
    // The table lists only how a load ends, so this event is taken out before comparing.
    heard.removeAll("open");
    EXPECT_THAT(heard, ElementsAre(end)) << address.toStdString();
    // The loader is used again for each case, so an empty value also shows that the data of the
    // last load is gone.
    EXPECT_EQ(loader->data(), data) << address.toStdString();
    heard.clear();
  }
}

TEST_F(HttpLoaderTest, SendsFormsAndTexts) {
  const Value form = Value::object({{"name", "a&b é"}, {"n", 5}});
  loader->load({host.address("/x?v=1"), "GET", form});
  run.step(1);
  // The address already has a query, so the form is joined to it with `&`. In the values, `&`
  // becomes `%26`, a space `%20` and é its two UTF-8 bytes `%C3%A9`.
  EXPECT_TRUE(host.asked.startsWith("GET /x?v=1&name=a%26b%20%C3%A9&n=5 HTTP"));
  EXPECT_EQ(loader->data(), "answer");
  loader->load({host.address(), "POST", form});
  run.step(1);
  // `asked` keeps growing from request to request, so the end of it belongs to the latest one.
  EXPECT_TRUE(host.asked.endsWith("\r\n\r\nname=a%26b%20%C3%A9&n=5"));
  loader->load({host.address(), "POST", "{}", "application/json"});
  run.step(1);
  EXPECT_TRUE(host.asked.contains("Content-Type: application/json"));
  EXPECT_TRUE(host.asked.endsWith("\r\n\r\n{}"));
}

TEST_F(HttpLoaderTest, TimesOutAfterThirtySeconds) {
  // With an empty answer the host accepts the request and stays silent.
  host.answer.clear();
  listen(*loader);
  loader->load(host.address());
  // One millisecond short of the limit; the single step below completes the 30000.
  run.step(29999);
  EXPECT_TRUE(heard.isEmpty());
  run.step(1);
  EXPECT_THAT(heard, ElementsAre("ioError"));
}

TEST_F(HttpLoaderTest, ANewLoadDropsTheOldOne) {
  listen(*loader);
  loader->load(host.address());
  loader->load("static/a.txt");
  run.step(100);
  EXPECT_THAT(heard, ElementsAre("open", "complete"));
  EXPECT_EQ(loader->data(), "content");
  loader->load(host.address());
  // `close` ends the load without an event, so the count stays at the two from before.
  loader->close();
  run.step(100);
  EXPECT_EQ(heard.size(), 2);

  // A new load may also begin inside an event handler.
  bool again = true;
  loader->addEventListener("open", callback([&] {
                             // The `exchange` lets the handler start a new load only once; the
                             // second "open" would otherwise start another, and so on. The answer
                             // of the first load is dropped, hence two "open" but one "complete".
                             if (std::exchange(again, false)) loader->load("static/a.txt");
                           }));
  heard.clear();
  loader->load(host.address());
  run.step(100);
  EXPECT_THAT(heard, ElementsAre("open", "open", "complete"));
  EXPECT_EQ(loader->data(), "content");
}

// A program that asks again after every answer must not stop the stepped clock.
TEST_F(HttpLoaderTest, EndlessRequestsLetTheTimePass) {
  loader->addEventListener("complete", callback([&] { loader->load(host.address()); }));
  loader->load(host.address());
  // Each answer starts a new request, so this returns only if the clock moves on without waiting
  // for all requests to end.
  run.step(10);
  EXPECT_EQ(now(), 10);
}

TEST_F(HttpLoaderTest, StaysAliveUntilItsLoadEnds) {
  // Without a load nothing holds the object, so it is gone at the end of this statement.
  const Weak<HttpLoader> file = make<HttpLoader>().get();
  EXPECT_FALSE(file);
  const Weak<HttpLoader> running = [&] {
    const Ref<HttpLoader> made = make<HttpLoader>();
    listen(*made);
    made->load(host.address());
    // `made` ends here, but the load in progress keeps the object alive. It is released after the
    // final event, as the last check shows.
    return Weak<HttpLoader>(made);
  }();
  EXPECT_TRUE(running);
  run.step(100);
  EXPECT_THAT(heard, ElementsAre("open", "complete"));
  EXPECT_FALSE(running);
  make<HttpLoader>()->load(host.address());  // cut off by the end of the run
}

TEST_F(HttpLoaderTest, ErrorTextsLeaveOutTheQuery) {
  host.set("403 Forbidden", "");
  QString told;
  loader->addEventListener("ioError",
                           callback([&](const ErrorEvent& event) { told = event.text; }));
  // The token would show as "secret" whether the text quoted the query encoded or decoded.
  loader->load(host.address("/me?access_token=a%20secret&x=1"));
  run.step(1000);
  EXPECT_TRUE(told.contains("/me")) << told.toStdString();
  EXPECT_FALSE(told.contains("secret")) << told.toStdString();
}

TEST_F(HttpLoaderTest, RejectsOversizedResponses) {
  // This is 9 MiB. The loader gives up without even an "open".
  host.set("200 OK", QByteArray(9 << 20, 'x'));
  listen(*loader);
  loader->load(host.address());
  run.step(1000);
  EXPECT_THAT(heard, ElementsAre("ioError"));
}

TEST_F(HttpLoaderTest, RejectsBrokenAndOversizedPictures) {
  const QByteArray png = make<Pixels>(30, 20)->encodePng();
  QBuffer tooLong;
  // A single row of pixels in one bit each is a tiny file, so it is refused for its width and not
  // for its length in bytes.
  QImage(2049, 1, QImage::Format_Mono).save(&tooLong, "PNG");
  const std::pair<QByteArray, const char*> cases[] = {
      {png, "complete"},
      {tooLong.data(), "ioError"},
      {png.left(png.size() / 2), "ioError"},
      {"GIF89a", "ioError"},
      {"<svg xmlns='http://www.w3.org/2000/svg'/>", "ioError"},
      {"", "ioError"}};
  const Ref<PictureLoader> pictures = make<PictureLoader>();
  listen(*pictures);
  for (const auto& [data, end] : cases) {
    host.set("200 OK", data);
    pictures->load(host.address());
    // Stops at the first event, whenever the picture is ready, instead of after a fixed time.
    run.stepUntil([&] { return !heard.isEmpty(); });
    EXPECT_THAT(heard, ElementsAre(end)) << data.left(10).constData();
    // The first case loads a good picture, so the later ones also show that a failed load does not
    // leave the old content behind.
    EXPECT_EQ(bool(pictures->content()), heard.contains("complete"));
    heard.clear();
  }
  write("files/static/a.png", png);
  // Pictures from the resource folder follow the same rule for `&`. The width in the address does
  // not scale the picture, which keeps its 30 pixels.
  pictures->load("static/a.png&width=74");
  run.stepUntil([&] { return !heard.isEmpty(); });
  ASSERT_TRUE(pictures->content());
  EXPECT_EQ(pictures->content()->width(), 30);
  pictures->unload();
  EXPECT_FALSE(pictures->content());
}
