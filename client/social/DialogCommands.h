#pragma once

#include "client/common/AbstractCommand.h"
#include "platform/Callback.h"

namespace der2::social {

// The base of commands that open a page of the network.
class AbstractFBUICommand : public common::AbstractCommand {
 protected:
  // Opens the page that `body` names as its "method"; `answer` gets (result, failure).
  static void ui(const Value& body, const platform::Callback& answer);
};

// "fbShowInviteDialog": a request to the friends in "to", or to those that the player chooses.
class BrisloShowInviteDialogCommand : public AbstractFBUICommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class ShowRequestDialogCommand : public AbstractFBUICommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "fbEarn" and "claimFacebookOffer": the network has neither tasks nor offers for phones.
class EarnCommand : public common::AbstractCommand {
  void execute(const platform::Notification&) override {}
};
class FacebookOfferCommand : public common::AbstractCommand {
  void execute(const platform::Notification&) override {}
};

}  // namespace der2::social
