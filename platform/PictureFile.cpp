#include "platform/PictureFile.h"

#include <QDataStream>
#include <QImage>
#include <algorithm>

#include "platform/Error.h"
#include "platform/net/Address.h"

namespace platform {

// A data stream of Qt's: for each picture its place on the sheet and its PNG.
PictureFile::PictureFile(const QString& path) : file_(Address::resolve(path).location) {
  if (!file_.open(QIODevice::ReadOnly)) throw Error("There is no sheet " + path);
  QDataStream stream(&file_);
  while (!stream.atEnd()) {
    Picture picture{};
    stream >> picture.place >> picture.length;
    picture.offset = file_.pos();
    const int length = static_cast<int>(picture.length);
    if (stream.status() != QDataStream::Ok || stream.skipRawData(length) != length) {
      throw Error("The sheet is cut off: " + path);
    }
    pictures_.push_back(picture);
  }
}

Ref<Pixels> PictureFile::part(const QRect& area) {
  const auto picture = std::ranges::find_if(
      pictures_, [&](const Picture& each) { return each.place.intersects(area); });
  if (picture == pictures_.end()) return make<Pixels>(area.width(), area.height(), true, 0);
  file_.seek(picture->offset);
  const QImage content = Pixels::unpack(file_.read(picture->length));
  return make<Pixels>(
      picture->place == area ? content : content.copy(area.translated(-picture->place.topLeft())));
}

}  // namespace platform
