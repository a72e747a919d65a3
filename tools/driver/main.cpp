// Runs the real game off screen and follows the steps of a file.

#include <QGuiApplication>
#include <QTemporaryDir>
#include <cstdio>

#include "Fingers.h"
#include "Killed.h"
#include "OwnServer.h"
#include "Steps.h"
#include "app/Launch.h"
#include "platform/Error.h"
#include "platform/Text.h"
#include "tools/showcase/Showcase.h"

namespace {

using driver::Step;

// "jump" sets the stepped clock, "real" changes nothing, and any other text is read as a speed
// factor. Text that isn't a number converts to 0, so "fast" is refused just like "0" or "-2".
bool setClock(platform::Runtime::Options& options, const QString& clock) {
  if (clock == "jump") options.steppedClock = true;
  if (clock == "jump" || clock == "real") return true;
  options.speed = clock.toDouble();
  return options.speed > 0;
}

void addOptions(QCommandLineParser& arguments) {
  arguments.addPositionalArgument("steps", "File of steps, or - for standard input.");
  arguments.addOptions(
      {{"clock",
        "real, a factor such as 10, or jump: straight from one event to the next. The server that "
        "the tool starts keeps pace; rooms of any other server don't.",
        "clock", "real"},
       {"showcase", "Run the showcase of the kit's optional modules instead of the game."},
       {"fingers",
        "After the steps, tap, drag and press back at random for this many hours, on the jumping "
        "clock.",
        "hours"},
       {"seed", "Seed of the random taps, cards and prizes; the same number repeats a run.",
        "number", "1"},
       {"faults", "Faults of the connection and the server per hour, with --fingers.", "number",
        "0"},
       {"failed", "Save a picture of the screen here if a step fails.", "file"}});
}

// Runs the game on one device and with one server, however often it is started again.
class Playing {
 public:
  // The same seed repeats a run.
  Playing(const Launch& launch, const platform::Runtime::Options& options, quint32 seed)
      : launch_(launch), options_(options), seed_(seed) {
    // Decided before `start()`, because each runtime is built from `options_` and the server has
    // to exist by then to follow it.
    if (!launch.arguments.isSet("showcase") && qEnvironmentVariableIsEmpty("DER2_SERVER")) {
      server_.emplace(localserver::Times(), seed);
      options_.waitsForLines = false;
    }
    driver_.emplace(start());
    if (launch.arguments.isSet("phone")) driver_->device = &launch.phone;
    // The old runtime is destroyed before `start()` builds the next, so two never exist at once.
    // The function holds `this`, so a `Playing` must stay where it was made.
    driver_->startAgain = [this](bool killed) -> platform::Runtime& {
      const auto end = [this] { runtime_.reset(); };
      killed ? driver::killedGame(options_.storage, end) : end();
      return start();
    };
  }

  void follow(const QString& file, const std::vector<Step>& steps) {
    for (const Step& step : steps) {
      attempt(QString("%1:%2: %3").arg(file).arg(step.line).arg(step.words),
              [&] { step.run(*driver_); });
    }
  }

  // Needs the tool's own server, because the faults are caused there as well as in the game. After
  // a failure, the error names "Fingers" as its place instead of a step.
  void fidget(double hours) {
    if (!server_)
      throw platform::Error("--fingers needs a server of its own: start without --server");
    const double faults = launch_.arguments.value("faults").toDouble();
    driver::Fingers fingers(*driver_, *server_, seed_, faults);
    attempt("Fingers", [&] { fingers.play(hours); });
  }

 private:
  // Also called through `startAgain`, for each later start of the game. The returned reference is
  // valid only until the next start.
  platform::Runtime& start() {
    runtime_ = std::make_unique<platform::Runtime>(options_);
    // Each start gets its own seed, yet a repeated run gets the same series: with --seed 7 the
    // first start uses 7, the next one 8.
    platform::seedRandom(seed_ + starts_++);
    if (server_) server_->follow();
    launch_.start(*runtime_);
    return *runtime_;
  }

