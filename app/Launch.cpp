#include "Launch.h"

#include <QFile>
#include <QGuiApplication>
#include <QIcon>
#include <QRegularExpression>
#include <QScreen>
#include <QStandardPaths>
#include <QUuid>
#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "client/Document.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/main/view/buyPremium/PremiumPackages.h"
#include "client/setting/GameSettings.h"
#include "devlibs/logger/Logger.h"
#include "devlibs/logger/TraceLoggerListener.h"
#include "platform/Window.h"

namespace {

// Reads a size such as "1200x800"; an empty one for anything else.
QSize sizeOf(const QString& text) {
  const QStringList sides = text.split(u'x');
  if (sides.size() != 2) return {};
  const QSize size(sides[0].toInt(), sides[1].toInt());
  const bool isScreen = size.expandedTo({320, 200}) == size && size.boundedTo({7680, 4320}) == size;
  return isScreen ? size : QSize();
}

[[noreturn]] void refuse(const char* what) {
  std::fprintf(stderr, "%s\n", what);
  std::exit(2);
}

// The design's size, or as much as fits on the screen with a title bar, in device pixels. The
// highest pixel ratio of all screens counts.
QSize sizeOn(const QScreen& screen) {
  constexpr int kTitle = 40;
  const QSize design(1200, 800);
  const QSize room = screen.availableSize() - QSize(0, kTitle);
  return design.scaled(room.boundedTo(design), Qt::KeepAspectRatio) * qGuiApp->devicePixelRatio();
}

// The product as the game's shop has it, such as "Chips XS for 4.99 USD".
QString describeProduct(const QString& id) {
  const auto* shop = der2::common::model::premium::PremiumProxy::current();
  if (!shop) return "this";
  auto packages = shop->chipsPackages() + shop->coinsPackages() + shop->comboPackages();
  packages << shop->quickBuyTablePackage() << shop->ftdPackage();
  for (const auto& package : packages) {
    if (package && package->googleId == id)
      return package->title + " for " + der2::main::view::buyPremium::priceText(*package) + ' ' +
             package->currencyInfo.currency;
  }
  return "this offer";
}

// Without a screen, Qt ends the program with advice that does not help.
void explainNoScreen(QtMsgType type, const QMessageLogContext&, const QString& text) {
  if (type != QtFatalMsg) {
    std::fprintf(stderr, "%s\n", qUtf8Printable(text));
    return;
  }
  std::fputs(
      "The window cannot be opened: no screen answers where DISPLAY or WAYLAND_DISPLAY points.\n"
      "Wayland without Xwayland needs one more package: sudo apt-get install qt6-wayland\n",
      stderr);
  std::_Exit(1);
}

}  // namespace

Launch::Launch(const QString& description) : createDocument(der2::createDocument) {
  arguments.setApplicationDescription(description);
  arguments.addHelpOption();
  arguments.addOptions(
      {{"server", "Play on this server instead of the configured one.", "host:lobby port:web port"},
       {"size", "Size of the screen; the design is made for 1200x800.", "WxH"},
       {"storage", "Folder for logins and options.", "folder"},
       {"locale", "Language of the device, such as en_GB.", "code"},
       {"source", "Campaign that brought the player.", "name"},
       {"bonus", "Key of a bonus link to claim.", "key"},
       {"log", "File for the log, in place of the error output.", "file"},
       {"phone",
        "Simulate a phone with a store that takes play money, ads, a rating prompt and a social "
        "network."}});
}

platform::Runtime::Options Launch::read() {
  arguments.process(*QCoreApplication::instance());
  if (arguments.isSet("size")) size = sizeOf(arguments.value("size"));
  if (size.isEmpty())
    refuse("--size takes a width and a height from 320x200 to 7680x4320, such as 1200x800.");
  if (arguments.isSet("server")) {
    static const QRegularExpression address("^[^:/\\s]+(:[0-9]{1,5}){2}$");
    const QString server = arguments.value("server");
    if (!address.match(server).hasMatch())
      refuse("--server takes host:lobby port:web port, such as 127.0.0.1:8800:8080.");
    qputenv("DER2_SERVER", server.toUtf8());
  }
  if (arguments.isSet("phone")) {
    simulated::Phone::giveIds();
    phone.store->device = u' ' + QUuid::createUuid().toString(QUuid::Id128);
  }
  platform::Runtime::Options options;
  options.width = size.width();
  options.height = size.height();
  options.storage = arguments.value("storage");
  options.locale = arguments.value("locale");
  if (!options.locale.isEmpty()) phone.network->user.set("locale", options.locale);
  options.log = arguments.value("log");
  // Empties the log. It is not removed, since it may be a device.
  QFile::resize(options.log, 0);
  return options;
}

void Launch::start(platform::Runtime& runtime) const {
  if (arguments.isSet("phone")) phone.plugInto(runtime.services());
  // The game's messages for developers also go to the log.
  logger::Logger::getInstance().addListener(std::make_shared<logger::TraceLoggerListener>());
  const platform::Value named = platform::Value::object();
  if (arguments.isSet("source")) named.set("source", arguments.value("source"));
  if (arguments.isSet("bonus")) named.set("bonusKey", arguments.value("bonus"));
  runtime.services().native->invoke(named);
  runtime.setDocument(createDocument());
}

int playInWindow(int argc, char** argv, const QString& name, const QString& description,
                 const Launch::CreateDocument& createDocument) {
  const QtMessageHandler usual = qInstallMessageHandler(explainNoScreen);
  const QGuiApplication application(argc, argv);
  qInstallMessageHandler(usual);
  QGuiApplication::setApplicationName(name);
  Launch launch(description);
  launch.createDocument = createDocument;
  launch.size = sizeOn(*QGuiApplication::primaryScreen());
  platform::Runtime::Options options = launch.read();
  // The phone is a device of its own, with its own player.
  if (launch.arguments.isSet("phone")) {
    if (options.storage.isEmpty())
      options.storage = QStandardPaths::writableLocation(QStandardPaths::AppLocalDataLocation);
    options.storage += "/phone";
  }
  options.window = std::make_shared<platform::Window>(launch.size);
  // The layout needs a stage that is no higher than wide. `Window` centres it in a higher window.
  options.height = std::min(options.height, options.width);
  launch.phone.store->outcome = launch.phone.network->outcome = "asks";
  launch.phone.store->nameOf = describeProduct;
  int code = 0;
  do {
    platform::Runtime runtime(options);
    const QString pictures = runtime.options().resources + "/static/assets";
    QGuiApplication::setWindowIcon(QIcon(pictures + "/combo_ico.png"));
    launch.start(runtime);
    code = runtime.run();
  } while (code == der2::setting::GameSettings::RESTART);
  return code;
}
