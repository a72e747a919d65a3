#pragma once

#include "client/common/AbstractProxy.h"
#include "client/core/GUIElementsManager.h"

namespace der2::core {

// Gives every core access to the registry of the screen's elements.
class GuiElementsManagerProxy : public common::AbstractProxy {
 public:
  inline static const QString NAME = QStringLiteral("GuiElementsManagerProxy");

  explicit GuiElementsManagerProxy(const Ref<GUIElementsManager>& elements)
      : AbstractProxy(NAME, elements) {}

  // Null before the main view exists.
  static Ref<GUIElementsManager> elements() {
    const platform::Facade* core = coreFacade();
    const auto proxy = core ? core->retrieveProxy(NAME) : nullptr;
    return proxy ? proxy->data().as<GUIElementsManager>() : nullptr;
  }
};

}  // namespace der2::core
