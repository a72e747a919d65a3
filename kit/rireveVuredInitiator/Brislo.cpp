/*
 * Starts the kit: reads the settings XML, initiates the requested modules one after another,
 * connects them and calls `onReady`. One Initiator per run holds the whole state, including the
 * debug console and the hooks of the optional modules, and the static methods of Brislo work on
 * it. Debug settings and hooks can therefore be set before `init`. Separately, an ErrorReport can
 * listen to a root for uncaught errors, report them to the analytics and end the app.
 */
#include "kit/rireveVuredInitiator/Brislo.h"

#include "kit/analyticsSolutions/Analytics.h"
#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/log/DebugLogger.h"
#include "kit/log/LoggerFactory.h"
#include "kit/utils/SystemInformation.h"
#include "kit/utils/TimerUtils.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"
#include "platform/Uncaught.h"
#include "platform/net/HttpLoader.h"

namespace kit::rireveVuredInitiator {

using guiModule::BrisloGuiModule;
using guiModule::DebugLayer;
using platform::callback;
using platform::make;
using platform::Ref;
using platform::Xml;

namespace {

constexpr double kTimeToExit = 1000;  // milliseconds

// Fetched anew on each use, which gives the logger the current global printout and replaces it
// after a purge.
log::Logger& logger() { return log::LoggerFactory::fromClass<Brislo>(); }

// The steps from `init` to `onReady`, and the console that can show them.
class Initiator : public platform::Object {
 public:
  void begin(platform::Stage* stage, const QString& location, const platform::Callback& onReady,
             const QString& profile, const QStringList& modules) {
    location_ = location;
    onReady_ = onReady.held();
    profile_ = profile;
    modules_ = modules;
    tell("Passed params to global");
    tell("Verifying stage existance");
    // Must be set before `showConsole`, which creates no console without a stage. Debug mode that
    // was switched on before `init` takes effect here.
    stage_ = Ref<platform::Stage>(stage);
    if (debug) showConsole();
    tell("Stage verified");
    tell("Loading setting from xml");
    loader_ = make<platform::HttpLoader>();
    loader_->addEventListener("complete", callback(this, &Initiator::onLoaded));
    loader_->addEventListener("ioError", callback(this, &Initiator::onFailed));
    loader_->load(location_);
  }

  // Creates the console on the first call with a stage; later calls just show it again.
  void showConsole() {
    if (!console && stage_) {
      console = make<DebugLayer>(stage_.get(), debugLogger, std::nullopt, background, textColor,
                                 textSize);
      // Replaces a printout set earlier. The function holds its own reference to the console.
      printout = [console = console](const QString& line) { console->appendText(line); };
    }
    if (console) console->setShow(true);
  }

  bool debug = false;
  bool debugLogger = true;
  std::uint32_t background = 0xEFAF27;
  std::uint32_t textColor = 0;
  int textSize = 16;
  Ref<DebugLayer> console;
  std::function<void(const QString&)> printout;
  Brislo::Optional optional;

 private:
  void tell(const QString& message, bool fatal = false) {
    if (fatal)
      logger().fatal(message, "Brislo");
    else
      logger().info(message);
    if (printout) printout("<Brislo>" + message + "</Brislo>");
  }

  // The start ends here: no module is initiated and `onReady` is not called. The same holds for
  // XML that cannot be parsed.
  void onFailed(platform::ErrorEvent& event) {
    tell("Error loading setting from xml \"" + event.text + '"', true);
  }

  void onLoaded() {
    tell("Settings XML loaded successfuly. Parsing data.");
    try {
      for (const Xml& section : Xml::parse(loader_->bytes()).children()) {
        // Sections are kept by tag name, so a later section replaces an earlier one of the same
        // name.
        sections_[section.name()] = section;
      }
    } catch (const platform::Error& error) {
      return tell("Error loading setting from xml \"" + error.message() + '"', true);
    }
    if (console) console->setStageRef(stage_.get());
    tell("Data parsing completed. loading modules.");
    started_ = 0;
    startNext();
  }

  void startNext() {
    // Gives an empty text past the end, so an empty module list leads to the error below.
    const QString module = modules_.value(started_);
    if (module.isEmpty()) {
      throw platform::Error(
          "must provide at least reference to BrisloGuiModule in the init function!");
    }
    // Counted before the module is initiated, because `completeModule` may run before this method
    // returns and compares the count with the list. With two modules, the first completion finds 1
    // of 2 and starts the next; the second finds 2 of 2 and finishes.
    ++started_;
    Brislo::debugPrint("COMPLETED_MODULES " + QString::number(started_) + ",[class " + module +
                       ']');
    static const QStringList known{"BrisloGuiModule", "BrisloTutorialModule",
                                   "BrisloAssetsIntegrator", "BrisloInapp", "FacebookConnection"};
    if (!known.contains(module)) {
      const QString text = "class \"" + module + "\" not identified by Brislo!";
      tell("Loading module failed! " + text, true);
      throw platform::Error(text);
    }
    tell("Loading and initiating " + module);
    const platform::Callback done = callback(this, &Initiator::completeModule);
    if (module == "BrisloGuiModule") {
      BrisloGuiModule::init(stage_.get(), done, sections_.value("guiSettings"), profile_);
    } else if (module == "BrisloTutorialModule" && optional.startTutorial) {
      optional.startTutorial(stage_.get(), done, sections_.value("tutorialSettings"));
    } else {
      // Known modules without a start of their own, and a tutorial without its hook, count as
      // completed at once.
      completeModule();
    }
  }

