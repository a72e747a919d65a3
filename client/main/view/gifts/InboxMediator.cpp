/*
 * Runs the inbox dialog by keeping a row object for each message shown and matching the rows to
 * InboxMessagesProxy, which holds the messages. Taps on a row or a bottom button go to the proxy,
 * in one case by way of a request dialog, and its notifications lead back to updateList(), which
 * removes, updates and appends rows. Events after which gifts may have been missed go through
 * refresh(). The commands open the dialog or hand the ids of receivers to the proxy, and
 * registerGifts() binds them all.
 */
#include "client/main/view/gifts/InboxMediator.h"

#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"
#include "client/gameElements/Avatar.h"
#include "client/gameTable/GameTableNotifications.h"
#include "client/main/MainNotifications.h"
#include "client/rest/RestWebSocketProxy.h"
#include "client/social/RequestDialog.h"
#include "devlibs/logger/Logger.h"
#include "platform/Runtime.h"

namespace der2::main::view::gifts {

using core::Localization;
using social::RequestDialog;

namespace {

// With up to three rows there is no dragging and no scroll bar; the fourth row turns both on.
constexpr int kVisibleItems = 3;
constexpr double kDoubleTap = 450;       // milliseconds
constexpr std::int64_t kPause = 60'000;  // milliseconds

QString text(const QString& id) { return common::IMVCActor::localization()->getText(id); }

QStringList textsOf(const Value& list) {
  QStringList texts;
  for (const Value& item : list.items()) texts += item.toText();
  return texts;
}

}  // namespace

void registerGifts(common::StartupRows& rows) {
  rows.addProxy<InboxMessagesProxy>();
  rows.addDialog<GiftsListDialogAssets, InboxMediator>();
  rows.addCommand<ShowGiftsInboxCommand>(MainNotifications::SHOW_GIFTS_INBOX);
  rows.addCommand<GiftsSentCommand>(MainNotifications::GIFTS_SENT);
  rows.addCommand<SendGiftToPlayerCommand>(MainNotifications::SEND_GIFT_TO_PLAYER);
}

// The closing call of update() is there for the buttons: it sets which of the two in the same
// place is visible, even before setUp() has filled in the texts.
InboxListItem::InboxListItem(const Ref<GiftSlotAssets>& view, const InboxMessageVO& message)
    : ViewController(view), message_(message) {
  view->acceptBtn->addEventListener("click", callback(this, &InboxListItem::onAccept));
  view->deleteBtn->addEventListener("click", callback(this, &InboxListItem::onDelete));
  view->sendBackBtn->addEventListener("click", callback(this, &InboxListItem::onSendBack));
  update(message);
}

void InboxListItem::setUp() {
  // std::exchange returns the old value, so the first call goes on and later ones stop here. The
  // texts are therefore not renewed by update().
  if (std::exchange(isFilled_, true)) return;
  const auto avatar = make<gameElements::Avatar>(view().avatar, false, false);
  avatar->setPlayer(message_.user);
  view().setText(common::IMVCActor::localization()->getTextExt(
      message_.isGift() ? "GiftList_GiftText" : "GiftList_InvitationRewardText",
      Value::object({{"NAME", message_.user->nick}, {"CHIPS", message_.chips}})));
  view().acceptBtn->setCaption(text("GiftsList_Accept"));
  view().deleteBtn->setCaption(text("GiftsList_Delete"));
  view().sendBackBtn->setCaption(text("GiftsList_SendBack"));
}

void InboxListItem::update(const InboxMessageVO& message) {
  message_ = message;
  view().acceptBtn->setVisible(!message.accepted);
  // An unaccepted message shows just "Accept". An accepted one shows "Send back" if its sender can
  // still get a gift and the limit leaves one; otherwise neither button is visible.
  view().sendBackBtn->setVisible(message.accepted && message.canSendBack &&
                                 InboxMessagesProxy::current()->canSendMoreGifts());
}

void InboxListItem::onAccept() {
  // onSendBack() measures from this moment, because its button may appear here as soon as the
  // answer comes.
  acceptedAt_ = platform::now();
  view().acceptBtn->setVisible(false);
  InboxMessagesProxy::current()->accept(message_);
}

void InboxListItem::onDelete() {
  // A second tap could delete a new gift in the same place.
  platform::Runtime::current().stage().holdTaps();
  InboxMessagesProxy::current()->remove(message_);
}

void InboxListItem::onSendBack() {
  // The second tap of a double tap on "Accept", which was in the same place.
  if (platform::now() - acceptedAt_ < kDoubleTap) return;
  // Accepted at 1000, a tap at 1300 is dropped and one at 1450 gets here, since a gap of exactly
  // 450 counts as a new tap.
  InboxMessagesProxy::current()->sendBack(message_);
}

InboxMediator::InboxMediator(const Ref<GiftsListDialogAssets>& view)
    : ViewMediator(NAME, view),
      acceptAll_(make<gameElements::EnablableButton>(view->acceptAllBtn)),
      sendBackToAll_(make<gameElements::EnablableButton>(view->sendBackToAllBtn)) {
  // A change or a reload ends in the first notification, a plain getInboxMessages() in the second.
  // Both mean that the rows may be out of date.
  respond(MainNotifications::INBOX_UPDATED, &InboxMediator::updateList);
  respond(MainNotifications::GIFTS_LIST_LOADED, &InboxMediator::updateList);
  respond(rest::RestWebSocketProxy::REST_CONNECTED, &InboxMediator::refresh);
  respond(gameTable::GameTableNotifications::HIDE_GAME_TABLE, &InboxMediator::refresh);
  platform::Runtime::current().stage().addEventListener("activate",
                                                        callback(this, &InboxMediator::onActivate));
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
  logger::Logger::getChannel("startupWindows")->debug("show inbox");
  AbstractPopupMediator::show(data);
  // A friend may have sent a gift a moment ago.
  InboxMessagesProxy::current()->reload();
  // Shows the messages known so far while the reload is under way. It has made isLoaded() false,
  // so an empty list doesn't yet claim that there is nothing more.
  updateList();
}

void InboxMediator::close() {
  // The test keeps a call on a hidden dialog from sending another request to delete.
  if (assets().visible()) InboxMessagesProxy::current()->deleteAccepted();
  // The rows and their controllers go together, so that the next show() builds them anew from the
  // proxy's messages.
  assets().list->clearList();
  items_.clear();
  // Comes last, since the dialog may open again at once.
  AbstractPopupMediator::close();
}

// New messages come last, so that no other moves under the player's finger.
void InboxMediator::addNewMessages() {
  // Counted after updateList() has removed the old rows. It tells both whether a row was added and
  // how the list must be drawn.
  const auto before = items_.size();
  for (const InboxMessageVO& message : InboxMessagesProxy::current()->inboxMessages()) {
    const auto shows = [&](const auto& item) { return item->messageId() == message.id; };
    if (std::ranges::any_of(items_, shows)) continue;
    // The scroller knows the row by this id, and updateList() removes it by the same one: message
    // "17" gives "giftlistItem_17".
    const auto slot = make<GiftSlotAssets>("giftlistItem_" + message.id);
    items_ += make<InboxListItem>(slot, message);
    assets().list->submitItem(slot);
  }
  if (items_.size() == before) return;
  // With four or more rows the player may have scrolled, so the list goes through redrawNoReset().
  // Up to three were all in view, and it can be built afresh.
  if (before > kVisibleItems)
    assets().list->redrawNoReset();
  else
    assets().list->build();
}

// Gifts may have come while the player was away or the connection was lost. A closed inbox is
// loaded at most once a minute: if the server hangs up at it each time, other requests get through.
void InboxMediator::refresh() {
  const std::int64_t now = platform::wallClock();
  // An open inbox skips the pause but still moves it on: after a reload at 100'000, a closed one
  // is not loaded before 160'000.
  if (!assets().visible() && now < nextReload_) return;
  nextReload_ = now + kPause;
  InboxMessagesProxy::current()->reload();
  updateList();
}

void InboxMediator::onActivate() {
  // If nothing is loaded here, HIDE_GAME_TABLE still leads to refresh() later.
  if (session()->staysInLobby()) refresh();
}

void InboxMediator::updateList() {
  // A hidden dialog needs no rows, as show() calls this method itself.
  if (!assets().visible()) return;
  const InboxMessagesProxy& inbox = *InboxMessagesProxy::current();
  // Before the server's answer, an update would bring back a button that the player has tapped.
  const auto isGone = [&](const Weak<InboxListItem>& item) {
    const auto* message = inbox.message(item->messageId());
    if (!message)
      assets().list->removeItemByID(item->view().id());
    else if (inbox.isLoaded())
      item->update(*message);
    return !message;
  };
  // The predicate also takes the row out of the scroller or updates it, so it has to run for the
  // whole list. When a row goes and others remain, those may slide under the finger, so taps are
  // held. After the last row has gone there is nothing to hit.
  const bool haveMoved = items_.removeIf(isGone) > 0 && !items_.isEmpty();
  if (haveMoved) platform::Runtime::current().stage().holdTaps();
  // Has to follow the removal, so that new rows are added to those that stay and the counts below
  // are final.
  addNewMessages();
  const bool isLong = items_.size() > kVisibleItems;
  assets().list->setEnableDragScroll(isLong);
  assets().scrollBar->setVisible(isLong);
  // An empty list alone is not enough: while an answer is awaited, messages may still come.
  assets().nothingMore->setVisible(items_.isEmpty() && inbox.isLoaded());
  updateButtons();
}

void InboxMediator::updateButtons() {
  const InboxMessagesProxy& inbox = *InboxMessagesProxy::current();
  acceptAll_->setEnabled(inbox.canAcceptAll());
  // Needs both a sender who can be answered and a gift left under the limit.
  sendBackToAll_->setEnabled(inbox.canSendBackToAll() && inbox.canSendMoreGifts());
}

void InboxMediator::onSendBackToAll() {
  const InboxMessagesProxy& inbox = *InboxMessagesProxy::current();
  // Offers no more friends than there are gifts left: of 8 senders with 5 gifts left, the first 5.
  // Nothing is sent until the callback gets the receivers.
  RequestDialog::show(RequestDialog::GIFT,
                      inbox.getSendBackToAllUserIds().mid(0, inbox.giftsLeft()),
                      callback([](const Value& receivers) {
                        InboxMessagesProxy::current()->sendBackToAll(textsOf(receivers));
                      }));
}

void ShowGiftsInboxCommand::execute(const platform::Notification&) {
  session()->popupManager()->showPopup(
      facade()->retrieveMediator<InboxMediator>(InboxMediator::NAME));
}

void GiftsSentCommand::execute(const platform::Notification& notification) {
  // The body already holds the receivers, so no dialog is opened here.
  InboxMessagesProxy::current()->sendGift(textsOf(notification.body()));
}

void SendGiftToPlayerCommand::execute(const platform::Notification& notification) {
  const auto player = notification.body().as<common::PlayerVO>();
  // A body that is no player, or a player without a social account, is ignored, as the request
  // needs the social id.
  if (!player || !player->social()) return;
  RequestDialog::show(RequestDialog::GIFT, {player->social()->id},
                      callback([](const Value& receivers) {
                        InboxMessagesProxy::current()->sendGift(textsOf(receivers));
                      }));
}

}  // namespace der2::main::view::gifts
