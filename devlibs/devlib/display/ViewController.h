#pragma once

#include "devlibs/devlib/display/DisplayObjectWrapper.h"

namespace devlib::display {

// A controller that knows the class of its view. `Base` may be another controller to extend, such
// as that of a button.
template <class View, class Base = DisplayObjectWrapper>
class ViewController : public Base {
 public:
  explicit ViewController(const platform::Ref<View>& view) : Base(view) {}

  View& view() const { return static_cast<View&>(*this->viewComponent()); }
};

}  // namespace devlib::display
