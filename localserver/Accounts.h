#pragma once

#include <QFile>
#include <map>

#include "localserver/Account.h"
#include "localserver/Clock.h"
#include "localserver/Log.h"

namespace localserver {

// All players and their shared data, stored in one file. It is replaced as a whole soon after each
// change, so a crash leaves either the old or the new one.
class Accounts {
 public:
  // If `file` is empty, nothing is stored.
  Accounts(Clock& clock, QString file, Log log);
  ~Accounts();
  Accounts(const Accounts&) = delete;

  // The pointers stay valid as long as this object lives.
  Account* byId(const QString& id);
  Account* byGuest(const QString& guestId);
  Account* byFacebook(const QString& facebookId);
  // Null unless the session belongs to this player.
  Account* inSession(const QString& id, const QString& session);
  QList<Account*> all();

  // Gives the account an id and stores it.
  Account& add(Account account);
  // Older sessions stay valid: a player may have several devices.
  void addSession(Account& account, const QString& session);
  // Stored data that belongs to no single player.
  const Value& common() const { return common_; }
  // An object within the common data, created if it is missing.
  Value common(const char* part);

  // Must be called after each change. Schedules a write.
  void changed();
  // Writes at once, for changes that must survive a crash. Returns false if that fails.
  bool save();

 private:
  template <class Test>
  Account* find(const Test& test);
  void takeFile();
  void load();
  void putAside();
  QString write() const;

  Clock& clock_;
  QString file_;
  std::unique_ptr<QFile> lock_;
  Log log_;
  std::map<QString, Account> accounts_;
  Value common_ = Value::object({{"lastId", 1000}});
  bool unsaved_ = false;
};

}  // namespace localserver
