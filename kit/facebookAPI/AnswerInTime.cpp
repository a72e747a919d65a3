/*
 * Lets the answer and a timer compete for one callback, which both reach through shared state.
 * Whichever comes first takes the callback out, so the later one finds nothing to call.
 */
#include "kit/facebookAPI/AnswerInTime.h"

#include "platform/Clock.h"

namespace kit::facebookAPI {

using platform::Callback;
using platform::callback;
using platform::Value;

namespace {

struct Waiting {
  Callback answer;
  platform::TimerHandle timer = 0;
};

}  // namespace

Callback answerInTime(const Callback& answer) {
  const auto waiting = std::make_shared<Waiting>(answer);
  const auto end = [waiting](const Value& result, const Value& failure) {
    // Emptied before the call, so a second answer from inside the callback is ignored too.
    const Callback first = std::exchange(waiting->answer, {});
    if (!first) return;
    platform::cancel(waiting->timer);
    first(result, failure);
  };
  waiting->timer = platform::giveUpAfter(kPatience, callback([end] { end(nullptr, kNoAnswer); }));
  return callback(end);
}

}  // namespace kit::facebookAPI
