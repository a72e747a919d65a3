#pragma once

#include "kit/brisloAssetsIntegrator/AssetDescriptor.h"
#include "kit/guiModule/BrisloGuiModule.h"

namespace kit::brisloAssetsIntegrator {

// Downloads pictures, sounds and XML documents in three groups, and stores them by id and URL.
class BrisloAssetsIntegrator {
 public:
  using Asset = platform::Ref<AssetDescriptor>;

  // `onReady` is called after the preloaded group, `onCompleteAll` each time the background group
  // has loaded.
  static void init(const platform::Callback& onReady, const platform::Callback& onCompleteAll);
  // Throws before `init` and after `Destroy`. So do all functions that add or load something.
  static void validateInitialization();
  // Adds the asset at the end of its group. Throws for the preloaded group once that has finished.
  static void add(const Asset& asset);
  // Adds the asset at the front of its group.
  static void addHighPriority(const Asset& asset);
  // Loads the preloaded group, then the background group.
  static void load(const platform::Callback& onProgressPreloaded = {});
  // Stores a loaded asset, or one that the application has from elsewhere.
  static void submitAssetDescriptor(const AssetDescriptor& asset,
                                    const platform::Ref<platform::Object>& object);
  static void submitAssetDescriptor(const AssetDescriptor& asset, const platform::Xml& document);
  // Stops loading. Bitmaps, and all assets by their URL, can still be found.
  static void Destroy();

  // Null, with a warning, if the asset is not loaded. An `ON_DEMAND` asset then begins to load.
  static platform::Ref<platform::Bitmap> getBitmapByID(const QString& id, bool warn = true);
  static platform::Ref<platform::Bitmap> getBitmapByURL(const QString& url, bool warn = true);
  static platform::Ref<platform::Sound> getSoundByID(const QString& id);
  static platform::Ref<platform::Sound> getSoundByURL(const QString& url);
  // An unnamed element if there is no such document.
  static platform::Xml getXMLByID(const QString& id);
  static platform::Xml getXMLByURL(const QString& url);
  static platform::Ref<platform::Object> getObjectByID(const QString& id);
  static platform::Ref<platform::Object> getObjectByURL(const QString& url);

  // Lets the GUI framework look here for pictures that no atlas contains.
  static platform::Ref<guiModule::IAssetIntegrator> forGuiModule();
  // Shared by the classes of this module.
  static log::Logger& logger();
};

}  // namespace kit::brisloAssetsIntegrator
