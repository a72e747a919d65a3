#pragma once

#include <QFile>
#include <map>

#include "localserver/Account.h"
#include "localserver/Clock.h"
#include "localserver/Log.h"

namespace localserver {

// All players, and what they share, in one file. It is written soon after each change, and whole:
// a crash leaves the old or the new one.
class Accounts {
 public:
  // Without a file nothing outlasts the run.
  Accounts(Clock& clock, QString file, Log log);
  ~Accounts();
  Accounts(const Accounts&) = delete;

  // Accounts stay where they are as long as this lives.
  Account* byId(const QString& id);
  Account* byGuest(const QString& guestId);
  Account* byFacebook(const QString& facebookId);
  // None unless the session was given to this player.
  Account* inSession(const QString& id, const QString& session);
  QList<Account*> all();

  // Gives the player an id and remembers him.
  Account& add(Account account);
  // Older sessions stay good: a player may have several devices.
  void addSession(Account& account, const QString& session);
  // Whatever lasts and belongs to nobody.
  const Value& common() const { return common_; }
  // A part of it, which is an object.
  Value common(const char* part);

  // To be called after each change.
  void changed();
  // Writes now, for what must outlast the next moment. False when it could not be written.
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
