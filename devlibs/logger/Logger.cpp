#include "devlibs/logger/Logger.h"

#include "devlibs/devlib/formatters/DateFormatter.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"
#include "platform/Text.h"

namespace logger {

using devlib::formatters::DateFormatter;
using platform::callback;

namespace {

QString timeBehind(const QString& id) {
  return id + " (" + DateFormatter::format(platform::Date(), "HH:NN:SS") + ")";
}

}  // namespace

Logger::Logger(Key) : id_(timeBehind("logger")) {}

Logger& Logger::getInstance() {
  static platform::PerRun<platform::Ref<Logger>> instance;
  if (!*instance) *instance = platform::make<Logger>(Key{});
  return **instance;
}

platform::Ref<LoggerChannel> Logger::getChannel(const QString& id) {
  Logger& logger = getInstance();
  platform::Ref<LoggerChannel>& channel = logger.channels_[id];
  if (!channel) {
    channel = platform::make<LoggerChannel>(id);
    channel->addEventListener("log", callback(&logger, &Logger::handleLog));
  }
  return channel;
}

void Logger::setId(const QString& id) {
  if (id == rawId_ && !rawId_.isNull()) return;
  rawId_ = id;
  id_ = timeBehind(id);
}

void Logger::enable() {
  if (enabled_) return;
  enabled_ = true;
  getChannel()->debug("** Logger enabled");
}

void Logger::disable() {
  if (!enabled_) return;
  getChannel()->debug("** Logger disabled");
  enabled_ = false;
}

void Logger::addListener(const std::shared_ptr<ILoggerListener>& listener) {
  removeListener(listener);
  listeners_.append(listener);
}

void Logger::removeListener(const std::shared_ptr<ILoggerListener>& listener) {
  listeners_.removeAll(listener);
}

void Logger::handleLog(const LogEvent& event) {
  if (!enabled_) return;
  const QList<std::shared_ptr<ILoggerListener>> listeners = listeners_;
  for (const std::shared_ptr<ILoggerListener>& listener : listeners) listener->onLog(event.log);
}

void Logger::initAutoEnable(platform::Stage& stage, const QString& phraseHash, int phraseLength) {
  detector_ = platform::make<devlib::utils::PhraseDetector>(phraseHash, phraseLength, &stage);
  detector_->addEventListener(devlib::utils::PhraseDetector::PHRASE_DETECTED,
                              callback(this, &Logger::handlePhrase));
  const platform::Value parameters =
      platform::Runtime::current().services().native->loaderParameters();
  const platform::Value& typed = parameters["logger_pass"];
  if (!typed.isNone()) detector_->check(platform::decodeUriComponent(typed.toText()));
}

void Logger::handlePhrase() {
  if (detector_) detector_->dispose();
  detector_.reset();
  enable();
}

}  // namespace logger
