/*
 * Loads a version file on request or by timer and reports the outcome as VersionEvents. The
 * loader's "complete" and "ioError" events lead to handleLoadComplete and handleLoadError, and
 * parse errors join load errors in fail. Later reads replace only the available version, so a
 * difference from the current one means that the file has changed since the first read.
 */
#include "devlibs/devlib/version/VersionManager.h"

#include "platform/Xml.h"

namespace devlib::version {

using platform::callback;

namespace {

QString textOf(const std::optional<Version>& version) {
  return version ? version->fullVersion() : "null";
}

}  // namespace

QString VersionEvent::toString() const {
  return "VersionEvent type[" + type() + "] currentVersion[" + textOf(currentVersion) +
         "] availableVersion[" + textOf(availableVersion) + "]";
}

VersionManager::VersionManager(const QString& versionFileUrl,
                               const platform::Ref<logger::LoggerChannel>& loggerChannel)
    : loader_(platform::make<platform::HttpLoader>()), log_(loggerChannel) {
  loader_->addEventListener("complete", callback(this, &VersionManager::handleLoadComplete));
  loader_->addEventListener("ioError", callback(this, &VersionManager::handleLoadError));
  if (!versionFileUrl.isEmpty()) setVersionFileUrl(versionFileUrl);
}

VersionManager::~VersionManager() { platform::cancel(check_); }

void VersionManager::log(unsigned level, const QString& message) {
  if (log_) log_->log(level, message);
}

void VersionManager::setVersionFileUrl(const QString& url) {
  log(logger::Log::INFO, "VersionManager \"versionFileUrl\" setter (" + url + ")");
  url_ = url;
}

void VersionManager::setCheckPeriod(double milliseconds) {
  if (milliseconds <= 0) return;
  // The old timer has to go first: check_ holds a single handle, so an earlier timer could no
  // longer be stopped once it is overwritten.
  platform::cancel(check_);
  check_ = platform::every(milliseconds, callback(this, &VersionManager::loadNow));
}

void VersionManager::loadNow() {
  log(logger::Log::INFO, "VersionChecker.loadNow() [" + url_ + "]");
  if (url_.isEmpty()) throw platform::Error("Version file url is undefined");
  loader_->load(url_);
}

void VersionManager::handleLoadComplete() {
  std::optional<Version> read;
  try {
    const platform::Xml file = platform::Xml::parse(loader_->bytes());
    read = Version(file.attribute(u"major"), file.attribute(u"minor"), file.attribute(u"build"));
  } catch (const platform::Error& error) {
    return fail(error.message());
  }
  // Reading 1.0.0 and later 1.0.1 leaves current_ at 1.0.0 and sets available_ to 1.0.1.
  if (!readBefore_) current_ = read;
  readBefore_ = true;
  log(logger::Log::INFO, "VersionChecker.handleLoadComplete() data [" + loader_->data() + "]");
  available_ = read;
  dispatchEvent(platform::make<VersionEvent>(VersionEvent::VERSION_LOADED, current_, available_));
  if (current_ == available_) return;
  // Finding another version ends the periodic check; setCheckPeriod has to be called again to
  // resume it.
  platform::cancel(check_);
  dispatchEvent(
      platform::make<VersionEvent>(VersionEvent::NEW_VERSION_AVAILABLE, current_, available_));
}

void VersionManager::handleLoadError(const platform::ErrorEvent& event) { fail(event.text); }

void VersionManager::fail(const QString& text) {
  log(logger::Log::ERROR, "VersionChecker.handleLoadError() " + text);
  // readBefore_ stays false here, so the first successful read still replaces 0.0.0 as the current
  // version.
  if (!readBefore_) current_ = available_ = Version("0", "0", "0");
  dispatchEvent(
      platform::make<VersionEvent>(VersionEvent::ERROR, std::nullopt, std::nullopt, text));
}

}  // namespace devlib::version
