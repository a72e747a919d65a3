#pragma once

#include "platform/Value.h"

namespace platform {

// A view that shows one of several frames, chosen by a number from 1 on or by a word.
class FrameView {
 public:
  virtual ~FrameView() = default;
  virtual void selectFrame(const Value& frame) = 0;
};

}  // namespace platform
