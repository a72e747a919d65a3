#pragma once

#include "client/common/AbstractCommand.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"
#include "client/gameElements/Button.h"
#include "client/main/view/gifts/GiftsListAssets.h"
#include "client/main/view/gifts/InboxMessagesProxy.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::main::view::gifts {

void registerGifts(common::StartupRows& rows);

// Controls a message. A pressed "Accept" disappears without waiting for the server's answer.
class InboxListItem : public devlib::display::ViewController<GiftSlotAssets> {
 public:
  InboxListItem(const Ref<GiftSlotAssets>& view, const InboxMessageVO& message);

  const QString& messageId() const { return message_.id; }
  void update(const InboxMessageVO& message);

 protected:
  // Fills in the texts and the portrait only when shown, as most of a long list never is.
  void setUp() override;

 private:
  void onAccept();
  void onDelete();
  void onSendBack();

  InboxMessageVO message_;
  bool isFilled_ = false;
  double acceptedAt_ = 0;
};

// The dialog with the received gifts. Closing it deletes the accepted ones.
class InboxMediator
    : public common::ViewMediator<GiftsListDialogAssets, common::AbstractPopupMediator> {
 public:
  inline static const QString NAME = QStringLiteral("InboxMediator");

  explicit InboxMediator(const Ref<GiftsListDialogAssets>& view);
  QString name() const override { return "Inbox"; }
  void onRegister() override;
  void show(const Value& data) override;
  void close() override;

 private:
  void refresh();
  void onActivate();
  void updateList();
  void addNewMessages();
  void updateButtons();
  void onSendBackToAll();

  const Ref<gameElements::EnablableButton> acceptAll_;
  const Ref<gameElements::EnablableButton> sendBackToAll_;
  QList<Weak<InboxListItem>> items_;
  std::int64_t nextReload_ = 0;
};

class ShowGiftsInboxCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "giftsSent", with the ids of the friends who get one.
class GiftsSentCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "sendGiftToPlayer", with the player.
class SendGiftToPlayerCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main::view::gifts
