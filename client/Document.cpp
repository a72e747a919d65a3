#include "client/Document.h"

#include "client/Preloader.h"
#include "client/core/GuiElementsManagerProxy.h"

namespace der2 {

platform::Ref<platform::Container> createDocument() { return platform::make<Preloader>(); }

platform::DisplayObject* registeredElement(const QString& id) {
  const auto elements = core::GuiElementsManagerProxy::elements();
  return elements ? elements->getObjectByID(id).get() : nullptr;
}

}  // namespace der2
