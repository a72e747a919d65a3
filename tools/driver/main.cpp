// Runs the real game off screen and follows the steps of a file.

#include <QGuiApplication>
#include <QTemporaryDir>
#include <cstdio>

#include "../Launch.h"
#include "../showcase/Showcase.h"
#include "Fingers.h"
#include "Killed.h"
#include "OwnServer.h"
#include "Steps.h"
#include "platform/Error.h"
#include "platform/Text.h"
#include "platform/mvc/Facade.h"

namespace {

using driver::Step;

bool setClock(platform::Runtime::Options& options, const QString& clock) {
  if (clock == "jump") options.steppedClock = true;
  if (clock == "jump" || clock == "real") return true;
  options.speed = clock.toDouble();
  return options.speed > 0;
}

// Most of them are misspelt.
void tellUnheard() {
  const QStringList names = platform::Facade::unheard();
  if (names.isEmpty()) return;
  std::fprintf(stderr, "No core handled: %s\n", qUtf8Printable(names.join(", ")));
}

}  // namespace

int main(int argc, char** argv) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  if (qEnvironmentVariableIsEmpty("SDL_AUDIODRIVER")) qputenv("SDL_AUDIODRIVER", "dummy");
  const QGuiApplication application(argc, argv);
  Launch launch(
      QString("Runs the game off screen and follows the steps of a file. Without --server "
              "it brings along one of its own.\n\n") +
      driver::kStepsHelp);
  launch.arguments.addPositionalArgument("steps", "File of steps, or - for standard input.");
  launch.arguments.addOptions(
      {{"clock",
        "real, a number of times as fast, or jump: from one thing that is due to the next. The own "
        "server goes along, another's rooms don't.",
        "clock", "real"},
       {"showcase", "The showcase of the kit's optional modules in place of the game."},
       {"fingers",
        "After the steps restless fingers tap, drag and press back at random, for so many hours on "
        "the jumping clock.",
        "hours"},
       {"seed", "Other fingers; the same ones do the same again.", "number", "1"},
       {"faults", "Faults of the line and the server that the fingers meet each hour.", "number",
        "0"},
       {"failed", "Where a picture of the screen goes when a step fails.", "file"}});
  platform::Runtime::Options options = launch.read();
  const QStringList files = launch.arguments.positionalArguments();
  const double hours = launch.arguments.value("fingers").toDouble();
  const QString clock = hours > 0 ? "jump" : launch.arguments.value("clock");
  if (files.size() > 1 || (files.isEmpty() && hours <= 0) || !setClock(options, clock)) {
    std::fprintf(stderr, "Usage: drive [options] steps\n");
    return 2;
  }
  const bool isGame = !launch.arguments.isSet("showcase");
  if (!isGame) launch.createDocument = showcase::createDocument;
  // A new device each time, unless it is told where its storage is.
  const QTemporaryDir storage;
  if (options.storage.isEmpty()) options.storage = storage.path();

  try {
    const std::vector<Step> steps =
        files.isEmpty() ? std::vector<Step>() : driver::readSteps(files[0]);
    std::optional<quint32> seed;
    if (hours > 0) seed = launch.arguments.value("seed").toUInt();
    std::optional<driver::OwnServer> server;
    if (isGame && qEnvironmentVariableIsEmpty("DER2_SERVER")) {
      server.emplace(localserver::Times(), seed);
      options.waitsForLines = false;
    }
    quint32 starts = 0;
    std::unique_ptr<platform::Runtime> runtime;
    const auto start = [&]() -> platform::Runtime& {
      runtime = std::make_unique<platform::Runtime>(options);
      if (seed) platform::seedRandom(*seed + starts++);
      if (server) server->follow();
      launch.start(*runtime);
      return *runtime;
    };
    driver::Driver driver(start());
    if (launch.arguments.isSet("phone")) driver.device = &launch.phone;
    driver.startAgain = [&](bool killed) -> platform::Runtime& {
      const auto end = [&] { runtime.reset(); };
      killed ? driver::killed(options.storage, end) : end();
      return start();
    };
    const QString picture = launch.arguments.value("failed");
    const auto run = [&](const QString& place, const std::function<void()>& action) {
      try {
        action();
      } catch (const platform::Error& error) {
        if (!picture.isEmpty()) driver.shoot(picture);
        tellUnheard();
        throw platform::Error(place + ": " + error.message());
      }
    };
    for (const Step& step : steps) {
      run(QString("%1:%2: %3").arg(files[0]).arg(step.line).arg(step.words),
          [&] { step.run(driver); });
    }
    if (hours > 0) {
      if (!server) throw platform::Error("Restless fingers need a server of their own");
      driver::Fingers fingers(driver, server->server(), *seed,
                              launch.arguments.value("faults").toDouble());
      run("Fingers", [&] { fingers.play(hours); });
    }
    tellUnheard();
  } catch (const platform::Error& error) {
    std::fprintf(stderr, "%s\n", error.what());
    if (!options.log.isEmpty()) std::fprintf(stderr, "Its log: %s\n", qUtf8Printable(options.log));
    return 1;
  }
  return 0;
}
