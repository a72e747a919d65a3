#pragma once

#include "platform/Callback.h"

namespace kit::facebookAPI {

// How long the social network may take to answer, in milliseconds.
constexpr double kPatience = 10000;
inline const QString kNoAnswer = QStringLiteral("no answer in time");

// Wraps a callback for (result, failure) so that it is called exactly once: with the first answer,
// or with the failure `kNoAnswer` if none comes in time.
platform::Callback answerInTime(const platform::Callback& answer);

}  // namespace kit::facebookAPI
