#pragma once

#include <memory>

#include "platform/Callback.h"

namespace der2::rest {

// For requests that may be repeated before they are answered: only the answer to the latest one
// gets through, in whatever order they arrive.
class LastAnswer {
 public:
  // Drops the answers to all earlier requests.
  void dropEarlier() { ++*asked_; }
  // Wraps a request's callback, which is not called after the next `dropEarlier`.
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
