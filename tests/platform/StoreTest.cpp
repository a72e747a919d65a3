/*
 * Checks that stores survive a restart and that no values are lost when files are damaged, the
 * disk is full or another process writes too. A Runtime is created on a folder, stores are changed
 * through the Value that data returns, and flush or the end of the run writes them. The tests then
 * look at the files themselves, or open the store again in a new run.
 */
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <csignal>

#include "platform/Error.h"
#include "platform/Runtime.h"
#include "platform/Store.h"

using namespace platform;

namespace {

// Each block of a test is a run of its own on the same folder.
class StoreTest : public testing::Test {
 protected:
  Runtime::Options options() const {
    Runtime::Options options;
    // A folder within the temporary one, so a test can check how it is created or put something in
    // its way.
    options.storage = folder.path() + "/stores";
    options.steppedClock = true;
    return options;
  }
  QStringList files() const {
    // Includes hidden files, so that a leftover temporary file would be noticed.
    return QDir(options().storage).entryList(QDir::Files | QDir::Hidden, QDir::Name);
  }

  QTemporaryDir folder;
};

}  // namespace

TEST_F(StoreTest, KeepsValuesAndTheirTypesAfterARestart) {
  {
    const Runtime run(options());
    const Value data = Store::open("der2.player.7")->data();
    // The text "true" and the flag true must remain different after they have been read back.
    data.set("text", "true");
    data.set("flag", true);
    data.set("gone", 1);
    data.set("record", Value::object({{"numGames", 3}}));
    Store::open("der2.player.7")->flush();
    data.remove(u"gone");  // written at the end of the run
    EXPECT_EQ(Store::open("der2.player.7")->data(), data);
  }
  const Runtime run(options());
  const Value data = Store::open("der2.player.7")->data();
  EXPECT_TRUE(data["text"].isText());
  EXPECT_TRUE(data["flag"].isFlag());
  EXPECT_EQ(data["record"]["numGames"].toInt(), 3);
  EXPECT_FALSE(data.has(u"gone"));
  Store::open("der2.player.7")->clear();
  // The value taken before still belongs to the store, so clearing is visible through it.
  EXPECT_TRUE(data.keys().isEmpty());
  EXPECT_TRUE(files().isEmpty());
}

TEST_F(StoreTest, FilesStayPrivateAndInsideTheFolder) {
  const Runtime run(options());
  // A name with path parts must not lead out of the folder; its file has to be the one found
  // there.
  Store::open("../../outside")->flush();
  ASSERT_EQ(files().size(), 1);
  const QFile::Permissions others = QFile::ReadGroup | QFile::ReadOther | QFile::WriteOther;
  EXPECT_FALSE(QFile::permissions(options().storage + u'/' + files()[0]) & others);
}

TEST_F(StoreTest, AnUnreadableFileIsSetAside) {
  {
    const Runtime run(options());
    Store::open("a")->data().set("x", 1);
  }
  QFile file(options().storage + u'/' + files()[0]);
  ASSERT_TRUE(file.open(QIODevice::WriteOnly));
  // JSON that breaks off in the middle. The store starts empty, and the damaged file is kept under
  // another name instead of being overwritten.
  file.write("{\"x\":");
  file.close();
  const Runtime run(options());
  EXPECT_TRUE(Store::open("a")->data().keys().isEmpty());
  EXPECT_EQ(files(), QStringList{QFileInfo(file).fileName() + ".unreadable"});
  // A file that can't even be opened is moved away, too.
  QDir(options().storage).mkdir("b.json");
  // A folder stands where the store's file should be.
  EXPECT_NO_THROW(Store::open("b")->flush());
}

// A limit on the size of files acts like a full disk: a file can be created, but not written.
TEST_F(StoreTest, AFullDiskLeavesTheOldFile) {
  {
    const Runtime run(options());
    Store::open("a")->data().set("device", "key");
  }
  {
    const Runtime run(options());
    rlimit room{};
    getrlimit(RLIMIT_FSIZE, &room);
    // Five bytes are too few for the new content. The hard limit stays as it was, or the process
    // could not raise the limit again below.
    const rlimit none{5, room.rlim_max};
    // This signal would end the process by default; when it is ignored, the write fails with an
    // error instead.
    const auto usual = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &none);
    EXPECT_NO_THROW(Store::open("a")->flush()) << "nothing is written without a change";
    Store::open("a")->data().set("device", "other key");
    EXPECT_THROW(Store::open("a")->flush(), Error);
    setrlimit(RLIMIT_FSIZE, &room);
    std::signal(SIGXFSZ, usual);
    QFile file(options().storage + u'/' + files()[0]);
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    // The failed write left the former content whole. The change stays in memory and is written at
    // the end of this run, once there is room again.
    EXPECT_EQ(file.readAll(), "{\"device\":\"key\"}");
  }
  const Runtime run(options());
  EXPECT_EQ(Store::open("a")->data()["device"].toText(), "other key");
  EXPECT_EQ(files(), QStringList{"a.json"});
}

TEST_F(StoreTest, MergesChangesOfAnotherRunningGame) {
  const Runtime run(options());
  Store::open("a")->data().set("both", 1);
  Store::open("a")->flush();
  QFile file(options().storage + "/a.json");
  ASSERT_TRUE(file.open(QIODevice::WriteOnly));
  file.write(R"({"both":2,"others":3})");
  file.close();
  // Only this change is new since the last flush, so "both" keeps the 2 from the file although
  // memory still holds 1.
  Store::open("a")->data().set("own", 4);
  Store::open("a")->flush();
  ASSERT_TRUE(file.open(QIODevice::ReadOnly));
  EXPECT_EQ(file.readAll(), R"({"both":2,"others":3,"own":4})");
  file.close();
  // A file that was deleted meanwhile is written again in full.
  ASSERT_TRUE(file.remove());
  Store::open("a")->flush();
  ASSERT_TRUE(file.open(QIODevice::ReadOnly));
  EXPECT_EQ(file.readAll(), R"({"both":1,"own":4})");
}

TEST_F(StoreTest, ConcurrentWritesLoseNothing) {
  constexpr int kWrites = 30;
  const auto play = [&](const QString& game) {
    const Runtime run(options());
    for (int i = 0; i < kWrites; ++i) {
      Store::open("a")->data().set(game + QString::number(i), i);
      Store::open("a")->flush();
    }
  };
  // Both processes write to the same store under different keys, so a lost write would show as a
  // missing key. The fork comes before either has a Runtime.
  const pid_t other = fork();
  play(other ? "one" : "other");
  // Leaves without running destructors, or the child would delete the folder that the parent still
  // uses.
  if (!other) _exit(0);
  waitpid(other, nullptr, 0);
  const Runtime run(options());
  EXPECT_EQ(Store::open("a")->data().keys().size(), 2 * kWrites);
}

TEST_F(StoreTest, FlushThrowsWithoutAWritableFolder) {
  QFile blocked(options().storage);  // a file where the folder should be
  ASSERT_TRUE(blocked.open(QIODevice::WriteOnly));
  // Starting a run must succeed even so; the error comes from flush, although no value was set.
  const Runtime run(options());
  EXPECT_THROW(Store::open("a")->flush(), Error);
}
