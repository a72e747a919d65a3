#pragma once

#include "client/core/AbstractStartupCommand.h"
#include "platform/Bundle.h"
#include "platform/net/HttpLoader.h"

namespace der2::core {

// Takes over the login's answer and loads texts, fonts, styles and common pictures, one after the
// other. Then requests the list of sounds, and once it has arrived, options, social data and the
// store's packages together.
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
  void loadTheRest();
  void fail(const QString& code, const Value& fault, const QString& funnelEvent);
  // The callback for a loader whose file cannot be loaded.
  platform::Callback whenMissing(const QString& code, const QString& funnelEvent);

  Ref<platform::Bundle> fonts_;
  Ref<platform::HttpLoader> styles_;
  Ref<platform::Bundle> commonAssets_;
};

// Reports the progress of sounds and social data, and completes the start once both are loaded.
class CoreResourcesLoadingUpdateCommand : public AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class CoreStartupCompleteCommand : public AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::core
