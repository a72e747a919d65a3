#pragma once

#include "client/core/AbstractStartupCommand.h"

namespace der2::core {

// The Core's start, step by step. Each step begins the next, at once or when a notification or an
// answer arrives:
//
//   CoreStartupCommand -> InitSessionCommand
//   "versionAvailable" -> LoadStartupAssetsCommand -> InitFacadeCommand
//   "configLoaded"     -> InitPlayerCommand -> LoginPlayerCommand (-> RegisterPlayerCommand)
//   "playerLoggedIn"   -> PlayerLoggedInCommand, which goes on in PostLoginCommands.h

class CoreStartupCommand : public AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// Creates the session, for a social player or a guest.
class InitSessionCommand : public AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class LoadStartupAssetsCommand : public AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class InitFacadeCommand : public AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class InitPlayerCommand : public AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class LoginPlayerCommand : public AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  void handleResult(const Value& result);
  void handleFault(const Value& fault);
};

class RegisterPlayerCommand : public AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  void handleResult(const Value& result);
  void handleFault(const Value& fault);
};

}  // namespace der2::core
