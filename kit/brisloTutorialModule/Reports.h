#pragma once

#include "kit/analyticsSolutions/Analytics.h"

namespace kit::brisloTutorialModule {

using analyticsSolutions::AnalyticsEnum;

// Reports the progress of lessons to the kit's analytics.
void report(const QString& event, const QString& label = {}, const QString& lesson = {},
            const QString& section = {});

}  // namespace kit::brisloTutorialModule
