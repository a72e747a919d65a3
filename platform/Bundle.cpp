#include "platform/Bundle.h"

#include "platform/Clip.h"
#include "platform/Error.h"
#include "platform/Fonts.h"
#include "platform/Hold.h"
#include "platform/Json.h"
#include "platform/Sound.h"
#include "platform/net/Address.h"
#include "platform/net/HttpLoader.h"

namespace platform {

namespace {

// A bundle consists of "DER2BNDL", the length of the index as four bytes (lowest first), the index
// as JSON, and the contents one after another. Offsets count from the start of the contents.
//
//   {"symbols": [
//     {"name": "icon",  "kind": "picture", "offset": 0, "length": 900},
//     {"name": "timer", "kind": "clip", "scale": 0.5, "frames": [{"offset": 900, "length": 80},
//     …]},
//     {"name": "ding",  "kind": "sound", "offset": …, "length": …},
//     {"name": "ProM",  "kind": "font", "weight": 500, "offset": …, "length": …},
//     {"name": "ProH",  "kind": "font", "weight": 800, "family": "a font of the system"}]}
//
// Pictures are PNG or JPEG, sounds MP3. A clip's frames are shown at its scale.
const QByteArray kMagic = QByteArrayLiteral("DER2BNDL");

// Reads the index of a bundle and the content of its entries.
class Contents {
 public:
  explicit Contents(const QByteArray& data) : data_(data) {
    const qsizetype head = kMagic.size() + 4;
    if (!data.startsWith(kMagic) || data.size() < head) throw Error("This is no bundle");
    quint32 length = 0;
    for (qsizetype i = head; i-- > kMagic.size();) {
      length = length << 8 | static_cast<unsigned char>(data[i]);
    }
    start_ = head + length;
    if (start_ > data.size()) throw Error("The bundle is cut off");
    index_ = json::parse(data.mid(head, length));
  }

  QList<Value> symbols() const { return index_["symbols"].items(); }

  QByteArray at(const Value& place) const {
    const double offset = place["offset"].toNumber();
    const double length = place["length"].toNumber();
    if (!(offset >= 0 && length >= 0 && offset + length <= data_.size() - start_)) {
      throw Error("The bundle points outside itself");
    }
    return data_.mid(start_ + static_cast<qsizetype>(offset), static_cast<qsizetype>(length));
  }

 private:
  QByteArray data_;
  qsizetype start_ = 0;
  Value index_;
};

void addFont(const QString& name, const Value& entry, const Contents& contents) {
  const int weight = entry.has(u"weight") ? entry["weight"].toInt() : 400;
  if (entry.has(u"family")) {
    fonts::addSystem(name, entry["family"].toText(), weight);
  } else if (!fonts::add(name, contents.at(entry), entry["face"].toInt(), weight)) {
    throw Error("The font " + name + " cannot be read");
  }
}

}  // namespace

struct Bundle::Symbol {
  QString kind;
  double scale = 1;
  QList<QByteArray> files;
  QList<Ref<Pixels>> frames;

  // Throws when a picture cannot be read.
  void decode() {
    for (const QByteArray& file : std::exchange(files, {})) frames += Pixels::decode(file);
  }

  Ref<Object> create() {
    if (kind == "sound") return Sound::of(files.value(0));
    for (const QByteArray& file : std::exchange(files, {})) frames += Pixels::decodeLater(file);
    if (kind == "clip") return make<Clip>(frames, scale);
    return frames.value(0);
  }
};

void Bundle::load(const QString& address, Space space) {
  close();
  const Ref<HttpLoader> loader = make<HttpLoader>();
  loader->addEventListener("complete", callback(this, [this, space] { finish(space); }));
  loader->addEventListener("ioError", callback(this, &Bundle::fail));
  loader_ = loader;
  hold(this);
  loader->load(address);
}

void Bundle::close() {
  const Ref<Bundle> self(this);
  if (const Ref<HttpLoader> loader = as<HttpLoader>(std::exchange(loader_, nullptr)))
    loader->close();
  letGo(this);
}

void Bundle::finish(Space space) {
  const Ref<Bundle> self(this);
  const QByteArray data = as<HttpLoader>(loader_)->bytes();
  close();
  try {
    read(data, space);
  } catch (const Error& error) {
    dispatchEvent(make<ErrorEvent>("ioError", error.message()));
    return;
  }
  dispatchEvent("complete");
}

void Bundle::fail(Event& event) {
  const Ref<Bundle> self(this);
  close();
  dispatchEvent(event.clone());
}

void Bundle::read(const QByteArray& data, Space space) {
  symbols_ = readSymbols(data);
  for (const std::shared_ptr<Symbol>& symbol : std::as_const(symbols_)) {
    if (symbol->kind != "sound") symbol->decode();
  }
  if (space == Space::Application) registerSymbols(symbols_);
}

Bundle::Symbols Bundle::readSymbols(const QByteArray& data) {
  const Contents contents(data);
  Symbols symbols;
  bool hasFonts = false;
  for (const Value& entry : contents.symbols()) {
    const QString name = entry["name"].toText();
    const QString kind = entry["kind"].toText();
    if (kind == "font") {
      addFont(name, entry, contents);
      hasFonts = true;
      continue;
    }
    const auto symbol = std::make_shared<Symbol>();
    symbol->kind = kind;
    if (entry["scale"].toNumber() > 0) symbol->scale = entry["scale"].toNumber();
    if (kind != "clip") symbol->files += contents.at(entry);
    for (const Value& frame : entry["frames"].items()) symbol->files += contents.at(frame);
    symbols[name] = symbol;
  }
  if (hasFonts) fonts::report();
  return symbols;
}

void Bundle::registerSymbols(const Symbols& symbols) {
  for (auto symbol = symbols.begin(); symbol != symbols.end(); ++symbol) {
    registerClass(symbol.key(),
                  [made = symbol.value()](const QList<Value>&) { return made->create(); });
  }
}

void Bundle::registerBuiltIn() {
  // The bundle's hundreds of pictures are unpacked only when they are used.
  if (const auto data = readResource("clips.bundle")) registerSymbols(readSymbols(*data));
}

Ref<Object> Bundle::symbol(const QString& name) const {
  const std::shared_ptr<Symbol> symbol = symbols_.value(name);
  return symbol ? symbol->create() : nullptr;
}

bool Bundle::has(const QString& name) const { return symbols_.contains(name); }

}  // namespace platform
