#pragma once

#include "kit/brisloAssetsIntegrator/AssetDescriptor.h"
#include "kit/guiModule/BrisloGuiModule.h"

namespace kit::brisloAssetsIntegrator {

// Downloads pictures, sounds and XML documents in three groups, and keeps them by id and address.
class BrisloAssetsIntegrator {
 public:
  using Asset = platform::Ref<AssetDescriptor>;

  // `onReady` comes after the preloaded group, `onCompleteAll` whenever nothing is left after it.
  static void init(const platform::Callback& onReady, const platform::Callback& onCompleteAll);
  // Raises before `init` and after `Destroy`, as everything does that adds or loads.
  static void validateInitialization();
  // The last of its group. Nothing can be preloaded any more once that group is through.
  static void add(const Asset& asset);
  // The next of its group.
  static void addHighPriority(const Asset& asset);
  // Starts the preloaded group, then that for the background.
  static void load(const platform::Callback& onProgressPreloaded = {});
  // Also for what the application has from elsewhere.
  static void submitAssetDescriptor(const AssetDescriptor& asset,
                                    const platform::Ref<platform::Object>& object);
  static void submitAssetDescriptor(const AssetDescriptor& asset, const platform::Xml& document);
  // Bitmaps stay, and everything by its address.
  static void Destroy();

  // None, after a warning, for what is not there. What waits for demand begins to load.
  static platform::Ref<platform::Bitmap> getBitmapByID(const QString& id, bool warn = true);
  static platform::Ref<platform::Bitmap> getBitmapByURL(const QString& url, bool warn = true);
  static platform::Ref<platform::Sound> getSoundByID(const QString& id);
  static platform::Ref<platform::Sound> getSoundByURL(const QString& url);
  // An element without a name.
  static platform::Xml getXMLByID(const QString& id);
  static platform::Xml getXMLByURL(const QString& url);
  static platform::Ref<platform::Object> getObjectByID(const QString& id);
  static platform::Ref<platform::Object> getObjectByURL(const QString& url);

  // What the GUI framework asks for pictures that no atlas holds.
  static platform::Ref<guiModule::IAssetIntegrator> forGuiModule();
  // Shared by the classes of this module.
  static log::Logger& logger();
};

}  // namespace kit::brisloAssetsIntegrator
