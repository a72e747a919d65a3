#pragma once

#include <QHash>
#include <memory>

#include "devlibs/devlib/utils/PhraseDetector.h"
#include "devlibs/logger/ILoggerListener.h"
#include "devlibs/logger/LoggerChannel.h"
#include "platform/Stage.h"

namespace logger {

// Hands every record of every channel to its listeners while it is enabled; stores nothing.
class Logger : public platform::EventDispatcher {
 public:
  static Logger& getInstance();
  static platform::Ref<LoggerChannel> getChannel(const QString& id = "main");

  // The id that was set, followed by the time at which it was set.
  const QString& id() const { return id_; }
  void setId(const QString& id);

  void enable();
  void disable();
  bool enabled() const { return enabled_; }

  // A listener that is added again moves to the end.
  void addListener(const std::shared_ptr<ILoggerListener>& listener);
  void removeListener(const std::shared_ptr<ILoggerListener>& listener);

  // Enables the logger once the phrase with this digest has been typed.
  void initAutoEnable(platform::Stage& stage, const QString& phraseHash, int phraseLength);

 private:
  struct Key {};

 public:
  // Only `getInstance` has the key.
  explicit Logger(Key);

 private:
  void handleLog(const LogEvent& event);
  void handlePhrase();

  bool enabled_ = false;
  QString rawId_;
  QString id_;
  QHash<QString, platform::Ref<LoggerChannel>> channels_;
  QList<std::shared_ptr<ILoggerListener>> listeners_;
  platform::Ref<devlib::utils::PhraseDetector> detector_;
};

}  // namespace logger
