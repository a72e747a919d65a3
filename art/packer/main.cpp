/*
 * Command line front end of the packer: loads the drawings and the catalogue of pictures, then
 * packs them into a folder, or shows, prints or lists them, as the second argument says. run()
 * chooses the action and gives the exit code. Exceptions from the steps end in main(), which
 * prints the message and returns 1, while too few arguments return 2.
 */
#include <QDir>
#include <QLockFile>
#include <cstdio>
#include <map>
#include <stdexcept>

#include "ContactSheet.h"
#include "Packer.h"

namespace {

const char* const kUsage =
    "art_packer ART RESOURCES\n"
    "  Packs the drawings below the folder ART into the folder RESOURCES.\n"
    "art_packer ART --show FILE.png [--density N] [--on COLOUR] ATLAS[/NAME]...\n"
    "  Draws all pictures whose names begin like this side by side, with their names.\n"
    "art_packer ART --svg ATLAS/NAME\n"
    "  Prints a picture as plain SVG.\n"
    "art_packer ART --missing\n"
    "  Lists the pictures that are not drawn yet.\n";

QList<art::Picture> missing(const art::Sources& sources, const QList<art::Picture>& pictures) {
  QList<art::Picture> result;
  for (const art::Picture& picture : pictures) {
    if (!sources.has(picture)) result += picture;
  }
  return result;
}

void reportMissing(const QList<art::Picture>& pictures) {
  if (pictures.isEmpty()) return;
  // A sorted map, so the atlases are listed by name, in the same order on each run.
  std::map<QString, int> counts;
  for (const art::Picture& picture : pictures) ++counts[picture.atlas];
  std::printf("%d pictures are not drawn yet:", static_cast<int>(pictures.size()));
  for (const auto& [atlas, count] : counts) std::printf(" %s %d", qPrintable(atlas), count);
  std::printf("\n");
}

void printSvg(const art::Sources& sources, const QList<art::Picture>& pictures,
              const QString& name) {
  for (const art::Picture& picture : pictures) {
    // Prints nothing if no picture has this name. That includes a call without a name, since the
    // compared text has at least the slash.
    if (picture.atlas + '/' + picture.name == name) std::puts(sources.svg(picture, 1).constData());
  }
}

int run(const QStringList& arguments) {
  if (arguments.size() < 2) {
    std::fputs(kUsage, stderr);
    return 2;
  }
  const QString& folder = arguments[0];
  const art::Sources sources(folder);
  const QList<art::Picture> pictures = art::readCatalogue(folder + "/catalogue.tsv");
  if (arguments[1] == "--show") {
    art::showPictures(sources, pictures, arguments.mid(2));
  } else if (arguments[1] == "--svg") {
    printSvg(sources, pictures, arguments.value(2));
  } else if (arguments[1] == "--missing") {
    for (const art::Picture& picture : missing(sources, pictures)) {
      std::printf("%s/%s\n", qPrintable(picture.atlas), qPrintable(picture.name));
    }
  } else {
    // Two builds may share the folder.
    QDir().mkpath(arguments[1]);
    // The folder has to exist before the lock file can be created in it. The lock is held until
    // the end of this block, also when packing throws, because the destructor releases it.
    QLockFile lock(arguments[1] + "/.packing");
    lock.lock();
    art::Packer(sources, pictures, arguments[1]).pack();
    reportMissing(missing(sources, pictures));
  }
  return 0;
}

}  // namespace

int main(int count, char** values) {
  QStringList arguments;
  // Skips the program's own name, so that arguments[0] is the folder ART.
  for (int i = 1; i < count; ++i) arguments += QString::fromLocal8Bit(values[i]);
  try {
    return run(arguments);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
