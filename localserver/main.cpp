/*
 * Runs the server as a process: turns the command line into Server::Options, starts the server and
 * stays in the event loop until something quits it. A signal or, on request, the end of the
 * standard input does so through a socket notifier. The loop then returns normally and the Server
 * is destroyed in `main`, which would not happen if the signal killed the process. The address is
 * printed after the setup, just before the loop starts.
 */
#include <unistd.h>

#include <QCommandLineParser>
#include <QCoreApplication>
#include <QSocketNotifier>
#include <QStandardPaths>
#include <csignal>
#include <cstdio>

#include "localserver/Server.h"
#include "platform/Error.h"

using localserver::Server;

namespace {

// Global because a signal handler can't capture anything. The first end is read by the notifier,
// the second is written by the handler.
std::array<int, 2> endPipe;

// Ends the event loop on a signal, so that the accounts get written. A signal handler may do hardly
// anything, so it only writes a byte.
void endOnSignals() {
  // Without a pipe no handler is installed, so the signals keep the effect they had.
  if (pipe(endPipe.data()) != 0) return;
  auto* notifier =
      new QSocketNotifier(endPipe[0], QSocketNotifier::Read, QCoreApplication::instance());
  QObject::connect(notifier, &QSocketNotifier::activated, &QCoreApplication::quit);
  for (const int signal : {SIGTERM, SIGINT, SIGHUP}) {
    // `write` is among the few calls allowed in a handler; `quit` is not. Which byte arrives
    // doesn't matter, only that the pipe becomes readable. The result is dropped because a handler
    // could do nothing about a failure.
    std::signal(signal, [](int) { (void)!write(endPipe[1], "", 1); });
  }
}

// Standard input is a pipe that nobody writes to: it becomes readable only when its last writer has
// gone.
void endWithInput() {
  // The notifier also reports the end of the input as readable. Typed text would end the server as
  // well, so `main` asks for this only with `--with-input`.
  auto* notifier = new QSocketNotifier(STDIN_FILENO, QSocketNotifier::Read, qApp);
  QObject::connect(notifier, &QSocketNotifier::activated, &QCoreApplication::quit);
}

// The names must match the strings that `optionsOf` and `main` look up. An option with a third
// text takes a value, the others are plain switches.
void addOptions(QCommandLineParser& parser) {
  parser.setApplicationDescription(
      "The game's server for this machine: lobby, game rooms and files. Prints its address once it "
      "is ready, in the form that the game's --server takes.");
  parser.addHelpOption();
  parser.addOptions({
      {"free-ports", "Use any free ports instead of 8800, 8900 and 8080."},
      {"accounts", "Store the players in <file>, or not at all if it is \"none\".", "file"},
      {"static", "Serve static files, such as pictures, from <directory>.", "directory"},
      {"texts", "Read the game's texts from <directory>.", "directory"},
      {"game-logs", "Record games in <directory>, so that clients can replay them.", "directory"},
      {"seed", "The same number always gives the same cards, prizes and names.", "number"},
      {"with-input",
       "End when the standard input is closed. ./play uses this to end the server with the last "
       "game."},
      {"no-waiting", "Skip all pauses: computer players, countdowns and results take no time."},
      {"developers", "Give every player the developer menu."},
      {"fail",
       "Cause a fault. Can be given several times. <rule> is PLACE:NAME=[N*]KIND[:DETAIL], such as "
       "lobby:enterCube=error:TableLocked. Places: lobby, room, http. Kinds: cut, lost, silence, "
       "delay, error, with, raw. localserver/README.md explains them.",
       "rule"},
      {"quiet", "Log nothing."},
  });
}

Server::Options optionsOf(const QCommandLineParser& parser) {
  Server::Options options;
  if (!parser.isSet("free-ports")) {
    options.lobbyPort = 8800;
    options.roomPort = 8900;
    options.webPort = 8080;
  }
  // An empty initializer gives the pauses the defaults of their own type. With `--no-waiting` they
  // stay as Options declares them.
  if (!parser.isSet("no-waiting")) options.times = {};
  // This location contains the application's name, so `main` must set the name first.
  options.world.accounts =
      QStandardPaths::writableLocation(QStandardPaths::AppDataLocation) + "/accounts.json";
  if (parser.isSet("accounts")) options.world.accounts = parser.value("accounts");
  // Comes after both assignments above, as an empty path is what stands for not storing the
  // players.
  if (options.world.accounts == "none") options.world.accounts.clear();
  if (parser.isSet("static")) options.web.files = parser.value("static");
  if (parser.isSet("texts")) options.world.texts = parser.value("texts");
  options.web.gameLogs = parser.value("game-logs");
  // `toUInt` gives 0 for text that isn't a number, so such a seed acts like 0.
  if (parser.isSet("seed")) options.world.seed = parser.value("seed").toUInt();
  options.world.developers = parser.isSet("developers");
  if (!parser.isSet("quiet")) {
    // The log goes to standard error, which keeps it apart from the address on standard output.
    options.log = [](const QString& line) { std::fprintf(stderr, "%s\n", qUtf8Printable(line)); };
  }
  return options;
}

}  // namespace

int main(int argc, char** argv) {
  const QCoreApplication application(argc, argv);
  QCoreApplication::setApplicationName("der2-server");
  QCommandLineParser parser;
  addOptions(parser);
  // Ends the process by itself after `--help` or on an unknown option.
  parser.process(application);
  try {
    Server server(optionsOf(parser));
    for (const QString& rule : parser.values("fail")) server.faults().add(rule);
    endOnSignals();
    if (parser.isSet("with-input")) endWithInput();
    std::printf("%s\n", qUtf8Printable(server.address()));
    // Output to a pipe is buffered in blocks, so without this a program waiting for the address
    // would not get it while the server runs.
    std::fflush(stdout);
    return QCoreApplication::exec();
  } catch (const platform::Error& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
