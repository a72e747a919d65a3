/*
 * Checks that values written to named stores come back in a later run, stay apart from each other
 * and remain inside the storage folder. A run is imitated by a Runtime that lives for one
 * callback, while the folder it writes to belongs to the fixture and lives for the whole test.
 * Values seen in a later callback have therefore passed through the disk.
 */
#include <gtest/gtest.h>

#include <QDir>
#include <QTemporaryDir>

#include "devlibs/devlib/storage/RuntimeStorage.h"
#include "devlibs/devlib/storage/SharedObjectStorage.h"
#include "platform/Json.h"
#include "platform/Runtime.h"
#include "platform/Store.h"

using devlib::storage::SharedObjectStorage;
using platform::make;
using platform::Value;

namespace {

// Several runs on the same device.
class StorageTest : public testing::Test {
 protected:
  // The Runtime must exist before action makes a store and is destroyed when this returns. Stores
  // held in local variables of action are released before it.
  void inARun(const std::function<void()>& action) {
    platform::Runtime::Options options;
    options.storage = folder.path() + "/stores";
    options.steppedClock = true;
    const platform::Runtime run(options);
    action();
  }

  // GoogleTest builds a new fixture for each test, so tests do not see each other's stores; the
  // folder is deleted with it.
  QTemporaryDir folder;
};

}  // namespace

TEST_F(StorageTest, EachStoreKeepsItsValuesAcrossRuns) {
  const Value state =
      platform::json::parse(QByteArray(R"({"started": true, "steps": [1, 2.5, "x"]})"));
  inARun([&] {
    EXPECT_EQ(make<SharedObjectStorage>("der2.player.7")->setProperty("main", state), state);
    make<SharedObjectStorage>("der2.player.8")->setProperty("main", "other");
  });
  inARun([&] {
    const auto storage = make<SharedObjectStorage>("der2.player.7");
    // Comparing the written JSON also catches a changed type or order in the nested list.
    EXPECT_EQ(platform::json::write(storage->getProperty("main")), platform::json::write(state));
    EXPECT_TRUE(storage->getProperty("never").isAbsent());
    // The next run shows that clearing reaches the disk and leaves the other player's store alone.
    storage->clear();
  });
  inARun([&] {
    EXPECT_TRUE(make<SharedObjectStorage>("der2.player.7")->getProperty("main").isAbsent());
    EXPECT_EQ(make<SharedObjectStorage>("der2.player.8")->getProperty("main").toText(), "other");
  });
}

TEST_F(StorageTest, NamesFromAServerCannotLeaveTheFolder) {
  // Used as a path, this name would climb out of the folder. The listing must show nothing but
  // "stores", and the same name must still find its value later.
  inARun([] { make<SharedObjectStorage>("der2.player.../../../out")->setProperty("a", 1); });
  EXPECT_EQ(QDir(folder.path()).entryList(QDir::AllEntries | QDir::NoDotAndDotDot),
            QStringList("stores"));
  inARun([] {
    EXPECT_EQ(make<SharedObjectStorage>("der2.player.../../../out")->getProperty("a").toInt(), 1);
  });
}

TEST_F(StorageTest, KeepsValuesInMemoryIfSavingFails) {
  // A plain file now occupies the name of the storage folder, so the folder cannot be created and
  // saving fails.
  QFile blocked(folder.path() + "/stores");
  ASSERT_TRUE(blocked.open(QIODevice::WriteOnly));
  inARun([] {
    const auto storage = make<SharedObjectStorage>("der2.global");
    storage->setProperty("firstGame", "started");
    EXPECT_EQ(storage->getProperty("firstGame").toText(), "started");
  });
}
