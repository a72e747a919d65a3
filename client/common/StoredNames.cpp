/*
 * Keeps a list of names as one text in the player's storage. Nothing is cached, so objects with
 * the same property see each other's changes.
 */
#include "client/common/StoredNames.h"

#include "client/common/Session.h"

namespace der2::common {

namespace {
// A name must not contain this character, or it would be read back as two names.
constexpr char16_t kBetween = u'\n';

Ref<devlib::storage::IStorage> storage() {
  const Session* player = IMVCActor::session();
  return player ? player->playerStorage() : nullptr;
}
}  // namespace

QStringList StoredNames::all() const {
  const auto kept = storage();
  if (!kept) return {};
  // Without skipping, an empty text would give one empty name.
  return kept->getProperty(property_).toText(QString()).split(kBetween, Qt::SkipEmptyParts);
}

void StoredNames::add(const QString& name) const {
  const QStringList names = all();
  if (!names.contains(name)) store(names + QStringList(name));
}

void StoredNames::remove(const QString& name) const {
  QStringList names = all();
  if (names.removeAll(name) > 0) store(names);
}

void StoredNames::store(const QStringList& names) const {
  if (const auto kept = storage()) kept->setProperty(property_, names.join(kBetween));
}

}  // namespace der2::common
