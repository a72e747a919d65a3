#pragma once

#include "platform/Callback.h"

namespace kit::facebookAPI {

// How long the network may take to answer, in milliseconds.
constexpr double kPatience = 10000;
inline const QString kNoAnswer = QStringLiteral("no answer in time");

// A callback for (result, failure) that passes on the first answer only. When none comes in time,
// the failure is `kNoAnswer`.
platform::Callback answerInTime(const platform::Callback& answer);

}  // namespace kit::facebookAPI
