#include "localserver/Accounts.h"

#include <QCryptographicHash>
#include <QDir>
#include <QFileInfo>
#include <QSaveFile>

#include "platform/Error.h"
#include "platform/Json.h"

namespace localserver {

namespace {

constexpr int kSaveAfter = 200;

QString digest(const QString& session) {
  return QCryptographicHash::hash(session.toUtf8(), QCryptographicHash::Sha256).toHex();
}

}  // namespace

Accounts::Accounts(Clock& clock, QString file) : clock_(clock), file_(std::move(file)) {
  if (!file_.isEmpty()) load();
}

Accounts::~Accounts() {
  clock_.forget(this);
  save();
}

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
  if (guestId.isEmpty()) return nullptr;
  return find([&](const Account& account) { return account.guestId == guestId; });
}

Account* Accounts::byFacebook(const QString& facebookId) {
  if (facebookId.isEmpty()) return nullptr;
  return find([&](const Account& account) { return account.facebookId == facebookId; });
}

Account* Accounts::inSession(const QString& id, const QString& session) {
  Account* account = byId(id);
  return account && !session.isEmpty() && account->session == digest(session) ? account : nullptr;
}

QList<const Account*> Accounts::all() const {
  QList<const Account*> all;
  for (const auto& [id, account] : accounts_) all.append(&account);
  return all;
}

Account& Accounts::add(Account account) {
  const int number = common_["lastId"].toInt() + 1;
  common_.set("lastId", number);
  account.id = QString::number(number);
  if (account.nick.isEmpty()) account.nick = QString("Guest %1").arg(number - 1000);
  changed();
  return accounts_[account.id] = std::move(account);
}

void Accounts::setSession(Account& account, const QString& session) {
  account.session = digest(session);
  changed();
}

void Accounts::changed() {
  if (!file_.isEmpty()) clock_.after(this, kSaveAfter, [this] { save(); });
}

void Accounts::load() {
  QFile file(file_);
  if (!file.open(QIODevice::ReadOnly)) return;
  try {
    const Value stored = platform::json::parse(file.readAll());
    for (const Value& player : stored["players"].items()) {
      Account account = Account::fromValue(player);
      account.chips += std::exchange(account.staked, 0);
      accounts_[account.id] = std::move(account);
    }
    if (stored["common"].isObject()) common_ = stored["common"];
  } catch (const platform::Error&) {
    // Kept for whoever wants to mend it; the next save would write over it.
    file.rename(file_ + ".broken");
  }
}

void Accounts::save() const {
  if (file_.isEmpty()) return;
  const Value players = Value::list();
  for (const auto& [id, account] : accounts_) players.append(account.toValue());
  QDir().mkpath(QFileInfo(file_).path());
  QSaveFile file(file_);
  if (!file.open(QIODevice::WriteOnly)) return;
  const Value stored = Value::object({{"players", players}, {"common", common_}});
  file.write(platform::json::write(stored).toUtf8());
  file.commit();
}

}  // namespace localserver
