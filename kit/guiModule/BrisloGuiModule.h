#pragma once

#include "kit/guiModule/GuiModuleSettings.h"
#include "kit/guiModule/textures/SpriteSheet.h"
#include "kit/log/Logger.h"
#include "platform/Bitmap.h"
#include "platform/Callback.h"
#include "platform/Xml.h"

namespace kit::guiModule {

namespace textures {
class BitmapAtlas;
}

// Supplies pictures that no atlas contains.
class IAssetIntegrator : public platform::Object {
 public:
  virtual platform::Ref<platform::Bitmap> getBitmapByID(const QString& id, bool warnIfNotFound) = 0;
  virtual platform::Ref<platform::Bitmap> getBitmapByURL(const QString& url,
                                                         bool warnIfNotFound) = 0;
};

// The entry point of the GUI framework: starts it, and offers what concerns it as a whole.
class BrisloGuiModule {
 public:
  inline static const QString ORIENTATION_LANDSCAPE = QStringLiteral("orientation_landscape");
  inline static const QString ORIENTATION_PORTRAIT = QStringLiteral("orientation_portrait");
  static QString version() { return "1.1.0"; }

  static bool IsInitiated();
  // Throws unless `IsInitiated`.
  static void validateInitialization();
  // Waits for the eleventh frame, reads the settings, shows the splash and then calls `onComplete`.
  static void init(platform::Stage* stage, const platform::Callback& onComplete,
                   const platform::Xml& settings, const QString& profiler = "CUSTOM");
  static QString profiler();
  // Shared by all classes of the framework; the settings file sets its level.
  static log::Logger& logger();

  // Swaps the stored width and height of the stage if they don't match `orientation`.
  static void enforceOrientation(const QString& orientation);

  static platform::Ref<textures::BitmapAtlas> createSpriteAtlas(const QString& name,
                                                                const textures::SpriteSheet& sheet,
                                                                const platform::Xml& descriptor);
  static platform::Ref<textures::BitmapAtlas> createAsyncSpriteAtlas(
      const QString& name, const QString& url, const platform::Xml& descriptor);

  // Shows a picture behind everything else, scaled to cover the stage.
  static void setBackgroundImage(const platform::Ref<platform::DisplayObject>& picture);
  static platform::Ref<platform::Bitmap> getAsBackgroundImage(
      const platform::Ref<platform::DisplayObject>& picture);
  static platform::Ref<platform::Bitmap> backgroundImage();
  static void disableBackground();
  static void enableBackground();
  // Hands the background over to the GPU layer if that has a screen manager.
  static void convertToGpuLayer();
  // Takes over the background and returns whether it did. Set by the optional modules.
  using BackgroundTaker = std::function<bool(const platform::Ref<platform::Bitmap>&)>;
  static BackgroundTaker& gpuBackground();

  static void setEnableMouse(bool enable) { GuiModuleSettings::get().ENABLE_MOUSE = enable; }
  static platform::Ref<IAssetIntegrator> AssetIntegrator();
  static void setAssetIntegrator(const platform::Ref<IAssetIntegrator>& integrator);
};

}  // namespace kit::guiModule
