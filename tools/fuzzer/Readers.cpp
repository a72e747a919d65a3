/*
 * Defines the readers of outside data and pairs each with well-formed examples that a caller can
 * damage. A reader returns if it can cope with its input and lets an `Error` through if it refuses
 * it, while a `std::logic_error` reports a broken rule. Several readers go on to use what they
 * have parsed, by fetching pictures or drawing text, so that faults behind the parser show up too.
 * The address reader needs a current `Runtime`.
 */
#include "Readers.h"

#include <QDir>

#include "kit/guiModule/textures/AssetsManager.h"
#include "platform/Bundle.h"
#include "platform/Error.h"
#include "platform/Json.h"
#include "platform/Runtime.h"
#include "platform/TextField.h"
#include "platform/Xml.h"
#include "platform/net/Address.h"

using platform::make;

namespace {

void readJson(const QByteArray& data) {
  // The first writing may change spaces or the form of numbers, so the input itself can't be
  // compared. What has been written once must come out the same from then on.
  const QString text = platform::json::write(platform::json::parse(data));
  if (platform::json::write(platform::json::parse(text)) != text) {
    throw std::logic_error("written JSON reads back differently");
  }
}

void readAtlas(const QByteArray& data) {
  using kit::guiModule::textures::AssetsManager;
  const platform::Xml descriptor = platform::Xml::parse(data);
  // The picture is always 64 by 64, while a damaged descriptor may name any rectangle, also one
  // outside it. Fetching each entry below makes the atlas work with those rectangles.
  AssetsManager::createSpriteAtlas("fuzz", make<platform::Pixels>(64, 64), descriptor);
  for (const platform::Xml& entry : descriptor.children()) {
    const QString name = entry.attribute(u"name");
    if (AssetsManager::hasBitmap(name, "fuzz")) AssetsManager::getImg(name, "fuzz");
  }
  AssetsManager::deleteSpriteAtlas("fuzz");
}

void readHtml(const QByteArray& data) {
  const auto field = make<platform::TextField>();
  field->setMultiline(true);
  field->setWordWrap(true);
  field->setWidth(200);
  field->setHeight(100);
  field->setHtmlText(QString::fromUtf8(data));
  field->setAutoSize("left");
  // Drawing takes the text beyond parsing, through layout and painting.
  make<platform::Pixels>(200, 100)->draw(*field);
}

void readStyles(const QByteArray& data) {
  const auto sheet = make<platform::StyleSheet>();
  sheet->parse(QString::fromUtf8(data));
  const auto field = make<platform::TextField>();
  field->setStyleSheet(sheet);
  field->setHtmlText("<span class=\"basic\">a <b>word</b></span>");
}

void readAddress(const QByteArray& data) {
  const platform::Address address = platform::Address::resolve(QString::fromUtf8(data));
  const QString root = platform::Runtime::current().options().resources + u'/';
  if (address.kind != platform::Address::Kind::File) return;
  // The path is cleaned first, so that ".." can't hide where it leads: "/app/../x" becomes "/x".
  // The slash at the end of `root` keeps "/application" from passing as a part of "/app".
  if (!QDir::cleanPath(address.location).startsWith(root)) {
    throw std::logic_error("the address leaves the application's files");
  }
}

// Builds a small bundle: the eight letters of the mark, four bytes for the length of the index,
// the index as JSON, then the picture. Both symbols point to that one picture.
QByteArray exampleBundle(const QByteArray& png) {
  const QByteArray index =
      R"({"symbols":[{"name":"a","kind":"picture","offset":0,"length":)" +
      QByteArray::number(png.size()) +
      R"(},{"name":"b","kind":"clip","scale":0.5,"frames":[{"offset":0,"length":)" +
      QByteArray::number(png.size()) + "}]}]}";
  QByteArray head("DER2BNDL");
  // Lowest byte first: a length of 300 is written as 2c 01 00 00.
  for (int i = 0; i < 4; ++i) head += static_cast<char>(index.size() >> (8 * i) & 0xff);
  return head + index + png;
}

}  // namespace

std::vector<Reader> allReaders() {
  // Encoded by the program itself, so the example is valid without a file on disk. It serves both
  // the bundle and the picture reader.
  const QByteArray png = make<platform::Pixels>(9, 7, true, 0x80ff8040)->encodePng();
  const QByteArray atlas =
      R"(<TextureAtlas scale="0.5"><SubTexture name="a" x="1" y="2" width="30" height="20"
      frameX="-3" frameY="-4" frameWidth="40" frameHeight="30"/></TextureAtlas>)";
  return {
      {"json", readJson, {R"({"a":[1,-2.5e3,"x\u00e9\n",true,null],"b":{"c":{}}})", "[[[]]]"}},
      {"xml",
       [](const QByteArray& data) { platform::Xml::parse(data); },
       {atlas, "<?xml version='1.0'?><!-- a --><r a='1'>t<b/>&lt;&#65;</r>"}},
      {"atlas", readAtlas, {atlas}},
      {"html",
       readHtml,
       {R"(<p align="center"><span class="fat">A <font color="#ff0000" size="20">word</font></span>
        <br/>&amp;&#x41;<a href="http://a.b/">link</a></p>)"}},
      {"styles",
       readStyles,
       {".basic { font-size: 14; color: #ffffff; font-family: ProM; } .a {}"}},
      {"bundle",
       [](const QByteArray& data) {
         make<platform::Bundle>()->read(data, platform::Bundle::Space::Own);
       },
       {exampleBundle(png)}},
      {"picture", [](const QByteArray& data) { platform::Pixels::decode(data); }, {png}},
      {"address",
       readAddress,
       {"/static/a.png?&v=1", "http://a.b/c", "static/../x", "a&width=74"}}};
}
