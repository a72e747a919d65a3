/*
 * Copies a folder aside, runs the given ending and puts the copy back, so whatever the ending
 * wrote there is gone.
 */
#include "Killed.h"

#include <QDir>
#include <filesystem>

#include "platform/net/Network.h"

namespace driver {

void killed(const QString& folder, const std::function<void()>& end) {
  // Without a trailing slash, `.kept` names a sibling and not a folder inside this one.
  const std::string present = QDir::cleanPath(folder).toStdString();
  const std::string kept = present + ".kept";
  std::filesystem::create_directories(present);
  std::filesystem::copy(present, kept, std::filesystem::copy_options::recursive);
  end();
  // `rename` can't replace a folder that still holds files.
  std::filesystem::remove_all(present);
  std::filesystem::rename(kept, present);
}

void killedGame(const QString& folder, const std::function<void()>& end) {
  killed(folder, [&] {
    platform::Network::get().setReachable(false);
    end();
  });
}

}  // namespace driver
