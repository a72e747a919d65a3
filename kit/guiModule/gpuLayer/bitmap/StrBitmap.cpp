/*
 * Clones a bitmap by wrapping the same image again, and throws if its bitmap data is gone.
 */
#include "kit/guiModule/gpuLayer/bitmap/StrBitmap.h"

namespace kit::guiModule::gpuLayer {

platform::Ref<platform::Object> StrBitmap::clone() {
  if (!bitmapData()) {
    throw platform::Error(
        "This item cant be cloned. Current StrBitmap has been previously destroyed or does not "
        "contain any Texture object.");
  }
  return fromImage(image());
}

}  // namespace kit::guiModule::gpuLayer
