#pragma once

#include "platform/Sound.h"
#include "platform/Xml.h"
#include "platform/net/PictureLoader.h"

namespace kit::brisloAssetsIntegrator {

struct AssetPriority {
  // Loaded first. The application waits for these.
  inline static const QString PRELOADED = QStringLiteral("AssetPriority.PRELOADED");
  // Loaded after the preloaded ones.
  inline static const QString BACKGROUND = QStringLiteral("AssetPriority.BACKGROUND");
  // Loaded when it is first looked up.
  inline static const QString ON_DEMAND = QStringLiteral("AssetPriority.ON_DEMAND");
};

// A picture, sound or XML document to download. The extension of the URL tells which. Sends
// "progress", then "complete" or "ioError".
class AssetDescriptor : public platform::EventDispatcher {
 public:
  QString ID;
  QString URL;
  QString assetPriority;
  platform::Callback onComplete;
  // Receives the progress from 0 to 1, if the length is known.
  platform::Callback onProgress;
  // Receives the reason, or nothing if the URL is not supported.
  platform::Callback onError;

  void fetch();
  // Drops the callbacks and cancels the download, which counts as failed.
  void Destroy();

  // The downloaded bitmap or sound; null for a document.
  const platform::Ref<platform::Object>& object() const { return object_; }
  const platform::Xml& document() const { return document_; }

 private:
  template <class Loader>
  void load();
  void onLoaded();
  void onFailed(platform::ErrorEvent& event);
  void onLoading(platform::ProgressEvent& event);
  void refuse(const QString& reason);

  platform::Ref<platform::EventDispatcher> loader_;
  std::function<void()> close_;
  platform::Ref<platform::Object> object_;
  platform::Xml document_;
};

}  // namespace kit::brisloAssetsIntegrator
