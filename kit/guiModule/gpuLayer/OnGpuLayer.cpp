/*
 * Checks alignment keywords and disposes of display objects for the GPU layer.
 */
#include "kit/guiModule/gpuLayer/OnGpuLayer.h"

#include "kit/guiModule/BrisloGuiModule.h"

namespace kit::guiModule::gpuLayer {

void requireKeyword(const QString& keyword, const platform::DisplayObject& element) {
  // A keyword with "STAGE" passes even without a parent.
  if (keyword.contains("STAGE") || (keyword.contains("PARENT") && element.parent())) return;
  BrisloGuiModule::logger().exception("Value '" + keyword + "' illegal for property align",
                                      "StrElement");
}

void dispose(const platform::Ref<platform::DisplayObject>& object) {
  // A null object fails both tests, so nothing happens.
  if (const auto element = dynamic_cast<gui::IDestroyable*>(object.get()))
    element->destroy();
  else if (object)
    object->removeEventListeners();
}

}  // namespace kit::guiModule::gpuLayer
