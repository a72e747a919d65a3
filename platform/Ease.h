#pragma once

namespace platform {

// The value at `time` when it goes from `start` to `start + change` within `duration`.
using Ease = double (*)(double time, double start, double change, double duration);

namespace ease {
double linear(double time, double start, double change, double duration);
double quadIn(double time, double start, double change, double duration);
double quadOut(double time, double start, double change, double duration);
double quadInOut(double time, double start, double change, double duration);
double sineIn(double time, double start, double change, double duration);
double sineOut(double time, double start, double change, double duration);
double sineInOut(double time, double start, double change, double duration);
}  // namespace ease

}  // namespace platform
