// Packs the pictures: art/pictures/*.xml -> atlases, clips and single files below the resources.
//
//   pack ART RESOURCES                what has changed since the last time
//   pack ART RESOURCES --sheet A.png  and a contact sheet of one atlas

#include <QBuffer>
#include <QCryptographicHash>
#include <QDir>
#include <QFile>
#include <QGuiApplication>
#include <QPainter>
#include <QSaveFile>
#include <QXmlStreamWriter>
#include <atomic>
#include <cmath>
#include <cstdio>
#include <functional>
#include <map>
#include <mutex>
#include <thread>

#include "Catalogue.h"
#include "Painter.h"
#include "Template.h"

namespace {

// A sheet pixel fits one design pixel at this many to one; the game doubles every picture.
double sharpnessOf(const QString& container) {
  // These are stored without a scale, so they keep their design size.
  if (container == "files" || container == "embedded pictures" || container == "clips") return 1;
  // Backdrops are soft; what has letters and edges stays sharp on large screens.
  const QStringList soft{"TableSelect_Atlas", "TableUnlockDialogs_Assets1_Atlas",
                         "Explosion_Anim_Atlas"};
  // Backdrops get 1, which packAtlas writes as a scale of 0.5000010; the others get 1.5, written
  // as 0.3333343.
  return soft.contains(container) ? 1 : 1.5;
}

struct Source {
  QByteArray svg;
  int width;
  int height;
};

// pack fills frames with one source for each frame; images stays empty until renderAll, which adds
// them in the same order.
struct Picture {
  Wanted wanted;
  QList<Source> frames;
  QList<QImage> images;
};

QByteArray placeholder(const Wanted& wanted, double scale) {
  // Fits the name into the width: 20 letters on 100 units give size 8, while 4 letters count as 6
  // and would give 26.7, which is cut to 24.
  const double size =
      std::clamp(wanted.width / std::max<double>(wanted.name.size(), 6) * 1.6, 5.0, 24.0);
  // The name goes in last, so a percent sign in it isn't taken for a place to fill. Escaping keeps
  // the XML readable when a name has angle brackets or ampersands.
  return QString(
             "<svg xmlns='http://www.w3.org/2000/svg' width='%1' height='%2' viewBox='0 0 %3 %4'>"
             "<rect x='1' y='1' width='%5' height='%6' rx='6' fill='#51606e' stroke='#93a4b3'/>"
             "<text x='50%' y='55%' fill='white' font-size='%7' text-anchor='middle' "
             "font-family='sans-serif'>%8</text></svg>")
      .arg(wanted.width * scale)
      .arg(wanted.height * scale)
      .arg(wanted.width)
      .arg(wanted.height)
      .arg(wanted.width - 2)
      .arg(wanted.height - 2)
      .arg(size)
      .arg(wanted.name.toHtmlEscaped())
      .toUtf8();
}

// Every picture that somebody has drawn, by container and name. "name*" draws all that begin so.
class Drawings {
 public:
  explicit Drawings(const QString& folder) {
    for (const QString& name : QDir(folder).entryList({"*.xml"}, QDir::Files, QDir::Name)) {
      QFile file(folder + u'/' + name);
      QDomDocument document;
      QString error;
      int line = 0;
      if (!file.open(QIODevice::ReadOnly) || !document.setContent(&file, false, &error, &line)) {
        throw std::runtime_error(
            QString("%1, line %2: %3").arg(name).arg(line).arg(error).toStdString());
      }
      // Keeps the trees that the elements in byName_ are part of.
      documents_ += document;
      const QDomElement root = document.documentElement();
      for (QDomElement picture = root.firstChildElement("picture"); !picture.isNull();
           picture = picture.nextSiblingElement("picture")) {
        // A picture's own atlas goes before that of its file. Files come in order of name, and of
        // two drawings with one key the later replaces the earlier.
        byName_.insert(
            picture.attribute("atlas", root.attribute("atlas")) + u'|' + picture.attribute("name"),
            picture);
      }
    }
  }

  // The part of the name that the star stands for goes to `rest`.
  QDomElement find(const Wanted& wanted, QString& rest) const {
    const QString key = wanted.container + u'|' + wanted.name;
    // An exact name wins over a star, and leaves rest as it was.
    if (byName_.contains(key)) return byName_[key];
    // A hash has no fixed order, so star names must not overlap, or either drawing could be found.
    for (auto drawing = byName_.begin(); drawing != byName_.end(); ++drawing) {
      if (!drawing.key().endsWith(u'*') || !key.startsWith(drawing.key().chopped(1))) continue;
      // For "A|card_*" and the key "A|card_07" this is "07".
      rest = key.mid(drawing.key().size() - 1);
      return *drawing;
    }
    return {};
  }

