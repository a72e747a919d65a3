/*
 * Obtains a skin either from a factory or from the symbol of a loaded file, and reports the
 * outcome by an event. A file that lacks a usable symbol fails at once; only failed loads are
 * retried.
 */
#include "devlibs/devlib/display/SkinUtil.h"

namespace devlib::display {

using platform::callback;

void SkinUtil::initSkinUsingEmbededAsset(const platform::Factory& assetClass) {
  skin_ = platform::as<platform::DisplayObject>(assetClass({}));
  dispatchEvent(skin_ ? SKIN_READY : SKIN_LOAD_ERROR);
}

void SkinUtil::initSkinUsingFile(const QString& skinFileUrl, Space domain, int maxLoadAttempts) {
  // No event is sent in this case.
  if (maxLoadAttempts <= 0) return;
  url_ = skinFileUrl;
  domain_ = domain;
  attempts_ = maxLoadAttempts;
  bundle_ = platform::make<platform::Bundle>();
  bundle_->addEventListener("complete", callback(this, [this] { handleSkinLoadComplete(); }));
  bundle_->addEventListener("ioError", callback(this, [this] { handleSkinLoadError(); }));
  bundle_->load(url_, domain_);
}

void SkinUtil::handleSkinLoadComplete() {
  skin_ = platform::as<platform::DisplayObject>(bundle_->symbol("skin"));
  dispatchEvent(skin_ ? SKIN_READY : SKIN_LOAD_ERROR);
}

void SkinUtil::handleSkinLoadError() {
  // With 3 attempts the calls carry 3, 2 and 1, so the error follows the third failed load.
  if (attempts_ > 1) return initSkinUsingFile(url_, domain_, attempts_ - 1);
  dispatchEvent(SKIN_LOAD_ERROR);
}

}  // namespace devlib::display
