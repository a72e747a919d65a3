#pragma once

#include "client/common/AbstractCommand.h"
#include "client/rest/LastAnswer.h"
#include "client/rest/RestableProxy.h"

namespace der2::core {

// The player's options, which the server stores. They are read once after the login, and all
// written back at each change. Changes that cannot be written yet are kept for later.
class OptionsProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("OptionsProxy");

  OptionsProxy() : RestableProxy(NAME) {}

  void onRegister() override;
  void getOptions();
  // Repeats failed requests, and asks whether to close the game if that question was put off at a
  // table.
  void catchUp();

  bool autoPass() const { return flag("autoPass"); }
  bool sound() const { return flag("sound"); }
  bool music() const { return flag("music"); }
  bool quickPlay() const { return flag("quickPlay"); }
  bool gifts() const { return flag("sendingGifts"); }
  bool autoShare() const { return true; }
  void setAutoPass(bool on) { change("autoPass", on); }
  void setSound(bool on) { change("sound", on); }
  void setMusic(bool on) { change("music", on); }
  void setQuickPlay(bool on) { change("quickPlay", on); }
  void setGifts(bool on) { change("sendingGifts", on); }

  // Takes effect at the next start. The player is asked whether to close the game now.
  void saveLocale(const QString& code, const platform::Callback& refused = {});
  // Logs out of the social network if the player confirms.
  void logout();
  void fBConnectClick(const platform::Callback& ended = {});

 private:
  bool flag(const char* name) const { return values_[name].toFlag(); }
  void change(const QString& name, bool on);
  void handleOptions(const Value& result);
  void handleFault();
  QStringList errorsKnown() const;
  void saveOptions();
  bool take(const Value& result);
  void askToClose();

  Value values_ = Value::object();
  // The player's changes that the server has not confirmed.
  Value unsaved_ = Value::object();
  bool read_ = false;
  bool reading_ = false;
  bool isUnheard_ = false;
  // Repeats are a minute apart: if the server hangs up at each, other requests get through.
  double nextRepeat_ = 0;
  bool asksLater_ = false;
  rest::LastAnswer lastSaved_;
  rest::LastAnswer lastLocale_;
};

// "optionsUpdated": turns the sounds on or off.
class OptionsUpdatedCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::core
