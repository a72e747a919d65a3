/*
 * Loads a bundle, passes its two outcomes on as events of its own, and makes display objects from
 * its symbols.
 */
#include "client/core/AssetsLoaderUtil.h"

#include "devlibs/logger/Logger.h"
#include "platform/Bitmap.h"

namespace der2::core {

AssetsLoaderUtil::AssetsLoaderUtil() : bundle_(make<platform::Bundle>()) {
  bundle_->addEventListener("complete", callback(this, [this] { dispatchEvent("complete"); }));
  bundle_->addEventListener("ioError", callback(this, &AssetsLoaderUtil::onError));
}

void AssetsLoaderUtil::load(const QString& url, Space space) {
  // Kept only so that onError can name the missing library in the log.
  url_ = url;
  bundle_->load(url, space);
}

void AssetsLoaderUtil::onError() {
  logger::Logger::getChannel("assets")->fatal("assets missing: " + url_);
  dispatchEvent("ioError");
}

Ref<platform::DisplayObject> AssetsLoaderUtil::getSymbol(const QString& name) const {
  const Ref<platform::Object> symbol = bundle_->symbol(name);
  // Pixels are only data, and a bitmap is needed to show them.
  if (const auto picture = as<platform::Pixels>(symbol)) {
    return make<platform::Bitmap>(picture);
  }
  return as<platform::DisplayObject>(symbol);
}

}  // namespace der2::core
