/*
 * Lets a caller watch a version file: set the URL, then call loadNow or set a check period, and
 * receive the results as VersionEvents. Inside the manager a version may be absent, and the
 * getters turn that into an empty Version.
 */
#pragma once

#include <optional>

#include "devlibs/devlib/version/Version.h"
#include "devlibs/logger/LoggerChannel.h"
#include "platform/Clock.h"
#include "platform/net/HttpLoader.h"

namespace devlib::version {

// The result of reading the version file.
class VersionEvent : public platform::Event {
 public:
  inline static const QString VERSION_LOADED = QStringLiteral("versionLoaded");
  inline static const QString NEW_VERSION_AVAILABLE = QStringLiteral("newVersionAvailable");
  inline static const QString ERROR = QStringLiteral("error");

  // ERROR events carry the error text and no versions; the other two types carry both versions and
  // leave the text empty.
  VersionEvent(const QString& type, const std::optional<Version>& currentVersion,
               const std::optional<Version>& availableVersion, const QString& errorString = {})
      : Event(type),
        currentVersion(currentVersion),
        availableVersion(availableVersion),
        errorString(errorString) {}
  // A field added to the event must be passed on here too, or clones lose it.
  platform::Ref<platform::Event> clone() const override {
    return platform::make<VersionEvent>(type(), currentVersion, availableVersion, errorString);
  }
  QString toString() const;

  const std::optional<Version> currentVersion;
  const std::optional<Version> availableVersion;
  const QString errorString;
};

// Reads the version file, once or periodically until it names another version. The first successful
// read sets the current version. Before that, a failed read sets both versions to 0.0.0.
class VersionManager : public platform::EventDispatcher {
 public:
  // Nothing is loaded yet, and without a logger channel the log messages are dropped.
  explicit VersionManager(const QString& versionFileUrl = {},
                          const platform::Ref<logger::LoggerChannel>& loggerChannel = nullptr);
  ~VersionManager() override;

  void setVersionFileUrl(const QString& url);
  // Also true after a failed first load, when the current version is 0.0.0.
  bool currentVersionAvailable() const { return current_.has_value(); }
  Version currentVersion() const { return current_.value_or(Version()); }
  Version availableVersion() const { return available_.value_or(Version()); }
  // Milliseconds; 0 or less changes nothing.
  void setCheckPeriod(double milliseconds);
  void loadNow();

 private:
  void handleLoadComplete();
  void handleLoadError(const platform::ErrorEvent& event);
  void fail(const QString& text);
  void log(unsigned level, const QString& message);

  platform::Ref<platform::HttpLoader> loader_;
  QString url_;
  platform::TimerHandle check_ = 0;
  std::optional<Version> current_;
  std::optional<Version> available_;
  // Set by a successful read only, so unlike current_ it tells a version that was read from the
  // 0.0.0 set after a failure.
  bool readBefore_ = false;
  platform::Ref<logger::LoggerChannel> log_;
};

}  // namespace devlib::version
