#pragma once

#include "client/common/Names.h"
#include "platform/Bundle.h"
#include "platform/Container.h"

namespace der2::core {

// Loads a library of localised assets. Sends "complete" or "ioError".
class AssetsLoaderUtil : public platform::EventDispatcher {
 public:
  // The name under which each core registers its own library.
  inline static const QString PROXY_NAME = QStringLiteral("localizationAssetsProxy");
  using Space = platform::Bundle::Space;

  AssetsLoaderUtil();
  void load(const QString& url, Space space = Space::Application);
  bool getDefinition(const QString& name) const { return bundle_->has(name); }
  // Creates a display object. A picture becomes a bitmap; anything else gives null.
  Ref<platform::DisplayObject> getSymbol(const QString& name) const;

 private:
  void onError();

  QString url_;
  Ref<platform::Bundle> bundle_;
};

}  // namespace der2::core