  void completeModule() {
    tell("Completed current module initialization");
    if (started_ != modules_.size()) return startNext();
    tell("Injecting dependencies");
    // Done after the last module, so the order of the two in the list does not matter.
    if (modules_.contains("BrisloAssetsIntegrator") && modules_.contains("BrisloGuiModule")) {
      BrisloGuiModule::setAssetIntegrator(optional.assetIntegrator);
    }
    tell("Completed dependencies injection. initializing app!");
    // Taken out before the call, so the initiator no longer holds the callback while the app
    // starts.
    std::exchange(onReady_, {})();
  }

  Ref<platform::Stage> stage_;
  QString location_;
  platform::Callback onReady_;
  QString profile_;
  QStringList modules_;
  qsizetype started_ = 0;
  QHash<QString, Xml> sections_;
  // Kept as a member because `onLoaded` reads the bytes from it.
  Ref<platform::HttpLoader> loader_;
};

// Lives as long as the root that it listens to.
class ErrorReport : public platform::Object {
 public:
  ErrorReport(platform::Container* root, interfaces::IScreenIDProvider* provider)
      : provider_(provider), hold_(dynamic_cast<platform::Object*>(provider)) {
    root->addEventListener("uncaughtError", callback(this, &ErrorReport::onError));
    shareLifeWith(*root);
  }

 private:
  void onError(platform::UncaughtErrorEvent& event) {
    try {
      // Thrown again because the type of the error can be told only by catching it.
      std::rethrow_exception(event.error);
    } catch (const std::exception& error) {
      report({platform::shortName(typeid(error)), platform::errorText(event.error)});
    } catch (...) {
      // Not an error object: nothing to report.
    }
    // The app ends a second later for anything thrown, even if nothing was reported.
    utils::TimerUtils::setTimeOut(callback([] { platform::Runtime::current().exit(1); }),
                                  kTimeToExit);
  }

  void report(const QStringList& parts) {
    using analyticsSolutions::Analytics;
    const auto engine = Analytics::brisloAnalytics();
    if (!engine) return;
    QString description;
    for (const QString& part : parts) {
      // Empty parts are left out and each other part is followed by a space: "Error" and "bad"
      // give "Error bad ".
      if (!part.isEmpty()) description += part + ' ';
    }
    engine->error(description, QString(),
                  provider_ ? provider_->currentScreenID() : Analytics::engines().screenId());
  }

  interfaces::IScreenIDProvider* provider_;
  Ref<platform::Object> hold_;
};

// Created on first use, which may be a debug setting or a hook before `init`.
Initiator& initiator() {
  static platform::PerRun<Ref<Initiator>> instance;
  if (!*instance) *instance = make<Initiator>();
  return **instance;
}

}  // namespace

void Brislo::init(platform::Stage* stage, const QString& settingsLocation,
                  const platform::Callback& onReady, const QString& profile,
                  const QStringList& modules) {
  // Replaces the profile AUTO; any other profile is passed on unchanged.
  const QString own = utils::SystemInformation::isDesktop() ? DESKTOP : SMARTPHONE_TOUCH;
  initiator().begin(stage, settingsLocation, onReady, profile == AUTO ? own : profile, modules);
}

void Brislo::setupErrorReport(platform::Container* root, interfaces::IScreenIDProvider* provider,
                              const QString& behavior) {
  // Any behavior that does not validate to EXIT installs no listener, and so no exit on errors.
  if (ErrorReportBehavior::validate(behavior) != ErrorReportBehavior::EXIT) return;
  // The result is not kept here, since the constructor ties the report's life to the root.
  make<ErrorReport>(root, provider);
}

void Brislo::configAppBehaviour(const guiModule::appCheif::AppChiefConfig& config) {
  if (!BrisloGuiModule::IsInitiated()) {
    // Throws, so the configuration below is reached only after the GUI module has been initiated.
    logger().exception(
        "Cant use configAppBehaviour() before initiating Brislo SDK. please use Brislo.init() "
        "first.",
        "Brislo");
  }
  guiModule::appCheif::AppChief::instance().config(config);
}

Brislo::Optional& Brislo::optionalModules() { return initiator().optional; }

bool Brislo::debug() { return initiator().debug; }
// Switching off hides the console but keeps it, and it still receives text.
void Brislo::setDebug(bool debug) {
  initiator().debug = debug;
  if (debug)
    initiator().showConsole();
  else if (initiator().console)
    initiator().console->setShow(false);
}

bool Brislo::debugLogger() { return initiator().debugLogger; }
void Brislo::setDebugLogger(bool all) {
  // Stored for a console created later, and also applied to a present one, as in `debugSetup`.
  initiator().debugLogger = all;
  if (initiator().console) initiator().console->setLoggerDebug(all);
}

void Brislo::debugSetup(int textSize, std::uint32_t textColor, std::uint32_t backgroundColor) {
  Initiator& own = initiator();
  own.textSize = textSize;
  own.textColor = textColor;
  own.background = backgroundColor;
  if (own.console) own.console->setup(backgroundColor, textColor, textSize);
}

// Goes to the stored log and the console directly, not through the printout. The stored log takes
// it only while `CACHE_LOG` is on.
void Brislo::debugPrint(const QString& text) {
  log::DebugLogger::appendText(text);
  if (initiator().console) initiator().console->appendText(text);
}

void Brislo::setPrintout(const std::function<void(const QString&)>& printout) {
  // Takes the place of the console's own printout, so progress messages then go to the new one
  // instead.
  initiator().printout = printout;
}

}  // namespace kit::rireveVuredInitiator
