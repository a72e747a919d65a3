#pragma once

#include "platform/Pixels.h"

class QFile;

namespace platform {

// A sheet of the application's pictures. The file stores them one by one, so that only those in use
// are unpacked. It stays open: a build may replace it while the game runs.
class PictureFile : public Object {
 public:
  // Throws when there is no such sheet.
  explicit PictureFile(const QString& path);

  // A part of the sheet, transparent where there is no picture. It is unpacked when it is first
  // used.
  Ref<Pixels> cut(const Cut& cut) const;

 private:
  struct Picture {
    QRect place;
    qint64 offset;
    quint32 length;
  };

  const std::shared_ptr<QFile> file_;
  std::vector<Picture> pictures_;
};

}  // namespace platform