 private:
  QList<QDomDocument> documents_;
  QHash<QString, QDomElement> byName_;
};

void write(const QString& path, const QByteArray& data) {
  QDir().mkpath(QFileInfo(path).path());
  QSaveFile file(path);
  if (!file.open(QIODevice::WriteOnly) || file.write(data) != data.size() || !file.commit()) {
    throw std::runtime_error(("Cannot write " + path).toStdString());
  }
}

QByteArray png(const QImage& image) {
  QByteArray data;
  QBuffer buffer(&data);
  buffer.open(QIODevice::WriteOnly);
  // PNG stores colours without premultiplied alpha. It loses nothing, so 60 sets only how hard it
  // compresses.
  image.convertToFormat(QImage::Format_ARGB32).save(&buffer, "PNG", 60);
  return data;
}

// Each thread takes the next index until none is left, so a picture belongs to one thread and its
// images need no lock. Images are appended, so a picture must pass through here only once.
void renderAll(std::vector<Picture*>& pictures) {
  std::atomic<std::size_t> next = 0;
  std::mutex lock;
  std::string failure;
  std::vector<std::thread> threads;
  // The number of cores is 0 when unknown.
  for (unsigned i = 0; i < std::max(std::thread::hardware_concurrency(), 1u); ++i) {
    threads.emplace_back([&] {
      for (std::size_t at = next++; at < pictures.size(); at = next++) {
        Picture& picture = *pictures[at];
        // An exception that left the thread would end the program. It is noted instead, the last
        // one wins, and the other pictures are still rendered.
        try {
          for (const Source& frame : picture.frames)
            picture.images += render(frame.svg, frame.width, frame.height);
        } catch (const std::exception& error) {
          const std::lock_guard guard(lock);
          failure = (picture.wanted.name + ": ").toStdString() + error.what();
        }
      }
    });
  }
  for (std::thread& thread : threads) thread.join();
  if (!failure.empty()) throw std::runtime_error(failure);
}

// The smallest box around all pixels that aren't fully transparent, found row by row from both
// ends.
QRect visibleBox(const QImage& image) {
  QRect box;
  for (int y = 0; y < image.height(); ++y) {
    const QRgb* line = reinterpret_cast<const QRgb*>(image.constScanLine(y));
    int first = 0;
    while (first < image.width() && qAlpha(line[first]) == 0) ++first;
    if (first == image.width()) continue;
    // The search backwards needs no lower bound: first is a visible pixel, so it stops there at
    // the latest.
    int last = image.width() - 1;
    while (qAlpha(line[last]) == 0) --last;
    box |= QRect(QPoint(first, y), QPoint(last, y));
  }
  // An empty picture still gets one pixel, so that it has an entry of its own.
  return box.isNull() ? QRect(0, 0, 1, 1) : box;
}

// Rows of pictures, the highest first; one pixel between them.
void packAtlas(const QString& name, std::vector<Picture*>& pictures, const QString& resources) {
  struct Part {
    const Picture* picture;
    QRect box;
    QPoint at;
  };
  std::vector<Part> parts;
  double area = 0;
  int widest = 0;
  for (const Picture* picture : pictures) {
    parts.push_back({picture, visibleBox(picture->images[0]), {}});
    area += (parts.back().box.width() + 1.0) * (parts.back().box.height() + 1);
    widest = std::max(widest, parts.back().box.width());
  }
  // Stable, so pictures of equal height keep the catalogue's order and the sheet comes out alike
  // at every run.
  std::stable_sort(parts.begin(), parts.end(),
                   [](const Part& a, const Part& b) { return a.box.height() > b.box.height(); });
  // The first term fits the widest part with a pixel on either side. The second aims at a square
  // with a tenth to spare: ten parts of 99 by 99 have an area of 100000 with their gaps and give
  // 347, so three stand in a row.
  const int width = std::max(widest + 2, static_cast<int>(std::sqrt(area) * 1.1));
  QPoint at(1, 1);
  int row = 0;
  for (Part& part : parts) {
    if (at.x() + part.box.width() + 1 > width) {
      // With the sizes above, the second row starts at 1 + 99 + 1 = 101.
      at = QPoint(1, at.y() + row + 1);
      row = 0;
    }
    part.at = at;
    at.rx() += part.box.width() + 1;
    row = std::max(row, part.box.height());
  }
  QImage sheet(width, at.y() + row + 1, QImage::Format_ARGB32_Premultiplied);
  sheet.fill(Qt::transparent);
  QPainter painter(&sheet);
  painter.setCompositionMode(QPainter::CompositionMode_Source);

  QByteArray descriptor;
  QXmlStreamWriter xml(&descriptor);
  xml.setAutoFormatting(true);
  xml.writeStartDocument();
  xml.writeStartElement("TextureAtlas");
  xml.writeAttribute("imagePath", name + ".png");
  // A little up, so that a size does not lose its last pixel to rounding.
  xml.writeAttribute("scale", QString::number(0.5 / sharpnessOf(name) + 1e-6, 'f', 7));
  const auto number = [&](const char* key, int value) {
    xml.writeAttribute(key, QString::number(value));
  };
  for (const Part& part : parts) {
    const QImage& image = part.picture->images[0];
    painter.drawImage(part.at, image, part.box);
    xml.writeEmptyElement("SubTexture");
    xml.writeAttribute("name", part.picture->wanted.name);
    number("x", part.at.x());
    number("y", part.at.y());
    number("width", part.box.width());
    number("height", part.box.height());
    if (part.box == image.rect()) continue;
    // Where the whole picture begins, seen from the trimmed part: with 5 empty columns on the
    // left, frameX is -5.
    number("frameX", -part.box.x());
    number("frameY", -part.box.y());
    number("frameWidth", image.width());
    number("frameHeight", image.height());
  }
  xml.writeEndDocument();
  // The painter has to let go of the sheet before it is encoded.
  painter.end();
  write(resources + "/atlases/" + name + ".png", png(sheet));
  write(resources + "/atlases/" + name + ".xml", descriptor);
}

// Clips go into one bundle; see art/README.md for its form.
void packClips(const std::vector<Picture*>& pictures, const QString& resources) {
  // Offsets in the index count from the start of contents, not of the file.
  QByteArray contents;
  QString index = "{\"symbols\":[";
  for (const Picture* picture : pictures) {
    // A bracket at the end means that this is the first entry, which takes no comma.
    index += QString("%1{\"name\":\"%2\",\"kind\":\"clip\",\"frames\":[")
                 .arg(index.endsWith(u'[') ? "" : ",", picture->wanted.name);
    for (const QImage& image : picture->images) {
      const QByteArray data = png(image);
      index += QString("%1{\"offset\":%2,\"length\":%3}")
                   .arg(index.endsWith(u'[') ? "" : ",")
                   .arg(contents.size())
                   .arg(data.size());
      contents += data;
    }
    index += "]}";
  }
  const QByteArray head = (index + "]}").toUtf8();
  QByteArray length;
  // The length of the head in bytes, lowest first: 300 becomes 2c 01 00 00.
  for (int i = 0; i < 4; ++i) length += static_cast<char>(head.size() >> (8 * i) & 0xff);
  // Contents start at byte 12 plus the head's length, where offset 0 lies.
  write(resources + "/clips.bundle", "DER2BNDL" + length + head + contents);
}

void packContainer(const QString& name, std::vector<Picture*>& pictures, const QString& resources) {
  renderAll(pictures);
  if (name == "clips") return packClips(pictures, resources);
  if (name != "files" && name != "embedded pictures") return packAtlas(name, pictures, resources);
  for (const Picture* picture : pictures) {
    // A name in "files" is already the path with its ending; embedded pictures get folder and
    // ending here.
    const QString path =
        name == "files" ? picture->wanted.name : "embedded/" + picture->wanted.name + ".png";
    write(resources + u'/' + path, png(picture->images[0]));
  }
}

// All pictures of an atlas with their names, on felt, for people to look at.
void contactSheet(const QString& file, std::vector<Picture*>& pictures) {
  const int width = 1500;
  QImage sheet(width, 6000, QImage::Format_ARGB32_Premultiplied);
  sheet.fill(QColor(0x2b5a44));
  QPainter painter(&sheet);
  painter.setPen(Qt::white);
  QPoint at(8, 8);
  int row = 0;
  for (const Picture* picture : pictures) {
    // Takes a frame a third of the way in, the fifth of 12 and the only one of a still, and brings
    // it back to its design width.
    const QImage image = picture->images[picture->images.size() / 3].scaledToWidth(
        std::min(picture->wanted.width, width - 20), Qt::SmoothTransformation);
    if (at.x() + image.width() + 8 > width) {
      at = QPoint(8, at.y() + row + 22);
      row = 0;
    }
    painter.drawImage(at, image);
    painter.drawText(QRect(at.x(), at.y() + image.height(), std::max(image.width(), 30), 14),
                     Qt::AlignLeft, picture->wanted.name.section(u'/', -1));
    at.rx() += image.width() + 10;
    row = std::max(row, image.height());
  }
  painter.end();
  sheet.copy(0, 0, width, std::min(at.y() + row + 24, 6000)).save(file);
}

int pack(const QStringList& arguments) {
  const QString art = arguments.value(1);
  const QString resources = arguments.value(2);
  const Template pieces(art + "/pieces.xml");
  const Drawings drawings(art + "/pictures");
  std::map<QString, std::vector<Picture>> containers;
  int missing = 0;
  for (const Wanted& wanted : readCatalogue(art + "/catalogue.tsv")) {
    // A name with a range or a placeholder stands for several files.
    QList<Wanted> each{wanted};
    if (wanted.name.contains("<number>")) {
      each.clear();
      // Makes 12 pictures, numbered from 1, each with a drawing looked up for itself.
      for (int i = 1; i <= 12; ++i) {
        each += wanted;
        each.last().name.replace("<number>", QString::number(i));
      }
    }
    for (const Wanted& one : each) {
      Picture picture{one, {}, {}};
      QString rest;
      const QDomElement drawing = drawings.find(one, rest);
      if (drawing.isNull()) ++missing;
      const double scale = sharpnessOf(one.container);
      // Rounded up so that no part of a pixel is cut: 33 at 1.5 is 49.5 and takes 50.
      const int width = static_cast<int>(std::ceil(one.width * scale));
      const int height = static_cast<int>(std::ceil(one.height * scale));
      for (int frame = 0; frame < one.frames; ++frame) {
        // For a star drawing, rest is the text and n its number: "07" gives 7. Text that is no
        // number gives 0.
        Template::Values values{{"rest", rest},
                                {"n", QString::number(rest.toInt())},
                                {"frame", QString::number(frame)},
                                {"frames", QString::number(one.frames)}};
        picture.frames +=
            Source{drawing.isNull() ? placeholder(one, scale)
                                    : pieces.expand(drawing, one.width, one.height, scale, values),
                   width, height};
      }
      containers[one.container].push_back(picture);
    }
  }
  const bool wantsSheet = arguments.value(3) == "--sheet";
  const QString sheetOf = QFileInfo(arguments.value(4)).completeBaseName();
  for (auto& [name, pictures] : containers) {
    // Covers names and finished SVG, so it notices new sizes, pieces and drawings, but not changes
    // in this program. Removing the stamp makes the next run pack again.
    QCryptographicHash hash(QCryptographicHash::Sha1);
    std::vector<Picture*> all;
    for (Picture& picture : pictures) {
      hash.addData(picture.wanted.name.toUtf8());
      for (const Source& frame : picture.frames) hash.addData(frame.svg);
      all.push_back(&picture);
    }
    const QString stamp = resources + "/.packed/" + name;
    QFile before(stamp);
    const bool same = before.open(QIODevice::ReadOnly) && before.readAll() == hash.result().toHex();
    if (!same) {
      std::printf("Packing %s (%zu)\n", qPrintable(name), all.size());
      packContainer(name, all, resources);
      // Written last, so a failure before it leaves the old stamp and the next run tries again.
      write(stamp, hash.result().toHex());
    }
    if (wantsSheet && sheetOf == name) {
      // Otherwise packContainer has rendered them, and a second pass would add the images twice.
      if (same) renderAll(all);
      contactSheet(arguments.value(4), all);
    }
  }
  if (missing > 0) std::printf("Pictures not drawn yet: %d\n", missing);
  return 0;
}

}  // namespace

int main(int argc, char** argv) {
  QStringList arguments;
  for (int i = 0; i < argc; ++i) arguments += QString::fromLocal8Bit(argv[i]);
  if (arguments.size() < 3) {
    std::fprintf(stderr, "Usage: pack ART RESOURCES [--sheet ATLAS.png]\n");
    return 2;
  }
  // Must be set before the application is made, which then needs no display. Drawing text on the
  // contact sheet needs the application for its fonts.
  qputenv("QT_QPA_PLATFORM", "offscreen");
  const QGuiApplication application(argc, argv);
  try {
    return pack(arguments);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
