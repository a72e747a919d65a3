// Draws pages of widgets for people to look at, each at several screen sizes.

#include <QCommandLineParser>
#include <QDir>
#include <QGuiApplication>
#include <QImage>
#include <cstdio>

#include "client/assets/EmbeddedAssets.h"
#include "kit/rireveVuredInitiator/Brislo.h"
#include "pages.h"
#include "platform/Runtime.h"

namespace {

// The name is both the argument on the command line and the first part of the picture's file name.
struct Entry {
  QString name;
  void (*draw)(Page&);
};

// Pages are drawn in this order, whatever the order of the arguments.
const QList<Entry> kPages{{"widgets", widgetsPage}, {"alignment", alignmentPage},
                          {"gold", goldPage},       {"controls", controlsPage},
                          {"dialogs", dialogsPage}, {"avatars", avatarsPage},
                          {"header", headerPage}};
// The shapes differ as well as the sizes: 3:2, 16:9 and 20:9.
const QList<QSize> kScreens{{1200, 800}, {1920, 1080}, {2400, 1080}};

// Returns why it failed, or an empty string.
QString draw(const Entry& entry, const QSize& screen, const QDir& folder) {
  // Every picture gets a runtime and a stage of its own, so no objects of an earlier page are on
  // it.
  platform::Runtime::Options options;
  options.steppedClock = true;
  options.width = screen.width();
  options.height = screen.height();
  options.log = folder.filePath("log.txt");
  platform::Runtime runtime(options);
  bool ready = false;
  kit::rireveVuredInitiator::Brislo::init(&runtime.stage(), "settings.xml",
                                          platform::callback([&] { ready = true; }), "CUSTOM",
                                          {"BrisloGuiModule"});
  // The kit reports through the callback that it is ready, and the clock is stepped until then.
  // Assets and pages follow after that.
  if (!runtime.stepUntil([&] { return ready; })) return "The kit does not start";
  der2::assets::EmbeddedAssets::init();
  Page page(runtime.stage());
  entry.draw(page);
  QImage picture;
  // No time passes between drawing and rendering. A page that wants to show movement steps the
  // clock itself.
  runtime.stage().render(picture);
  // For example "gold-1200x800.png".
  const QString file = folder.filePath(
      QString("%1-%2x%3.png").arg(entry.name).arg(screen.width()).arg(screen.height()));
  return picture.save(file) ? QString() : "Cannot write " + file;
}

}  // namespace

int main(int argc, char** argv) {
  // Has to come before the application object, which chooses its platform plugin when it is
  // constructed. The offscreen plugin needs no display.
  qputenv("QT_QPA_PLATFORM", "offscreen");
  const QGuiApplication application(argc, argv);
  QStringList names;
  for (const Entry& entry : kPages) names += entry.name;
  QCommandLineParser arguments;
  arguments.setApplicationDescription("Draws pages of widgets as PNG files, to look at.");
  arguments.addHelpOption();
  arguments.addPositionalArgument("folder", "Where the pictures go.");
  arguments.addPositionalArgument("pages", "All, or some of: " + names.join(", "), "[page...]");
  arguments.process(application);
  QStringList wanted = arguments.positionalArguments();
  if (wanted.isEmpty()) arguments.showHelp(2);
  // Takes the folder off the list, so that what remains are page names.
  const QDir folder(wanted.takeFirst());
  // Checks all names before anything is drawn. showHelp() ends the process, so a misspelt name
  // leaves no pictures behind.
  for (const QString& page : std::as_const(wanted)) {
    if (!names.contains(page)) arguments.showHelp(2);
  }
  folder.mkpath(".");
  for (const Entry& entry : kPages) {
    // Without names every page is drawn.
    if (!wanted.isEmpty() && !wanted.contains(entry.name)) continue;
    for (const QSize& screen : kScreens) {
      const QString error = draw(entry, screen, folder);
      if (error.isEmpty()) continue;
      // The first failure ends the run, and pictures written before it stay in the folder.
      std::fprintf(stderr, "%s: %s\n", qPrintable(entry.name), qPrintable(error));
      return 1;
    }
  }
  return 0;
}
