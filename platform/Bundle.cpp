#include "platform/Bundle.h"

#include "platform/Clip.h"
#include "platform/Error.h"
#include "platform/Fonts.h"
#include "platform/Hold.h"
#include "platform/Json.h"
#include "platform/net/HttpLoader.h"

namespace platform {

namespace {

// "DER2BNDL", the length of the index as four bytes (lowest first), the index as JSON, then the
// contents one after another. The index: {"symbols": [{"name", "kind", "offset", "length", …}]}.
const QByteArray kMagic = QByteArrayLiteral("DER2BNDL");

quint32 lengthAt(const QByteArray& data, qsizetype at) {
  quint32 length = 0;
  for (int i = 3; i >= 0; --i) length = length << 8 | static_cast<unsigned char>(data[at + i]);
  return length;
}

}  // namespace

struct Bundle::Symbol {
  QString kind;
  double scale = 1;
  QList<Ref<Pixels>> frames;

  Ref<Object> create() const {
    if (kind == "clip") return make<Clip>(frames, scale);
    if (kind == "picture") return frames.value(0);
    return nullptr;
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
  const qsizetype head = kMagic.size() + 4;
  if (!data.startsWith(kMagic) || data.size() < head) throw Error("This is no bundle");
  const qsizetype contents = head + lengthAt(data, kMagic.size());
  if (contents > data.size()) throw Error("The bundle is cut off");
  const Value index = json::parse(data.mid(head, contents - head));
  QHash<QString, std::shared_ptr<const Symbol>> symbols;
  for (const Value& entry : index["symbols"].items()) {
    const auto part = [&](const Value& place) {
      const double offset = place["offset"].toNumber();
      const double length = place["length"].toNumber();
      if (!(offset >= 0 && length >= 0 && offset + length <= data.size() - contents)) {
        throw Error("The bundle points outside itself");
      }
      return data.mid(contents + static_cast<qsizetype>(offset), static_cast<qsizetype>(length));
    };
    const QString name = entry["name"].toText();
    const double scale = entry["scale"].toNumber();
    const auto symbol =
        std::make_shared<Symbol>(Symbol{entry["kind"].toText(), scale > 0 ? scale : 1, {}});
    if (symbol->kind == "font") {
      if (!fonts::add(name, part(entry), entry["face"].toInt())) throw Error("No font: " + name);
    } else if (symbol->kind == "clip") {
      for (const Value& frame : entry["frames"].items())
        symbol->frames += Pixels::decode(part(frame));
    } else if (symbol->kind == "picture") {
      symbol->frames += Pixels::decode(part(entry));
    }
    symbols[name] = symbol;
  }
  symbols_ = symbols;
  if (space == Space::Own) return;
  for (auto symbol = symbols.begin(); symbol != symbols.end(); ++symbol) {
    registerClass(symbol.key(),
                  [made = symbol.value()](const QList<Value>&) { return made->create(); });
  }
}

Ref<Object> Bundle::symbol(const QString& name) const {
  const std::shared_ptr<const Symbol> symbol = symbols_.value(name);
  return symbol ? symbol->create() : nullptr;
}

bool Bundle::has(const QString& name) const { return symbols_.contains(name); }
QStringList Bundle::symbols() const { return symbols_.keys(); }

}  // namespace platform
