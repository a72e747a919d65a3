#pragma once

#include "client/common/AbstractMediator.h"

namespace der2::common {

// A mediator that knows the class of its view. `Base` is `AbstractPopupMediator` for dialogs.
template <class View, class Base = AbstractMediator>
class ViewMediator : public Base {
 public:
  template <class... Arguments>
  ViewMediator(const QString& name, const Ref<View>& view, const Arguments&... arguments)
      : Base(name, view, arguments...) {}

 protected:
  View& assets() const { return static_cast<View&>(*this->view()); }
};

}  // namespace der2::common
