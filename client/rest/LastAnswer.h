#pragma once

#include <memory>

#include "platform/Callback.h"

namespace der2::rest {

// For what can be asked again before the answer is there: only the last word counts, in whatever
// order and however late the answers come.
class LastAnswer {
 public:
  // Whatever was asked until now brings nothing any more.
  void dropEarlier() { ++*asked_; }
  // The callback of a request, which hears nothing once a later one has dropped it.
  platform::Callback only(const platform::Callback& answered) const {
    return platform::callback(
        [answered, asked = *asked_, latest = asked_](const platform::Value& answer) {
          if (asked == *latest) answered(answer);
        });
  }

 private:
  const std::shared_ptr<int> asked_ = std::make_shared<int>(0);
};

}  // namespace der2::rest
