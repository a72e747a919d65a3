#include "kit/analyticsSolutions/ReportFacts.h"

#include <cmath>

#include "kit/analyticsSolutions/Identity.h"
#include "platform/Numbers.h"

namespace kit::analyticsSolutions::facts {

using platform::Value;

namespace {

Value orNull(const QString& text) { return text.isNull() ? Value(nullptr) : Value(text); }

}  // namespace

Value named(const QStringList& names, const QStringList& texts) {
  const Value members = Value::object();
  for (qsizetype i = 0; i < std::min(names.size(), texts.size()); ++i) {
    if (!texts[i].isEmpty()) members.set(names[i], texts[i]);
  }
  return members;
}

Value social(const QString& networkType, const QString& networkId, const QString& eventType,
             const QString& param1, const QString& param2) {
  return named({"SocialNwType", "SocialNwID", "EventType", "Param1", "Param2"},
               {networkType, networkId, eventType, param1, param2});
}

Value user(const QStringList& texts) {
  const Value members = named(
      {"FirstName", "LastName", "Email", "Locale", "Gender", "SocialNwType", "SocialNwID"}, texts);
  members.set("HardwareID", HardwareIDGenerator::instance().getHardwareID());
  return members;
}

Value tutorial(const QString& lessonId, const QString& sectionId, const QString& eventType) {
  return named({"LessonID", "SectionID", "EventType"}, {lessonId, sectionId, eventType});
}

Value application(const QStringList& texts) {
  return named({"EventType", "HardwareID", "SDKVer", "OpSys", "Browser", "ScalingFactor",
                "OriginalWidth", "OriginalHeight", "DeviceWidth", "DeviceHeight"},
               texts);
}

Value click(const QString& buttonId, const QString& state, double x, double y,
            const QString& screenName) {
  return Value::object({{"ButtonID", buttonId},
                        {"XCoord", platform::toText(std::floor(x))},
                        {"YCoord", platform::toText(std::floor(y))},
                        {"ButtonState", state},
                        {"ScreenID", screenName}});
}

Value screen(const QString& source, const QString& target, const QString& seconds) {
  return Value::object({{"TargetScreenID", orNull(target)},
                        {"SourceScreenID", orNull(source)},
                        {"SourceVisitTimeSecs", seconds}});
}

Value customEvent(const QString& category, const QString& action, const QString& label,
                  const QString& value) {
  return Value::object(
      {{"Category", category}, {"Action", action}, {"Label", label}, {"Value", value}});
}

}  // namespace kit::analyticsSolutions::facts
