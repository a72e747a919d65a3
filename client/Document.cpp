#include "client/Document.h"

#include "client/Preloader.h"
#include "client/core/GUIElementsManager.h"

namespace der2 {

namespace {

platform::Ref<core::GUIElementsManager> elements() {
  const platform::Facade* core = common::IMVCActor::coreFacade();
  const auto holder = core ? core->retrieveProxy("GuiElementsManagerProxy") : nullptr;
  return holder ? holder->data().as<core::GUIElementsManager>() : nullptr;
}

}  // namespace

platform::Ref<platform::Container> createDocument() { return platform::make<Preloader>(); }

platform::DisplayObject* registeredElement(const QString& id) {
  const auto registry = elements();
  return registry ? registry->getObjectByID(id).get() : nullptr;
}

QString registeredId(const platform::DisplayObject& object) {
  const auto registry = elements();
  return registry ? registry->idOf(object) : QString();
}

}  // namespace der2
