#pragma once

#include "client/common/AbstractCommand.h"
#include "client/rest/LastAnswer.h"
#include "client/rest/RestableProxy.h"

namespace der2::main {

// A quest of four steps: like, invite, share and buy. The server stores which of them are done.
class QuestProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("QuestProxy");

  QuestProxy() : RestableProxy(NAME) {}
  // Null until the Main core has started.
  static QuestProxy* current();

  void getQuest();
  bool questComplete() const { return questStep() == 4; }
  int questStep() const { return like_ + invite_ + share_ + buy_; }

  // Called when the player has liked the game's page.
  void handleEdgeCreate();
  // These ask for the dialogs of the other steps. Phones have none for sharing.
  void invite();
  void share();
  void buyPremium();
  // Called after a purchase. Returns whether it was the last step.
  bool handleBuyPremium();

 private:
  void setQuest();
  void ask(const QString& method, const Value& params = {});
  void update(const Value& answer);
  void handleInvited(const Value& friendIds);
  void handleShared();

  bool like_ = false;
  bool invite_ = false;
  bool share_ = false;
  bool buy_ = false;
  bool initiated_ = false;
  rest::LastAnswer last_;
};

// "showQuest": phones have no dialog for it.
class ShowQuestCommand : public common::AbstractCommand {
  void execute(const platform::Notification&) override {}
};

}  // namespace der2::main
