#pragma once

#include "client/common/Names.h"
#include "client/common/PlayerVO.h"
#include "client/rest/RestableProxy.h"
#include "client/social/ISocialProxy.h"

namespace der2::main::view::gifts {

struct InboxMessageVO {
  inline static const QString TYPE_GIFT = QStringLiteral("gift");
  inline static const QString TYPE_INVITATION_REWARD = QStringLiteral("invitationReward");

  explicit InboxMessageVO(const Value& record);
  bool isGift() const { return type == TYPE_GIFT; }

  QString id;
  // Who sent the gift, or came by the player's invitation.
  Ref<common::PlayerVO> user;
  int chips;
  // As the server says; never before it has said so.
  bool accepted;
  QString type;
  bool canSendBack;
};

// The gifts that came, and who has got one from the player today. What the server credits with an
// accepted gift comes to the wallet with its answer.
class InboxMessagesProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("InboxMessagesProxy");
  using Messages = QList<InboxMessageVO>;

  InboxMessagesProxy() : RestableProxy(NAME) {}
  // None before the Main core has started.
  static InboxMessagesProxy* current();

  void getCurrentReceivers();
  // "giftsListLoaded" follows.
  void getInboxMessages();
  // After a fault, when nobody knows what the server has done.
  void reload();

  // What can be accepted or answered; "giftsListUpdated" tells of changes.
  const Messages& inboxMessages() const { return messages_; }
  const InboxMessageVO* message(const QString& id) const;
  // Whether the server has told them.
  bool isLoaded() const { return isLoaded_; }
  int numNewMessages() const { return static_cast<int>(messages_.size()); }
  bool canAcceptAll() const;
  bool canSendBackToAll() const { return !getSendBackToAllUserIds().isEmpty(); }
  // Of the first 50 senders.
  QStringList getSendBackToAllUserIds() const;

  void accept(const InboxMessageVO& message) { acceptInboxMessage({message}); }
  // Nothing is left to accept until the server has answered.
  void acceptAll();
  void remove(const InboxMessageVO& message);
  void deleteAccepted();
  void sendBack(const InboxMessageVO& gift);
  // Answers the gifts of all these friends, which are accepted first.
  void sendBackToAll(const QStringList& friendIds);

  const QList<Ref<common::PlayerVO>>& currentReceivers() const { return receivers_; }
  // The friends in the game who have got no gift yet.
  social::ISocialProxy::Users candidates() const;
  // How many more the server takes.
  int giftsLeft() const;
  bool canSendMoreGifts() const { return giftsLeft() > 0; }
  bool canSendTo(const common::PlayerVO& player) const;
  void sendGift(const QStringList& friendIds, const platform::Callback& onSent = {});

 private:
  using Test = std::function<bool(const InboxMessageVO&)>;

  bool hasReceived(const common::PlayerVO& player) const;
  Messages those(const Test& test) const;
  // Both answers are the list that remains.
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
  QList<Ref<common::PlayerVO>> receivers_;
  // Whom the server does not name among them yet; ids of the social network.
  QStringList justSent_;
};

}  // namespace der2::main::view::gifts
