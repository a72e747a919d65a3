#include "client/Document.h"

#include "client/Preloader.h"
#include "client/core/GUIElementsManager.h"

namespace der2 {

platform::Ref<platform::Container> createDocument() { return platform::make<Preloader>(); }

platform::DisplayObject* registeredElement(const QString& id) {
  const platform::Facade* core = common::IMVCActor::coreFacade();
  const auto holder = core ? core->retrieveProxy("GuiElementsManagerProxy") : nullptr;
  const auto elements = holder ? holder->data().as<core::GUIElementsManager>() : nullptr;
  return elements ? elements->getObjectByID(id).get() : nullptr;
}

}  // namespace der2
