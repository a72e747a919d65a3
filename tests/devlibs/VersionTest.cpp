/*
 * Follows a version manager through its periodic checks of a small XML file that the tests rewrite
 * between periods. One call of next() is one check: it moves the clock by a period and returns the
 * current version, the available version and the events, so an expectation describes a check
 * completely. Its results depend on the checks before it, so the order of calls matters.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "devlibs/devlib/version/VersionManager.h"
#include "tests/platform/FilesRun.h"

using devlib::version::VersionEvent;
using devlib::version::VersionManager;
using platform::callback;
using testing::ElementsAre;

namespace {

class VersionTest : public FilesRun {
 protected:
  static constexpr int kPeriod = 300000;

  VersionTest() {
    for (const QString& type :
         {VersionEvent::VERSION_LOADED, VersionEvent::NEW_VERSION_AVAILABLE, VersionEvent::ERROR}) {
      manager->addEventListener(
          type, callback([this](const VersionEvent& event) { heard += event.type(); }));
    }
  }

  // The current and the available version after the next check, and its events.
  QStringList next() {
    // Clearing first limits the list to events from this period.
    heard.clear();
    run.step(kPeriod);
    return QStringList{manager->currentVersion().fullVersion(),
                       manager->availableVersion().fullVersion()} +
           heard;
  }

  platform::Ref<VersionManager> manager = platform::make<VersionManager>("/version.xml");
  QStringList heard;
};

}  // namespace

TEST_F(VersionTest, AFailedCheckKeepsTheKnownVersions) {
  write("version.xml", R"(<version major="2" minor="0" build="15"/>)");
  manager->setCheckPeriod(kPeriod);
  EXPECT_THAT(next(), ElementsAre("2.0.15", "2.0.15", "versionLoaded"));
  // Neither broken XML nor a missing file may overwrite the versions already known.
  write("version.xml", "<version major=");
  EXPECT_THAT(next(), ElementsAre("2.0.15", "2.0.15", "error"));
  QFile::remove(folder.path() + "/version.xml");
  EXPECT_THAT(next(), ElementsAre("2.0.15", "2.0.15", "error"));
  write("version.xml", R"(<build major="2" minor="0" build="16"/>)");
  // The root element's name does not matter, just its attributes. A later build changes the
  // available version, while the current one stays at what the first check found.
  EXPECT_THAT(next(), ElementsAre("2.0.15", "2.0.16", "versionLoaded", "newVersionAvailable"));
  EXPECT_THAT(next(), ElementsAre("2.0.15", "2.0.16"));  // it has stopped checking
}

TEST_F(VersionTest, TheFirstSuccessfulCheckSetsTheVersion) {
  manager->setCheckPeriod(kPeriod);
  EXPECT_THAT(next(), ElementsAre("0.0.0", "0.0.0", "error"));
  write("version.xml", R"(<version major="0" minor="1" build="${build.number}"/>)");
  // The failed check did not count as the first, so this one sets both versions and announces
  // nothing new. The build is kept as text and need not be a number.
  EXPECT_THAT(next(), ElementsAre("0.1.${build.number}", "0.1.${build.number}", "versionLoaded"));
}
