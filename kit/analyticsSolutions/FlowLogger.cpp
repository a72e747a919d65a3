#include "kit/analyticsSolutions/FlowLogger.h"

#include "kit/log/DebugLogger.h"

namespace kit::analyticsSolutions {

namespace {

// Gathers the facts only if the log is enabled.
template <class Gather>
void write(const QString& action, const Gather& gather) {
  if (!log::DebugLogger::CACHE_LOG()) return;
  const platform::Value facts = gather();
  QStringList members;
  for (const QString& name : facts.keys()) members += name + u':' + facts[name].toText("null");
  log::DebugLogger::appendText("[FlowLogger] >> [action]: \"" + action + "\" [data]: \"{" +
                               members.join(", ") + "}\"");
}

}  // namespace

void FlowLogger::social(const QString& networkType, const QString& networkId,
                        const QString& eventType, const QString& param1, const QString& param2) {
  write("Socials",
        [&] { return facts::social(networkType, networkId, eventType, param1, param2); });
}

void FlowLogger::user(const QStringList& texts) {
  write("Users", [&] { return facts::user(texts); });
}

void FlowLogger::tutorial(const QString& lessonId, const QString& sectionId,
                          const QString& eventType) {
  write("Tutorials", [&] { return facts::tutorial(lessonId, sectionId, eventType); });
}

void FlowLogger::application(const QStringList& texts) {
  write("Applications", [&] { return facts::application(texts); });
}

void FlowLogger::transaction(const QStringList& texts) {
  write("Transactions", [&] {
    return facts::named(
        {"TranType", "TranSubType", "VirtualCur1Delta", "VirtualCur1Balance", "VirtualCur2Delta",
         "VirtualCur2Balance", "SourcePlatform", "SourceTranID", "RealMoneyValue"},
        texts);
  });
}

void FlowLogger::click(const QString& buttonId, const QString& state, double x, double y,
                       const QString& screenName) {
  write("Clicks", [&] { return facts::click(buttonId, state, x, y, screenName); });
}

void FlowLogger::screen(const QString& source, const QString& target, const QString& seconds) {
  write("Screens", [&] { return facts::screen(source, target, seconds); });
}

void FlowLogger::customEvent(const QString& category, const QString& action, const QString& label,
                             const QString& value) {
  write("Events", [&] { return facts::customEvent(category, action, label, value); });
}

}  // namespace kit::analyticsSolutions
