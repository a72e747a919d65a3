#include "platform/PictureFile.h"

#include <QDataStream>
#include <QFile>
#include <QImage>
#include <algorithm>

#include "platform/Error.h"
#include "platform/net/Address.h"

namespace platform {

// A data stream of Qt's: for each picture its place on the sheet and its PNG.
PictureFile::PictureFile(const QString& path) : path_(Address::resolve(path).location) {
  QFile file(path_);
  if (!file.open(QIODevice::ReadOnly)) throw Error("There is no sheet " + path);
  QDataStream stream(&file);
  while (!stream.atEnd()) {
    Picture picture{};
    stream >> picture.place >> picture.length;
    picture.offset = file.pos();
    const int length = static_cast<int>(picture.length);
    if (stream.status() != QDataStream::Ok || stream.skipRawData(length) != length) {
      throw Error("The sheet is cut off: " + path);
    }
    pictures_.push_back(picture);
  }
}

Ref<Pixels> PictureFile::cut(const Cut& cut) const {
  const auto found = std::ranges::find_if(
      pictures_, [&](const Picture& each) { return each.place.intersects(cut.area); });
  if (found == pictures_.end()) {
    return make<Pixels>(cut.ground.width(), cut.ground.height(), true, 0);
  }
  const auto part = [path = path_, picture = *found, area = cut.area] {
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly) || !file.seek(picture.offset)) {
      throw Error("The sheet cannot be read any more: " + path);
    }
    const QImage content = Pixels::unpack(file.read(picture.length));
    return picture.place == area ? content
                                 : content.copy(area.translated(-picture.place.topLeft()));
  };
  return Pixels::cut(part, cut, Pixels::Makes::Again);
}

}  // namespace platform
