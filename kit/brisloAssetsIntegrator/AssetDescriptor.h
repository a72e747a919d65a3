#pragma once

#include "platform/Sound.h"
#include "platform/Xml.h"
#include "platform/net/PictureLoader.h"

namespace kit::brisloAssetsIntegrator {

struct AssetPriority {
  // What the application waits for.
  inline static const QString PRELOADED = QStringLiteral("AssetPriority.PRELOADED");
  // After those.
  inline static const QString BACKGROUND = QStringLiteral("AssetPriority.BACKGROUND");
  // When it is first looked up.
  inline static const QString ON_DEMAND = QStringLiteral("AssetPriority.ON_DEMAND");
};

// One picture, sound or XML document, and its download. The ending of the address tells which.
// Sends "progress", then "complete" or "ioError".
class AssetDescriptor : public platform::EventDispatcher {
 public:
  QString ID;
  QString URL;
  QString assetPriority;
  platform::Callback onComplete;
  // Gets the part from 0 to 1, where the length is known.
  platform::Callback onProgress;
  // Gets the reason, or nothing for an address that is not fetched.
  platform::Callback onError;

  void fetch();
  // Ends the download, which then counts as failed, and forgets the callbacks.
  void Destroy();

  // What has arrived: a bitmap or a sound, or else a document.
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
