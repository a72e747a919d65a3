// The game in its window.

#include <QCommandLineParser>
#include <QGuiApplication>
#include <cstdio>

#include "client/Document.h"
#include "platform/Runtime.h"

namespace {

// "1200x800"; an empty size for anything else.
QSize sizeOf(const QString& text) {
  const QStringList sides = text.split(u'x');
  if (sides.size() != 2) return {};
  const QSize size(sides[0].toInt(), sides[1].toInt());
  return size.width() >= 320 && size.height() >= 200 ? size : QSize();
}

}  // namespace

int main(int argc, char** argv) {
  // Positions are real pixels of the screen: the system must not scale them.
  if (qEnvironmentVariableIsEmpty("QT_ENABLE_HIGHDPI_SCALING")) {
    qputenv("QT_ENABLE_HIGHDPI_SCALING", "0");
  }
  const QGuiApplication application(argc, argv);
  QGuiApplication::setApplicationName("der2");

  QCommandLineParser arguments;
  arguments.setApplicationDescription("Der 2, a Big Two card game for four.");
  arguments.addHelpOption();
  arguments.addOptions(
      {{"server", "Play on this server instead of the configured one.", "host:lobby port:web port"},
       {"size", "Size of the window; the design is made for 1200x800.", "WxH", "1200x800"},
       {"storage", "Folder for logins and options.", "folder"},
       {"locale", "Language of the device, such as en_GB.", "code"},
       {"source", "Campaign that brought the player.", "name"},
       {"bonus", "Key of a bonus link to claim.", "key"}});
  arguments.process(application);

  const QSize size = sizeOf(arguments.value("size"));
  if (size.isEmpty()) {
    std::fprintf(stderr, "--size takes a width and a height, such as 1200x800.\n");
    return 2;
  }
  if (arguments.isSet("server")) qputenv("DER2_SERVER", arguments.value("server").toUtf8());

  platform::Runtime::Options options;
  options.width = size.width();
  options.height = size.height();
  options.storage = arguments.value("storage");
  options.locale = arguments.value("locale");
  platform::Runtime runtime(options);
  const platform::Value launch = platform::Value::object();
  for (const auto& [option, name] : {std::pair("source", "source"), {"bonus", "bonusKey"}}) {
    if (arguments.isSet(option)) launch.set(name, arguments.value(option));
  }
  runtime.services().native->invoke(launch);
  runtime.setDocument(der2::createDocument());
  return runtime.run();
}
