#pragma once

#include <functional>

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/Container.h"

namespace kit::guiModule::gui {

// A container that calls back each time its position is set.
class ScrollList : public platform::Container, public IDestroyable {
 public:
  using Update = std::function<void()>;
  explicit ScrollList(const Update& updateY = {}, const Update& updateX = {})
      : updateY_(updateY), updateX_(updateX) {}

  void setX(double x) override;
  void setY(double y) override;
  // The direction of the last move: -1, 0 or 1.
  int direction() const { return direction_; }
  void destroy() override { updateY_ = updateX_ = nullptr; }

 private:
  Update updateY_;
  Update updateX_;
  int direction_ = 0;
};

}  // namespace kit::guiModule::gui
