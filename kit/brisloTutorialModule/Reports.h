#pragma once

#include "kit/analyticsSolutions/Analytics.h"

namespace kit::brisloTutorialModule {

using analyticsSolutions::AnalyticsEnum;

// Tells the kit's analytics what became of the lessons.
void report(const QString& event, const QString& label = {}, const QString& lesson = {},
            const QString& section = {});

}  // namespace kit::brisloTutorialModule
