#pragma once

#include <QStringList>

#include "platform/Value.h"

// The contents of each kind of report. Members with an empty text are left out, except those that a
// kind always has.
namespace kit::analyticsSolutions::facts {

// An object that maps the names to the texts.
platform::Value named(const QStringList& names, const QStringList& texts);

platform::Value social(const QString& networkType, const QString& networkId,
                       const QString& eventType, const QString& param1, const QString& param2);
// `texts` holds the first name, last name, e-mail, locale, gender, network type and network id.
platform::Value user(const QStringList& texts);
platform::Value tutorial(const QString& lessonId, const QString& sectionId,
                         const QString& eventType);
// `texts` holds the event type, hardware id, version, operating system, browser, scaling factor,
// the design's width and height, and the device's width and height.
platform::Value application(const QStringList& texts);
platform::Value click(const QString& buttonId, const QString& state, double x, double y,
                      const QString& screenName);
platform::Value screen(const QString& source, const QString& target, const QString& seconds);
platform::Value customEvent(const QString& category, const QString& action, const QString& label,
                            const QString& value);

}  // namespace kit::analyticsSolutions::facts
