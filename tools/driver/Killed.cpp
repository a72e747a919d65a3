#include "Killed.h"

#include <QDir>
#include <filesystem>

namespace driver {

void killed(const QString& folder, const std::function<void()>& end) {
  const std::string present = QDir::cleanPath(folder).toStdString();
  const std::string kept = present + ".kept";
  std::filesystem::create_directories(present);
  std::filesystem::copy(present, kept, std::filesystem::copy_options::recursive);
  end();
  std::filesystem::remove_all(present);
  std::filesystem::rename(kept, present);
}

}  // namespace driver
