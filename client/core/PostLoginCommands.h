#pragma once

#include "client/core/AbstractStartupCommand.h"
#include "platform/Bundle.h"
#include "platform/net/HttpLoader.h"

namespace der2::core {

// Takes the login's answer over, then loads texts, fonts, styles and common pictures, one after the
// other, and starts what loads side by side: options, sounds, social data and the store's packages.
class PlayerLoggedInCommand : public AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  void takeAnswer(const Value& answer);
  void loadTexts();
  void handleTexts(const Value& result);
  void handleTextsFault(const Value& fault);
  void handleFonts();
  void handleStyles();
  void handleCommonAssets();
  void fail(const QString& code, const Value& fault, const QString& funnelEvent);
  // What a loader does when its file cannot be had.
  platform::Callback whenMissing(const QString& code, const QString& funnelEvent);

  Ref<platform::Bundle> fonts_;
  Ref<platform::HttpLoader> styles_;
  Ref<platform::Bundle> commonAssets_;
};

// Reports how far sounds and social data are, and completes the start once both are there.
class CoreResourcesLoadingUpdateCommand : public AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class CoreStartupCompleteCommand : public AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::core
