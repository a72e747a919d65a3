/*
 * Runs the dialogs for inviting friends and for sending gifts, which share one base class.
 * `show()` reads the caller's data, asks the subclass for the candidates and the maximum, and
 * fills the list with some friends selected; `update()` then fits the texts and buttons to the
 * selection. `onSend()` passes the ids to `RequestDialog`, whose callback leads to `onSent()`,
 * which reports them by notification and closes the dialog. The caller's two actions wait in
 * fields, and emptying a field is what keeps its action from running.
 */
#include "client/main/view/inviteFriends/FriendsSelector.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/core/Configuration.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/effects/GoldText.h"
#include "client/effects/MetalEffect.h"
#include "client/main/MainNotifications.h"
#include "client/main/view/gifts/InboxMessagesProxy.h"
#include "client/main/view/inviteFriends/FacebookInvitationsProxy.h"
#include "client/setting/GameSettings.h"
#include "client/social/FacebookProxy.h"
#include "client/social/RequestDialog.h"

namespace der2::main::view::inviteFriends {

using assets::GlobalAssets;
using gameElements::TitledGuiButton;
using gifts::InboxMessagesProxy;
using kit::guiModule::gui::GuiBitmap;
using setting::GameSettings;
using social::RequestDialog;

namespace {

const QString& atlas() { return assets::EmbeddedAssets::DIALOGS_ASSETS2_ATLAS; }

Ref<TitledGuiButton> button(const QString& picture, int fontSize) {
  return make<TitledGuiButton>("invite friends/" + picture, atlas(),
                               TitledGuiButton::Label::centred(fontSize));
}

int configured(const QString& name) {
  return common::IMVCActor::configuration()->getConfigVar(name).toInt();
}

}  // namespace

void registerFriendsSelectors(common::StartupRows& rows) {
  // The invitation dialog and `FriendsInvitedCommand` look this proxy up by name and use it
  // directly, so it has to be registered along with them.
  rows.addProxy<FacebookInvitationsProxy>();
  rows.addDialog<InviteFriendsDialogAssets, InviteFriendsPopupMediator>();
  rows.addDialog<SendGiftDialogAssets, GiftsFriendsSelector>();
  rows.addCommand<FriendsInvitedCommand>(MainNotifications::FRIENDS_INVITED);
  rows.addCommand<InviteFriendsCommand>(MainNotifications::INVITE_FRIENDS);
  rows.addCommand<ShowSendGiftsDialogCommand>(MainNotifications::SHOW_SEND_GIFTS_DIALOG);
}

FriendsSelectorAssets::FriendsSelectorAssets(const QString& folder)
    : DialogBasicAssets(folder + "/icon", atlas()),
      invitationTxt(GlobalAssets::getNewTextField(36, 400, 50, "center")),
      stateTxt(GlobalAssets::getNewTextField(30, 460, 64, "center")),
      selectMax(button("selectBG", 20)),
      sendBtn(button("sendbg", 30)),
      searchTxt(GlobalAssets::getNewTextField(26, 200, 40)) {
  const auto character = make<GuiBitmap>(folder + "/img1", atlas());
  const auto lines = make<GuiBitmap>("invite friends/img2", atlas());
  character->moveTo(s(40), s(130));
  invitationTxt->moveTo(s(240), s(98));
  selectMax->moveTo(s(650), s(101));
  lines->moveTo(s(351), s(164));
  friendsList->moveTo(s(346), s(178));
  stateTxt->moveTo(s(40), s(552));
  sendBtn->moveTo(s(560), s(542));
  effects::MetalEffect::registerText(invitationTxt);
  effects::MetalEffect::registerText(stateTxt);
  add(character, lines, invitationTxt, selectMax, friendsList, stateTxt, sendBtn);
}

InviteFriendsDialogAssets::InviteFriendsDialogAssets() : FriendsSelectorAssets("invite friends") {
  ftue->setRotation(180);
  ftue->moveTo((sendBtn->width() + ftue->width()) / 2, -s(14));
  // As a child of the button, the arrow moves with it.
  sendBtn->addChild(ftue);
}

AbstractFriendsSelector::AbstractFriendsSelector(const QString& name,
                                                 const Ref<FriendsSelectorAssets>& view,
                                                 const QString& textIds, const QString& request,
                                                 const QString& sentNotification)
    : ViewMediator(name, view),
      textIds_(textIds),
      request_(request),
      sentNotification_(sentNotification),
      friends_(make<FriendList>(view->friendsList)) {
  // `update()` is virtual, so a tap on a friend also reaches the subclass, which may have more to
  // adapt.
  friends_->addEventListener("select", callback(this, &AbstractFriendsSelector::update));
  view->selectMax->addEventListener("click", callback(this, &AbstractFriendsSelector::onSelectMax));
  view->sendBtn->addEventListener("click", callback(this, &AbstractFriendsSelector::onSend));
}

void AbstractFriendsSelector::onRegister() {
  assets().setHeader(localization()->getText(textIds_ + "_Title"));
  // Has to exist before the first `show()`, which resets it.
  search_ = make<gameElements::SmartInput>(assets().searchTxt,
                                           localization()->getText("InviteFriendDialog_Search"));
  search_->addEventListener("change", callback(this, &AbstractFriendsSelector::onSearch));
  search_->addEventListener(gameElements::SmartInput::SUBMIT,
                            callback(this, &AbstractFriendsSelector::onFound));
}

void AbstractFriendsSelector::show(const Value& data) {
  AbstractPopupMediator::show(data);
  header_ = data["title"].toText(QString());
  limit_ = data["limit"].toInt();
  // A limit is also the least that must be selected: limit 5 with a required amount of 3 makes 5.
  // Without either it is 1, so an empty selection cannot be sent.
  required_ = std::max({data["requiredAmount"].toInt(), limit_, 1});
  // The dialog is used again and again; without this, `callbackParams()` would return the
  // receivers of the previous time.
  sent_ = {};
  onInvitesSent_ = data["onInvitesSent"].as<devlib::actions::IAction>();
  onClose_ = data["onClose"].as<devlib::actions::IAction>();
  const FriendList::Users users = candidates();
  if (users.isEmpty()) {
    // Emptied before `close()`, which would run it. With nobody to choose from, the player gets
    // the alert and neither action runs.
    onClose_ = nullptr;
    sendAndRouteFromCore(
        core::CoreNotifications::SHOW_ALERT,
        make<common::AlertFeedVO>(localization()->getText("InviteFriendDialog_NoFriendsAvaiable")));
    return close();
  }
  search_->setDefault();
  friends_->setData(users, maxInvitations());
  int preselected = 10;
  // The later source wins, and a value of 0 or less is passed over. With 20 configured, a caller
  // who asks for 5 gets 5, and one who asks for nothing gets 20; without both it stays 10.
  // `selectFirst()` still stops at the maximum.
  for (const int wanted : {configured("preselectInvitesAmount"), data["preselectAmount"].toInt()}) {
    if (wanted > 0) preselected = wanted;
  }
  friends_->selectFirst(preselected);
  update();
}

void AbstractFriendsSelector::close() {
  AbstractPopupMediator::close();
  // The field is emptied before the action runs, so an action that leads back here cannot run
  // twice. The dialog is closed by then, so the action may open another.
  if (const auto action = std::exchange(onClose_, nullptr)) action->execute();
}

void AbstractFriendsSelector::update() {
  const int selected = static_cast<int>(friends_->selectedIds().size());
  const int most = maxInvitations();
  const Value values = textValues(selected);
  // Counts down from the caller's limit if there is one, otherwise from the maximum: limit 5 with
  // 3 selected leaves 2. Selecting more than the limit leaves 0.
  values.set("LEFT", std::max((limit_ > 0 ? limit_ : most) - selected, 0));
  values.set("MAX", most);
  const auto text = [&](const char* part) {
    return localization()->getTextExt(textIds_ + part, values);
  };
  // A dialog without a text of its own for this case keeps the usual state line.
  const bool isOver = most <= 0 && localization()->hasText(textIds_ + "_LimitReached");
  writeNarrow(assets().stateTxt, text(isOver ? "_LimitReached" : "_InvitationsState"), 460);
  writeNarrow(assets().invitationTxt, header_.isEmpty() ? text("_Header") : header_, 380);
  assets().selectMax->setCaption(localization()->getText(
      canSelectMore() ? "InviteFriendDialog_SelectMax" : "InviteFriendDialog_SelectNone"));
  assets().sendBtn->setCaption(text("_SendButtonLabel"));
  // Done after the caption is set, as its length can change with the selection. The 24 leaves a
  // margin beside the text.
  effects::narrow(*assets().sendBtn->labelTxt, assets().sendBtn->width() - s(24));
  // Too small a selection hides the button, so `onSend()` cannot be reached by a tap.
  assets().sendBtn->setVisible(selected >= required_);
}

bool AbstractFriendsSelector::canSelectMore() const {
  // With 30 friends and 20 invitations left, all means 20; a limit of 5 lowers that to 5. A
  // negative maximum makes the comparison below false, so the button then offers to select none.
  const int all = std::min(friends_->size(), maxInvitations());
  return friends_->selectedIds().size() < (limit_ > 0 ? std::min(limit_, all) : all);
}

void AbstractFriendsSelector::onSelectMax() {
  if (canSelectMore())
    friends_->selectMax();
  else
    friends_->selectNone();
  update();
}

void AbstractFriendsSelector::onSearch() {
  // `FriendList` matches against lower-case names, so a capital letter in the pattern would find
  // nobody.
  friends_->setFilter(search_->isEmpty() ? QString() : search_->text().toLower());
}

void AbstractFriendsSelector::onFound() {
  // Must come before the filter is cleared, since it works only while the search leaves a single
  // friend. Clearing the filter afterwards arranges the list again and brings the new friend to
  // the front.
  friends_->selectFiltered();
  search_->setEmpty();
  friends_->setFilter({});
  update();
}

void AbstractFriendsSelector::onSend() {
  // A copy, so that the ids reported later are those that were sent, even if the selection changes
  // while the network's dialog is open. `here()` is likewise called now, to be compared with the
  // player's place at the time of the answer.
  const QStringList friendIds = friends_->selectedIds();
  const auto sent = [this, friendIds, isHere = session()->here()] {
    // `onInvitesSent_` may enter a table, which is wrong if the player has moved on.
    if (!isHere()) onInvitesSent_ = nullptr;
    onSent(friendIds);
  };
  RequestDialog::show(request_, friendIds, callback(this, sent));
}

// Counts every selected friend, whether or not the network has reached him.
void AbstractFriendsSelector::onSent(const QStringList& friendIds) {
  // Filled first, because the notification carries this list and `callbackParams()` returns it.
  sent_ = Value::list();
  for (const QString& id : friendIds) sent_.append(id);
  handleSuccess();
  sendAndRoute(sentNotification_, sent_);
  // `close()` would run this action, but after sending only the other one may run. That one is
  // taken out of its field first and runs last, when the dialog is closed.
  onClose_ = nullptr;
  const auto next = std::exchange(onInvitesSent_, nullptr);
  close();
  if (next) next->execute();
}

// Invitations.

InviteFriendsPopupMediator::InviteFriendsPopupMediator(const Ref<InviteFriendsDialogAssets>& view)
    : AbstractFriendsSelector(NAME, view, "InviteFriendDialog", RequestDialog::INVITATION,
                              MainNotifications::FRIENDS_INVITED),
      hint_(view->ftue) {}

void InviteFriendsPopupMediator::show(const Value& data) {
  GameSettings::trackEvent("Invite_Dialog_Showed");
  // The check keeps an arrow that is still running from being started again when the dialog
  // reopens.
  if (!session()->ftueCompleted && !hint_->isRunning) assets::TutorialArrow::run(hint_);
  AbstractFriendsSelector::show(data);
}

void InviteFriendsPopupMediator::update() {
  AbstractFriendsSelector::update();
  // The base class has to go first: it decides whether the button is visible, and the arrow
  // follows the button.
  hint_->setVisible(assets().sendBtn->visible() && !session()->ftueCompleted);
}

FriendList::Users InviteFriendsPopupMediator::candidates() const {
  return FacebookInvitationsProxy::current()->candidates();
}

int InviteFriendsPopupMediator::maxInvitations() const {
  // The number sent includes invitations the server has not counted yet, so they cannot be spent
  // twice. With 50 configured and 48 sent, 2 are left. The result may be negative; the list then
  // takes it as 0, and `update()` treats it as a limit reached.
  return configured("maxInvitations") - FacebookInvitationsProxy::current()->numInvitationsSent();
}

Value InviteFriendsPopupMediator::textValues(int selected) const {
  // `update()` asks for these values each time, so the amount follows the selection: at 50 chips
  // for an invitation, 3 friends show 150.
  return Value::object({{"CHIPS_FOR_USER", session()->chipsRewardForInvitingUsers},
                        {"AMOUNT", configured("numChipsForInvitation") * selected}});
}

void InviteFriendsPopupMediator::handleSuccess() { GameSettings::trackEvent("Friends_Invited"); }

void InviteFriendsCommand::execute(const platform::Notification& notification) {
  const Value& body = notification.body();
  // A notification without an object opens the dialog too: `show()` then reads an empty object and
  // uses its defaults.
  session()->popupManager()->showPopup(
      facade()->retrieveMediator<InviteFriendsPopupMediator>(InviteFriendsPopupMediator::NAME),
      body.isObject() ? body : Value::object(), body["callback"].toCallback());
}

void FriendsInvitedCommand::execute(const platform::Notification& notification) {
  QStringList friendIds;
  // The body is the list of ids that `onSent()` has built.
  for (const Value& id : notification.body().items()) friendIds += id.toText();
  FacebookInvitationsProxy::current()->addInvitations(friendIds);
}

// Gifts.

GiftsFriendsSelector::GiftsFriendsSelector(const Ref<SendGiftDialogAssets>& view)
    : AbstractFriendsSelector(NAME, view, "SendGiftsDialog", RequestDialog::GIFT,
                              MainNotifications::GIFTS_SENT) {}

FriendList::Users GiftsFriendsSelector::candidates() const {
  return InboxMessagesProxy::current()->candidates();
}

int GiftsFriendsSelector::maxInvitations() const {
  // Already a remainder, so nothing is subtracted here, unlike for invitations.
  return InboxMessagesProxy::current()->giftsLeft();
}

// Gifts have no variables of their own, but `update()` still writes "LEFT" and "MAX" into this
// object, so it has to be a new one each time.
Value GiftsFriendsSelector::textValues(int) const { return Value::object(); }

void ShowSendGiftsDialogCommand::execute(const platform::Notification&) {
  session()->popupManager()->showPopup(
      facade()->retrieveMediator<GiftsFriendsSelector>(GiftsFriendsSelector::NAME));
}

}  // namespace der2::main::view::inviteFriends
