/*
 * Loads a locale file and fills one table of strings and one of sounds. The constructor only
 * starts the download, so the tables stay empty until the file has arrived and been parsed.
 * `onComplete` runs after both are filled. A failed download or parse is only traced, and
 * `onComplete` is not called.
 */
#include "kit/locale/LocaleBatch.h"

#include <algorithm>

#include "platform/Clock.h"
#include "platform/net/HttpLoader.h"

namespace kit::locale {

using platform::callback;
using platform::Callback;
using platform::Xml;

namespace {

QString backwards(const QString& text) {
  // Reverses whole characters, since some take two code units.
  QList<uint> characters = text.toUcs4();
  std::reverse(characters.begin(), characters.end());
  return QString::fromUcs4(reinterpret_cast<const char32_t*>(characters.constData()),
                           characters.size());
}

}  // namespace

LocaleBatch::LocaleBatch(const QString& xmlLocation, const QString& id, const Callback& onComplete)
    : id_(id) {
  const auto loader = platform::make<platform::HttpLoader>();
  // Copies `id`, because this runs after the constructor has returned.
  const auto failed = [id](const QString& reason) {
    platform::trace("The locale " + id + " cannot be read: " + reason);
  };
  const auto read = [this, failed, done = onComplete.held()](platform::Event& event) {
    Xml file;
    try {
      file = Xml::parse(event.targetAs<platform::HttpLoader>()->bytes());
    } catch (const platform::Error& error) {
      return failed(error.message());
    }
    this->read(file);
    done();
  };
  loader->addEventListener("complete", callback(this, read).held());
  loader->addEventListener(
      "ioError", callback([failed](const platform::ErrorEvent& event) { failed(event.text); }));
  loader->load(xmlLocation);
}

void LocaleBatch::read(const Xml& file) {
  const Xml& strings = file.child(u"strings");
  // Anything but exactly "true" counts as right to left, and the strings are then stored reversed:
  // "abc" becomes "cba".
  leftToRight_ = strings.attribute(u"leftToRight") == "true";
  fill(strings_, strings, !leftToRight_);
  // Sounds keep their values as written, whatever the direction of the text.
  fill(sounds_, file.child(u"sounds"), false);
}

void LocaleBatch::fill(Table& table, const Xml& section, bool reversed) const {
  for (const Xml& entry : section.children()) {
    const QString key = entry.attribute(u"key");
    // Keys must be unique within a section, but a string and a sound may share one. Entries read
    // before the duplicate stay in the table.
    if (table.contains(key)) {
      throw platform::Error("multiple key-value in locale '" + id_ + "' key is: '" + key + "'");
    }
    const QString value = entry.attribute(u"value");
    table.insert(key, reversed ? backwards(value) : value);
  }
}

}  // namespace kit::locale
