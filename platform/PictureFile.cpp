/*
 * Indexes a sheet of pictures when it is opened and unpacks single ones on demand. The constructor
 * reads each picture's place and length but skips its data. `cut` looks up the picture for an area
 * and hands `Pixels` a function that reads and unpacks it.
 */
#include "platform/PictureFile.h"

#include <unistd.h>

#include <QDataStream>
#include <QFile>
#include <QImage>
#include <algorithm>

#include "platform/Error.h"
#include "platform/net/Address.h"

namespace platform {

// The file is a `QDataStream`: for each picture its place on the sheet, then its PNG.
PictureFile::PictureFile(const QString& path)
    : file_(std::make_shared<QFile>(Address::resolve(path).location)) {
  if (!file_->open(QIODevice::ReadOnly)) throw Error("There is no sheet " + path);
  QDataStream stream(file_.get());
  while (!stream.atEnd()) {
    Picture picture{};
    stream >> picture.place >> picture.length;
    picture.offset = file_->pos();
    const int length = static_cast<int>(picture.length);
    // Catches both a header that ends early and picture data shorter than announced.
    if (stream.status() != QDataStream::Ok || stream.skipRawData(length) != length) {
      throw Error("The sheet is cut off: " + path);
    }
    pictures_.push_back(picture);
  }
}

Ref<Pixels> PictureFile::cut(const Cut& cut) const {
  // A cut is served from one picture, the first in the file that overlaps the area.
  const auto found = std::ranges::find_if(
      pictures_, [&](const Picture& each) { return each.place.intersects(cut.area); });
  if (found == pictures_.end()) {
    return make<Pixels>(cut.ground.width(), cut.ground.height(), true, 0);
  }
  // Captures copies and shares the open file, so it can still run after this sheet is gone.
  const auto part = [file = file_, picture = *found, area = cut.area] {
    // `pread` leaves the file's position alone: other threads read from the same file.
    QByteArray data(picture.length, Qt::Uninitialized);
    if (pread(file->handle(), data.data(), picture.length, picture.offset) != data.size()) {
      throw Error("The sheet cannot be read any more: " + file->fileName());
    }
    const QImage content = Pixels::unpack(data);
    // Moves the area into the picture's own coordinates: with a picture at (100, 40), an area at
    // (110, 45) is copied from (10, 5).
    return picture.place == area ? content
                                 : content.copy(area.translated(-picture.place.topLeft()));
  };
  return Pixels::cut(part, cut, Pixels::Makes::Again);
}

}  // namespace platform
