#include "client/Document.h"

#include "platform/Bitmap.h"
#include "platform/Stage.h"
#include "platform/Xml.h"
#include "platform/net/Address.h"

using platform::make;
using platform::Ref;

namespace der2 {

namespace {

// A picture of an atlas, as large as the given width.
Ref<platform::Bitmap> pictureOf(const QString& atlas, const QString& name, double width) {
  const auto sheet = platform::readResource("atlases/" + atlas + ".png");
  const auto descriptor = platform::readResource("atlases/" + atlas + ".xml");
  if (!sheet || !descriptor) return make<platform::Bitmap>();
  const auto all = platform::Pixels::decode(*sheet);
  for (const platform::Xml& entry : platform::Xml::parse(*descriptor).children()) {
    if (entry.attribute(u"name") != name) continue;
    const auto number = [&](QStringView key) { return entry.attribute(key).toInt(); };
    const QRect place(number(u"x"), number(u"y"), number(u"width"), number(u"height"));
    const auto pixels = make<platform::Pixels>(place.width(), place.height(), true, 0);
    pixels->copyFrom(*all, place, {0, 0});
    const auto picture = make<platform::Bitmap>(pixels, "auto", true);
    picture->setScale(width / place.width());
    return picture;
  }
  return make<platform::Bitmap>();
}

// Stands before the game until its first screen is built: table and logo.
class Curtain : public platform::Container {
 public:
  Curtain() { addEventListener("addedToStage", platform::callback(this, &Curtain::build)); }

 private:
  void build() {
    addChild(pictureOf("LoadingScreen_Atlas", "loading BG", stage()->width()));
    const auto logo = pictureOf("LoadingScreen_Logo", "logoEN1", stage()->width() / 3);
    logo->setX((stage()->width() - logo->width()) / 2);
    logo->setY((stage()->height() - logo->height()) / 2);
    addChild(logo);
  }
};

}  // namespace

Ref<platform::Container> createDocument() { return make<Curtain>(); }

platform::DisplayObject* registeredElement(const QString&) { return nullptr; }

}  // namespace der2
