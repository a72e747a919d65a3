#pragma once

#include "platform/Pixels.h"

class QFile;

namespace platform {

// A sheet of the application's pictures, from which others are cut. The file holds them one by one,
// so that only what is asked for is unpacked. It stays open: a build may put another in its place
// while the game runs.
class PictureFile : public Object {
 public:
  // Throws when there is no such sheet.
  explicit PictureFile(const QString& path);

  // The picture that lies in the area, cut or with transparent edges where it measures less. Made
  // when it is first looked at.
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
