/*
 * Collects the lines of the current run in memory and saves them on the device, where the next run
 * finds them. The log is opened at the first append, extract or clear, under the name set by then.
 */
#include "kit/log/DebugLogger.h"

#include <memory>

#include "kit/data/LocalDataManager.h"
#include "platform/Clock.h"
#include "platform/PerRun.h"

namespace kit::log {

namespace {

const QString kEntry = QStringLiteral("log");

struct Log {
  explicit Log(const QString& name) : store("com.brislo.debug.log." + name) {
    // Must be loaded before the first append, which overwrites the same entry.
    previous = store.load(kEntry).toText(QString());
    const QString stars(71, u'*');
    for (const QString& line : {stars, stars, stars, previous, stars, stars, stars}) {
      platform::trace(line);
    }
  }

  data::LocalDataManager store;
  QString previous;
  QString current;
};

struct State {
  bool caches = false;
  QString name = "brisloapp";
  std::unique_ptr<Log> log;
};

State& state() {
  static platform::PerRun<State> instance;
  return *instance;
}

Log& opened() {
  if (!state().log) state().log = std::make_unique<Log>(state().name);
  return *state().log;
}

}  // namespace

bool& DebugLogger::CACHE_LOG() { return state().caches; }
void DebugLogger::init(const QString& storeNamespace) { state().name = storeNamespace; }

void DebugLogger::appendText(const QString& text) {
  if (!state().caches) return;
  opened().current += text + u'\n';
  // Saves the whole log of this run each time, so the entry is complete after each line.
  opened().store.saveOrUpdate(kEntry, opened().current);
}

QString DebugLogger::extractCachedLog() { return opened().previous; }
QString DebugLogger::extractCurrentLog() { return opened().current; }
// Purges the store alone; `previous` and `current` stay in memory.
void DebugLogger::clear() { opened().store.purge(); }

}  // namespace kit::log
