#pragma once

#include "client/common/Names.h"
#include "client/common/PlayerVO.h"
#include "client/rest/LastAnswer.h"
#include "client/rest/RestableProxy.h"
#include "client/social/ISocialProxy.h"

namespace der2::main::view::gifts {

struct InboxMessageVO {
  inline static const QString TYPE_GIFT = QStringLiteral("gift");
  inline static const QString TYPE_INVITATION_REWARD = QStringLiteral("invitationReward");

  explicit InboxMessageVO(const Value& record);
  bool isGift() const { return type == TYPE_GIFT; }

  QString id;
  // The sender of the gift, or the friend who has accepted the player's invitation.
  Ref<common::PlayerVO> user;
  int chips;
  // Set by the server's answer only, never in advance.
  bool accepted;
  QString type;
  bool canSendBack;
};

// The gifts that the player has received, and the friends who got one from him today. The server's
// answer to an accepted gift also updates the wallet.
class InboxMessagesProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("InboxMessagesProxy");
  using Messages = QList<InboxMessageVO>;

  InboxMessagesProxy() : RestableProxy(NAME) {}
  // Null until the Main core has started.
  static InboxMessagesProxy* current();

  void getCurrentReceivers();
  // Sends "giftsListLoaded" when the messages have arrived.
  void getInboxMessages();
  // Loads the messages, and the friends who got a gift today.
  void reload();

  // Messages that can be accepted or answered with a gift. "giftsListUpdated" announces changes.
  const Messages& inboxMessages() const { return messages_; }
  const InboxMessageVO* message(const QString& id) const;
  // Whether the messages have arrived since they were last requested or changed.
  bool isLoaded() const { return isLoaded_; }
  int numNewMessages() const { return static_cast<int>(messages_.size()); }
  bool canAcceptAll() const;
  bool canSendBackToAll() const { return !getSendBackToAllUserIds().isEmpty(); }
  // At most 50.
  QStringList getSendBackToAllUserIds() const;

  void accept(const InboxMessageVO& message) { acceptInboxMessage({message}); }
  // The list is empty until the server has answered.
  void acceptAll();
  void remove(const InboxMessageVO& message);
  void deleteAccepted();
  void sendBack(const InboxMessageVO& gift);
  // Accepts the gifts of these friends, then sends each of them one.
  void sendBackToAll(const QStringList& friendIds);

  const QList<Ref<common::PlayerVO>>& currentReceivers() const { return receivers_; }
  // The friends in the game who have got no gift from the player today.
  social::ISocialProxy::Users candidates() const;
  // How many more gifts the player can send today.
  int giftsLeft() const;
  bool canSendMoreGifts() const { return giftsLeft() > 0; }
  bool canSendTo(const common::PlayerVO& player) const;
  void sendGift(const QStringList& friendIds, const platform::Callback& onSent = {});

 private:
  using Test = std::function<bool(const InboxMessageVO&)>;

  bool hasReceived(const common::PlayerVO& player) const;
  Messages those(const Test& test) const;
  // The server answers both requests with the messages that remain.
  void acceptInboxMessage(const Messages& messages, const platform::Callback& onAccepted = {});
  void deleteInboxMessage(const Messages& messages);
  void change(const QString& method, const Messages& messages, const platform::Callback& onDone);
  void removeGift(const QString& messageId);
  void deleteUserGifts(const QStringList& friendIds);
  void takeReceivers(const Value& result);
  void takeMessages(const Value& result);
  void update();
  void load(const QString& toldBy);

  Messages messages_;
  bool isLoaded_ = false;
  rest::LastAnswer latest_;
  QList<Ref<common::PlayerVO>> receivers_;
  // Social ids of the friends who were sent a gift but are missing from `receivers_`.
  QStringList justSent_;
};

}  // namespace der2::main::view::gifts
