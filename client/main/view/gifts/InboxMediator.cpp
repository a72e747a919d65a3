#include "client/main/view/gifts/InboxMediator.h"

#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"
#include "client/main/MainNotifications.h"
#include "client/social/RequestDialog.h"

namespace der2::main::view::gifts {

using core::Localization;
using social::RequestDialog;

namespace {

constexpr int kVisibleItems = 3;

QString text(const QString& id) { return common::IMVCActor::localization()->getText(id); }

QStringList textsOf(const Value& list) {
  QStringList texts;
  for (const Value& item : list.items()) texts += item.toText();
  return texts;
}

}  // namespace

void registerGifts(common::StartupRows& rows) {
  rows.inboxMessagesProxy.is<InboxMessagesProxy>();
  rows.giftsList.is<GiftsListDialogAssets, InboxMediator>();
  rows.showGiftsInboxCommand.is<ShowGiftsInboxCommand>();
  rows.sendGiftToPlayerCommand.is<SendGiftToPlayerCommand>();
}

// A message.

InboxListItem::InboxListItem(const Ref<GiftSlotAssets>& view, const InboxMessageVO& message)
    : ViewController(view), message_(message) {
  const auto avatar = make<gameElements::Avatar>(view->avatar, false, false);
  avatar->setPlayer(message.user);
  view->setText(common::IMVCActor::localization()->getTextExt(
      message.isGift() ? "GiftList_GiftText" : "GiftList_InvitationRewardText",
      Value::object({{"NAME", message.user->nick}, {"CHIPS", message.chips}})));
  view->acceptBtn->setCaption(text("GiftsList_Accept"));
  view->deleteBtn->setCaption(text("GiftsList_Delete"));
  view->sendBackBtn->setCaption(text("GiftsList_SendBack"));
  view->acceptBtn->addEventListener("click", callback(this, &InboxListItem::onAccept));
  view->deleteBtn->addEventListener("click", callback(this, &InboxListItem::onDelete));
  view->sendBackBtn->addEventListener("click", callback(this, &InboxListItem::onSendBack));
  update(message);
}

void InboxListItem::update(const InboxMessageVO& message) {
  message_ = message;
  view().acceptBtn->setVisible(!message.accepted);
  view().sendBackBtn->setVisible(message.accepted && message.canSendBack &&
                                 InboxMessagesProxy::current()->canSendMoreGifts());
}

void InboxListItem::onAccept() {
  view().acceptBtn->setVisible(false);
  InboxMessagesProxy::current()->accept(id());
}

void InboxListItem::onDelete() { InboxMessagesProxy::current()->remove(id()); }

void InboxListItem::onSendBack() {
  view().sendBackBtn->setVisible(false);
  InboxMessagesProxy::current()->sendBackTo({message_.user->social()->id});
}

// The dialog.

InboxMediator::InboxMediator(const Ref<GiftsListDialogAssets>& view)
    : ViewMediator(NAME, view),
      acceptAll_(make<gameElements::EnablableButton>(view->acceptAllBtn)),
      sendBackToAll_(make<gameElements::EnablableButton>(view->sendBackToAllBtn)) {
  respond(MainNotifications::INBOX_UPDATED, &InboxMediator::refresh);
}

void InboxMediator::onRegister() {
  assets().setHeader(text("GiftList_Title"));
  effects::MetalEffect::registerText(assets().listHeaderTxt);
  Localization::setText(assets().listHeaderTxt, text("GiftList_Header"), Localization::FONT_FAT);
  assets().nothingMore->setCaption(text("GiftsList_NothingMore"));
  assets().acceptAllBtn->setCaption(text("GiftsList_AcceptFromAll"));
  assets().sendBackToAllBtn->setCaption(text("GiftsList_SendBackToAll"));
  acceptAll_->addEventListener("click",
                               callback([] { InboxMessagesProxy::current()->acceptAll(); }));
  sendBackToAll_->addEventListener("click", callback(this, &InboxMediator::onSendBackToAll));
}

void InboxMediator::show(const Value& data) {
  AbstractPopupMediator::show(data);
  items_.clear();
  refresh();
}

void InboxMediator::close() {
  if (assets().visible()) InboxMessagesProxy::current()->deleteAccepted();
  AbstractPopupMediator::close();
}

void InboxMediator::refresh() {
  if (!assets().visible()) return;
  const InboxMessagesProxy& inbox = *InboxMessagesProxy::current();
  const auto isShown = [](const platform::Weak<InboxListItem>& item,
                          const InboxMessageVO& message) {
    return item && item->id() == message.id;
  };
  if (std::ranges::equal(items_, inbox.inboxMessages(), isShown)) {
    for (qsizetype i = 0; i < items_.size(); ++i) items_[i]->update(inbox.inboxMessages()[i]);
  } else {
    fillList();
  }
  assets().nothingMore->setVisible(items_.isEmpty());
  acceptAll_->setEnabled(inbox.canAcceptAll());
  sendBackToAll_->setEnabled(inbox.canSendBackToAll() && inbox.canSendMoreGifts());
}

void InboxMediator::fillList() {
  const auto& list = assets().list;
  list->clearList();
  items_.clear();
  for (const InboxMessageVO& message : InboxMessagesProxy::current()->inboxMessages()) {
    const auto slot = make<GiftSlotAssets>();
    items_ += make<InboxListItem>(slot, message);
    list->submitItem(slot);
  }
  list->build();
  const bool isLong = items_.size() > kVisibleItems;
  assets().scrollBar->setVisible(isLong);
  list->setEnableDragScroll(isLong);
}

void InboxMediator::onSendBackToAll() {
  RequestDialog::show(RequestDialog::GIFT, InboxMessagesProxy::current()->getSendBackToAllUserIds(),
                      callback([](const Value& receivers) {
                        InboxMessagesProxy::current()->sendBackTo(textsOf(receivers));
                      }));
}

// The commands.

void ShowGiftsInboxCommand::execute(const platform::Notification&) {
  session()->popupManager()->showPopup(
      facade()->retrieveMediator<InboxMediator>(InboxMediator::NAME));
}

void SendGiftToPlayerCommand::execute(const platform::Notification& notification) {
  const auto player = notification.body().as<common::PlayerVO>();
  if (!player || !player->social()) return;
  RequestDialog::show(RequestDialog::GIFT, {player->social()->id},
                      callback([](const Value& receivers) {
                        InboxMessagesProxy::current()->sendGift(textsOf(receivers));
                      }));
}

}  // namespace der2::main::view::gifts