  // Adds the place to an error, and takes a picture of the screen.
  void attempt(const QString& place, const std::function<void()>& action) {
    try {
      action();
    } catch (const platform::Error& error) {
      // Only a `platform::Error` gets this treatment; other exceptions pass through unchanged. The
      // picture must be taken here, while the game is still there to be drawn.
      const QString picture = launch_.arguments.value("failed");
      if (!picture.isEmpty()) driver_->shoot(picture);
      throw platform::Error(
          QString("%1: %2\nTo repeat the run: --seed %3").arg(place, error.message()).arg(seed_));
    }
  }

  const Launch& launch_;
  platform::Runtime::Options options_;
  const quint32 seed_;
  quint32 starts_ = 0;
  // Members are destroyed in reverse order: first the driver, then the runtime that it drives,
  // then the server that follows the runtime. Keep this order of declaration.
  std::optional<driver::OwnServer> server_;
  std::unique_ptr<platform::Runtime> runtime_;
  std::optional<driver::Driver> driver_;
};

}  // namespace

int main(int argc, char** argv) {
  // Both variables must be set before the application object is built, since Qt picks its platform
  // there. An audio driver chosen by the caller is kept.
  qputenv("QT_QPA_PLATFORM", "offscreen");
  if (qEnvironmentVariableIsEmpty("SDL_AUDIODRIVER")) qputenv("SDL_AUDIODRIVER", "dummy");
  const QGuiApplication application(argc, argv);
  Launch launch(
      QString("Runs the game off screen and follows the steps of a file. Without --server "
              "it starts a server of its own.\n\n") +
      driver::kStepsHelp);
  addOptions(launch.arguments);
  platform::Runtime::Options options = launch.read();
  // Wrong usage ends with 2, a failed run with 1 and a complete run with 0.
  if (options.height > options.width) {
    std::fprintf(stderr, "The game can't be played on a screen that is higher than wide.\n");
    return 2;
  }
  const QStringList files = launch.arguments.positionalArguments();
  const double hours = launch.arguments.value("fingers").toDouble();
  // Random play overrides --clock, because hours of it are meant to pass on the jumping clock.
  const QString clock = hours > 0 ? "jump" : launch.arguments.value("clock");
  // The file of steps may be left out only with --fingers. `setClock` comes last, as it changes
  // the options as well as checking the text.
  if (files.size() > 1 || (files.isEmpty() && hours <= 0) || !setClock(options, clock)) {
    std::fprintf(stderr, "Usage: drive [options] steps\n");
    return 2;
  }
  if (launch.arguments.isSet("showcase")) launch.createDocument = showcase::createDocument;
  // Each run has a new device, unless `--storage` is given.
  const QTemporaryDir storage;
  // The temporary folder is deleted at the end of `main`, after `playing` has gone at the end of
  // the `try` block, so the game never loses its storage while it runs.
  if (options.storage.isEmpty()) options.storage = storage.path();

  // Random play without --seed uses the default of 1 and so repeats by itself. Plain steps get a
  // new seed each time, which the error message of a failed step shows.
  const quint32 seed = hours > 0 || launch.arguments.isSet("seed")
                           ? launch.arguments.value("seed").toUInt()
                           : QRandomGenerator::system()->generate();

  try {
    std::vector<Step> steps;
    // Read before the game starts, so a file that can't be read ends the run early.
    if (!files.isEmpty()) steps = driver::readSteps(files[0]);
    Playing playing(launch, options, seed);
    // Without a file, the name is empty and there are no steps, so this does nothing and random
    // play begins on a fresh game.
    playing.follow(files.value(0), steps);
    if (hours > 0) playing.fidget(hours);
  } catch (const platform::Error& error) {
    std::fprintf(stderr, "%s\n", error.what());
    if (!options.log.isEmpty()) std::fprintf(stderr, "The log: %s\n", qUtf8Printable(options.log));
    return 1;
  }
  return 0;
}
