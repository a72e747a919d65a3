/*
 * Creates the root object and translates between registered elements and their ids, answering null
 * or an empty string while there is no registry.
 */
#include "client/Document.h"

#include "client/Preloader.h"
#include "client/core/GuiElementsManagerProxy.h"

namespace der2 {

using core::GuiElementsManagerProxy;

Ref<platform::Container> createDocument() { return make<Preloader>(); }

// The caller gets a plain pointer that does not keep the element alive.
platform::DisplayObject* registeredElement(const QString& id) {
  const auto registry = GuiElementsManagerProxy::elements();
  return registry ? registry->getObjectByID(id).get() : nullptr;
}

QString registeredId(const platform::DisplayObject& object) {
  const auto registry = GuiElementsManagerProxy::elements();
  return registry ? registry->idOf(object) : QString();
}

}  // namespace der2
