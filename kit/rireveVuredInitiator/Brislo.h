#pragma once

#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/guiModule/DebugLayer.h"
#include "kit/guiModule/appCheif/AppChief.h"
#include "kit/interfaces/IScreenIDProvider.h"
#include "platform/Xml.h"

namespace kit::rireveVuredInitiator {

// What happens after an uncaught error. `EXIT` is the only option.
struct ErrorReportBehavior {
  inline static const QString EXIT = QStringLiteral("exit");
  static QString validate(const QString& /*behavior*/) { return EXIT; }
};

// Starts the kit: reads its settings file, then starts the named modules one after another.
class Brislo {
 public:
  inline static const QString CUSTOM = QStringLiteral("CUSTOM");
  inline static const QString WEB = QStringLiteral("WEB");
  inline static const QString DESKTOP = QStringLiteral("DESKTOP");
  inline static const QString SMARTPHONE_TOUCH = QStringLiteral("SMARTPHONE_TOUCH");
  inline static const QString AUTO = QStringLiteral("AUTO");

  // The modules, by name: "BrisloGuiModule", "BrisloTutorialModule", "BrisloAssetsIntegrator",
  // "BrisloInapp" and "FacebookConnection". If the settings file cannot be read, logs a fatal error
  // and never calls `onReady`.
  static void init(platform::Stage* stage, const QString& settingsLocation,
                   const platform::Callback& onReady, const QString& profile,
                   const QStringList& modules);

  // Sends every uncaught error of the root to the kit's analytics and ends the application a second
  // later. Keeps the provider alive, which must also be a `platform::Object`.
  static void setupErrorReport(platform::Container* root,
                               interfaces::IScreenIDProvider* provider = nullptr,
                               const QString& behavior = ErrorReportBehavior::EXIT);
  static void configAppBehaviour(const guiModule::appCheif::AppChiefConfig& config);

  // Set by the optional modules.
  struct Optional {
    std::function<void(platform::Stage* stage, const platform::Callback& onComplete,
                       const platform::Xml& section)>
        startTutorial;
    platform::Ref<guiModule::IAssetIntegrator> assetIntegrator;
  };
  static Optional& optionalModules();

  // The console over the stage. If enabled before `init`, it appears once the stage is known.
  static bool debug();
  static void setDebug(bool debug);
  // Whether the console also shows every line of the kit's loggers.
  static bool debugLogger();
  static void setDebugLogger(bool all);
  static void debugSetup(int textSize, std::uint32_t textColor, std::uint32_t backgroundColor);
  static void debugPrint(const QString& text);
  // `printout` receives every message of the start.
  static void setPrintout(const std::function<void(const QString&)>& printout);
};

}  // namespace kit::rireveVuredInitiator
