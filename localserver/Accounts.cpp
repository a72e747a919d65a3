/*
 * Keeps all players in a map by id and writes them as a whole to one JSON file. The constructor
 * locks a file and loads it. From then on `changed` marks the data as unsaved and schedules one
 * `save`, which tries again later if writing fails. Without a file name, nothing is loaded, marked
 * or written.
 */
#include "localserver/Accounts.h"

#include <sys/file.h>

#include <QCryptographicHash>
#include <QDir>
#include <QFileInfo>
#include <cerrno>

#include "platform/Error.h"
#include "platform/Json.h"
#include "platform/SafeFile.h"

namespace localserver {

namespace {

// Both delays are in milliseconds: from the first unsaved change to its write, and from a failed
// write to the next try.
constexpr int kSaveAfter = 200;
constexpr int kTryAgainAfter = 10'000;
constexpr int kSessions = 100;

QString digest(const QString& session) {
  return QCryptographicHash::hash(session.toUtf8(), QCryptographicHash::Sha256).toHex();
}

}  // namespace

Accounts::Accounts(Clock& clock, QString file, Log log)
    : clock_(clock), file_(std::move(file)), log_(std::move(log)) {
  if (!file_.isEmpty()) load();
}

Accounts::~Accounts() {
  // Saves before forgetting: a failed save schedules another try, which would call into the
  // destroyed object if it weren't cancelled afterwards.
  save();
  clock_.forget(this);
}

// Goes through the accounts one by one, so its time grows with their number. The result points
// into the map, whose entries don't move when others are added.
template <class Test>
Account* Accounts::find(const Test& test) {
  const auto found = std::find_if(accounts_.begin(), accounts_.end(),
                                  [&](const auto& entry) { return test(entry.second); });
  return found == accounts_.end() ? nullptr : &found->second;
}

Account* Accounts::byId(const QString& id) {
  const auto found = accounts_.find(id);
  return found == accounts_.end() ? nullptr : &found->second;
}

Account* Accounts::byGuest(const QString& guestId) {
  // An empty id would match the first account that has no guest id.
  if (guestId.isEmpty()) return nullptr;
  return find([&](const Account& account) { return account.guestId == guestId; });
}

Account* Accounts::byFacebook(const QString& facebookId) {
  if (facebookId.isEmpty()) return nullptr;
  return find([&](const Account& account) { return account.facebookId == facebookId; });
}

Account* Accounts::inSession(const QString& id, const QString& session) {
  Account* account = byId(id);
  return account && account->sessions.items().contains(digest(session)) ? account : nullptr;
}

QList<Account*> Accounts::all() {
  QList<Account*> all;
  for (auto& [id, account] : accounts_) all.append(&account);
  return all;
}

Account& Accounts::add(Account account) {
  // The counter starts at 1000, so the first player gets 1001. It is stored with the common data,
  // so counting goes on after a restart.
  const int number = common_["lastId"].toInt() + 1;
  common_.set("lastId", number);
  account.id = QString::number(number);
  // The write runs later, never from within this call, so it includes the account that is inserted
  // below.
  changed();
  // `std::move` is only a cast, so the id is still there for the lookup. The account is moved by
  // the assignment, after that.
  return accounts_[account.id] = std::move(account);
}

void Accounts::addSession(Account& account, const QString& session) {
  account.sessions.append(digest(session));
  // New digests go to the end, so the 101st pushes out the oldest, and that session can't be used
  // any more.
  if (account.sessions.size() > kSessions) account.sessions.removeAt(0);
  changed();
}

Value Accounts::common(const char* part) {
  // Replaces a part of another kind too, so callers can rely on getting an object.
  if (!common_[part].isObject()) common_.set(part, Value::object());
  return common_[part];
}

// Later changes don't postpone the write: a steady stream of requests would prevent it.
void Accounts::changed() {
  // `exchange` sets the flag and returns its old state. If it was set already, a write is pending.
  if (file_.isEmpty() || std::exchange(unsaved_, true)) return;
  clock_.after(this, kSaveAfter, [this] { save(); });
}

bool Accounts::save() {
  // Without a file the flag is never set, so `save` succeeds here and `write` never gets an empty
  // name.
  if (!unsaved_) return true;
  const QString problem = write();
  unsaved_ = !problem.isEmpty();
  if (!unsaved_) {
    // A direct call may come before the scheduled one, which then has nothing left to do.
    clock_.forget(this);
    return true;
  }
  if (log_) log_("The players can't be stored: " + problem);
  // The flag stays set until then, so further changes don't schedule a write of their own and
  // can't replace this one.
  clock_.after(this, kTryAgainAfter, [this] { save(); });
  return false;
}

// Two servers would overwrite each other's players, so a second one uses a file of its own. The
// system releases the lock however the process ends.
void Accounts::takeFile() {
  const QString wanted = file_;
  QDir().mkpath(QFileInfo(wanted).path());
  for (int number = 2;; ++number) {
    // Kept as a member, because closing the file would release the lock. Assigning a new one
    // closes the file tried before.
    lock_ = std::make_unique<QFile>(file_ + ".lock");
    // `LOCK_NB` makes `flock` return at once instead of waiting. Only a lock held elsewhere counts
    // as taken: any other failure ends the search, and the server goes on with this name.
    const bool isTaken = lock_->open(QIODevice::WriteOnly) &&
                         flock(lock_->handle(), LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    if (!isTaken) break;
    // Built from the wanted name, so the third choice for `players` is `players-3` and not
    // `players-2-3`.
    file_ = QString("%1-%2").arg(wanted).arg(number);
  }
  if (file_ != wanted && log_)
    log_("Another server uses " + wanted + ", so this one keeps its players in " + file_);
}

void Accounts::load() {
  if (QFileInfo(file_).isDir())
    throw platform::Error(file_ + " is a folder, not a file for the players");
  takeFile();
  if (!QFile::exists(file_)) return;
  Value stored;
  try {
    // After an error, `stored` is still empty and fails the check below, so broken JSON is put
    // aside like JSON of the wrong form.
    stored = platform::json::read(file_);
  } catch (const platform::Error&) {
  }
  if (!stored["players"].isList() || !stored["common"].isObject()) return putAside();
  common_ = stored["common"];
  for (const Value& player : stored["players"].items()) {
    Account account = Account::fromValue(player);
    // 500 chips with 50 staked become 550 with none. The file keeps the old amounts until the next
    // save, but loading it again gives the same sum.
    account.chips += std::exchange(account.staked, 0);
    accounts_[account.id] = std::move(account);
  }
}

// Renames a file that can't be read, so that it can be repaired. The next save would overwrite it.
void Accounts::putAside() {
  QString aside = file_ + ".broken";
  for (int number = 2; QFile::exists(aside); ++number) {
    aside = QString("%1.broken-%2").arg(file_).arg(number);
  }
  const bool moved = QFile::rename(file_, aside);
  if (log_) log_("The players can't be read" + (moved ? ": their file is now " + aside : "."));
}

// Returns what went wrong, or an empty string.
QString Accounts::write() const {
  const Value players = Value::list();
  for (const auto& [id, account] : accounts_) players.append(account.toValue());
  const Value stored = Value::object({{"players", players}, {"common", common_}});
  QDir().mkpath(QFileInfo(file_).path());
  // Only the file's owner may read it: device ids are enough to log in.
  return platform::writeSafely(file_, platform::json::write(stored).toUtf8());
}

}  // namespace localserver
