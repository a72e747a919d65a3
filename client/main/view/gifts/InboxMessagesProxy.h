#pragma once

#include "client/common/PlayerVO.h"
#include "client/rest/RestableProxy.h"

namespace der2::main::view::gifts {

// The gifts that came, and who may get one. There are none yet.
class InboxMessagesProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("InboxMessagesProxy");

  InboxMessagesProxy() : RestableProxy(NAME) {}

  int numNewMessages() const { return 0; }
  bool canSendMoreGifts() const { return false; }
  bool canSendTo(const common::PlayerVO& /*player*/) const { return false; }
};

}  // namespace der2::main::view::gifts
