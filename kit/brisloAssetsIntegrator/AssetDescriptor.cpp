/*
 * Downloads one asset with a loader chosen by the ending of its address, and turns the result into
 * an object or a parsed document. `fetch` starts the loader, whose events come back to the private
 * handlers; these pass them to the descriptor's own listeners first and then to its callbacks. The
 * handlers that end a download clear `loader_`, by which `Destroy` sees whether there is still
 * something to cancel.
 */
#include "kit/brisloAssetsIntegrator/AssetDescriptor.h"

#include "kit/brisloAssetsIntegrator/BrisloAssetsIntegrator.h"

namespace kit::brisloAssetsIntegrator {

using platform::callback;
using platform::ErrorEvent;
using platform::HttpLoader;
using platform::make;
using platform::PictureLoader;
using platform::Ref;
using platform::Sound;

namespace {

// WAV and BMP files are downloaded, but then fail: the platform cannot read them.
const QStringList AUDIO_FORMATS{"mp3", "wav"};
const QStringList XML_FORMATS{"xml"};
const QStringList IMAGE_FORMATS{"bmp", "jpg", "jpeg", "png"};

}  // namespace

void AssetDescriptor::fetch() {
  // Endings are compared in lower case, so "Logo.PNG" counts as a picture, but "logo.png?v=2" is
  // refused.
  const QString address = URL.toLower();
  const auto isOf = [&](const QStringList& formats) {
    return std::any_of(formats.begin(), formats.end(),
                       [&](const QString& ending) { return address.endsWith(ending); });
  };
  if (address.size() < 4) return refuse("No address");
  if (isOf(AUDIO_FORMATS)) return load<Sound>();
  if (isOf(XML_FORMATS)) return load<HttpLoader>();
  if (isOf(IMAGE_FORMATS)) return load<PictureLoader>();
  refuse("Neither a sound, nor a picture, nor an XML document");
}

template <class Loader>
void AssetDescriptor::load() {
  const Ref<Loader> loader = make<Loader>();
  loader->addEventListener("complete", callback(this, &AssetDescriptor::onLoaded));
  loader->addEventListener("ioError", callback(this, &AssetDescriptor::onFailed));
  loader->addEventListener("progress", callback(this, &AssetDescriptor::onLoading));
  loader_ = loader;
  // `loader_` has lost the concrete type, so the closing call is kept here. Its raw pointer is
  // valid only while a reference such as `loader_` holds the loader.
  close_ = [loader = loader.get()] { loader->close(); };
  loader->load(URL);
}

void AssetDescriptor::onLoaded() {
  const Ref<AssetDescriptor> self(this);
  const Ref<platform::EventDispatcher> loader = std::exchange(loader_, nullptr);
  if (const auto text = platform::as<HttpLoader>(loader)) {
    try {
      document_ = platform::Xml::parse(text->bytes());
    } catch (const platform::Error& error) {
      // A document that cannot be parsed ends with "ioError" and sends no "complete".
      return onFailed(*make<ErrorEvent>("ioError", error.message()));
    }
  } else if (const auto picture = platform::as<PictureLoader>(loader)) {
    object_ = picture->content();
  } else {
    // A sound is its own loader, so the loader itself is the asset.
    object_ = loader;
  }
  dispatchEvent("complete");
  onComplete();
}

void AssetDescriptor::onFailed(ErrorEvent& event) {
  const Ref<AssetDescriptor> self(this);
  loader_.reset();
  BrisloAssetsIntegrator::logger().warn(event.text, "AssetDescriptor");
  dispatchEvent(event.clone());
  onError(event.text);
}

void AssetDescriptor::onLoading(platform::ProgressEvent& event) {
  dispatchEvent(event.clone());
  if (event.total > 0) onProgress(event.loaded / event.total);
}

void AssetDescriptor::refuse(const QString& reason) {
  const Ref<AssetDescriptor> self(this);
  dispatchEvent(make<ErrorEvent>("ioError", reason));
  onError();
}

// Sends "ioError", so that the asset's queue goes on.
void AssetDescriptor::Destroy() {
  // Cleared first, so that closing and refusing below reach the listeners but none of these
  // callbacks.
  onComplete = onProgress = onError = nullptr;
  const auto loader = std::exchange(loader_, nullptr);
  if (!loader) return;
  close_();
  refuse("Destroyed");
}

}  // namespace kit::brisloAssetsIntegrator
