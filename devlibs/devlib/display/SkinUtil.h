#pragma once

#include "platform/Bundle.h"
#include "platform/ClassRegistry.h"
#include "platform/Container.h"

namespace devlib::display {

// Makes the object that a core's main view is built from. Sends "skinReady" or "skinLoadError".
class SkinUtil : public platform::EventDispatcher {
 public:
  inline static const QString SKIN_READY = QStringLiteral("skinReady");
  inline static const QString SKIN_LOAD_ERROR = QStringLiteral("skinLoadError");
  using Space = platform::Bundle::Space;

  // Sends its event before it returns.
  void initSkinUsingEmbededAsset(const platform::Factory& assetClass);
  // The skin is the symbol "skin" of the file. A failed load is retried at once.
  void initSkinUsingFile(const QString& skinFileUrl, Space domain = Space::Application,
                         int maxLoadAttempts = 3);
  const platform::Ref<platform::DisplayObject>& skin() const { return skin_; }

 protected:
  virtual void handleSkinLoadComplete();
  virtual void handleSkinLoadError();

 private:
  platform::Ref<platform::Bundle> bundle_;
  QString url_;
  Space domain_ = Space::Application;
  int attempts_ = 0;
  platform::Ref<platform::DisplayObject> skin_;
};

}  // namespace devlib::display
