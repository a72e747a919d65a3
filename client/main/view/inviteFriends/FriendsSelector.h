#pragma once

#include "client/assets/DialogAssets.h"
#include "client/assets/TutorialAssets.h"
#include "client/common/AbstractCommand.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"
#include "client/gameElements/SmartInput.h"
#include "client/main/view/inviteFriends/FriendList.h"
#include "devlibs/devlib/actions/IAction.h"

namespace der2::main::view::inviteFriends {

void registerFriendsSelectors(common::StartupRows& rows);

class FriendsSelectorAssets : public assets::DialogBasicAssets {
 public:
  using Caption = Ref<gameElements::TitledGuiButton>;

  const Ref<gameElements::GuiTextField> invitationTxt;
  const Ref<gameElements::GuiTextField> stateTxt;
  const Caption selectMax;
  const Caption sendBtn;
  const Ref<FriendsListAssets> friendsList = make<FriendsListAssets>();
  // The search field. It is not on screen, since phones have no room for it.
  const Ref<gameElements::GuiTextField> searchTxt;

 protected:
  // The folder of its pictures.
  explicit FriendsSelectorAssets(const QString& folder);
};

class InviteFriendsDialogAssets : public FriendsSelectorAssets {
 public:
  InviteFriendsDialogAssets();
  // Points a newcomer to the send button.
  const Ref<assets::TutorialArrow> ftue = make<assets::TutorialArrow>();
};

class SendGiftDialogAssets : public FriendsSelectorAssets {
 public:
  SendGiftDialogAssets() : FriendsSelectorAssets("send gifts") {}
};

// Lets the player select friends, and sends them something through the social network's own dialog.
// Some friends are selected beforehand.
class AbstractFriendsSelector
    : public common::ViewMediator<FriendsSelectorAssets, common::AbstractPopupMediator> {
 public:
  // {"title": replaces the header, "preselectAmount", "requiredAmount", "limit": how many friends
  // are asked for, "onInvitesSent" and "onClose": actions, only one of which runs}, all optional.
  void show(const Value& data) override;
  void close() override;
  // The ids of those who were sent something.
  Value callbackParams() const override { return sent_; }

 protected:
  // `textIds` is the prefix of the dialog's text ids, `request` a kind of `RequestDialog`, and
  // `sentNotification` reports the ids of the receivers.
  AbstractFriendsSelector(const QString& name, const Ref<FriendsSelectorAssets>& view,
                          const QString& textIds, const QString& request,
                          const QString& sentNotification);
  void onRegister() override;

  // Adapts the texts and buttons to the selection.
  virtual void update();
  virtual FriendList::Users candidates() const = 0;
  // How many more friends the player can send something to.
  virtual int maxInvitations() const = 0;
  // The values of the texts' variables when that many friends are selected.
  virtual Value textValues(int selected) const = 0;
  virtual void handleSuccess() {}

 private:
  // Whether fewer friends than "all" are selected. With a "limit", that many count as all.
  bool canSelectMore() const;
  void onSelectMax();
  void onSearch();
  void onFound();
  void onSend();
  void onSent(const QStringList& friendIds);

  const QString textIds_;
  const QString request_;
  const QString sentNotification_;
  const Ref<FriendList> friends_;
  Ref<gameElements::SmartInput> search_;
  QString header_;
  int required_ = 1;
  int limit_ = 0;
  Value sent_;
  Ref<devlib::actions::IAction> onInvitesSent_;
  Ref<devlib::actions::IAction> onClose_;
};

class InviteFriendsPopupMediator : public AbstractFriendsSelector {
 public:
  inline static const QString NAME = QStringLiteral("InviteFriendsPopupMediator");

  explicit InviteFriendsPopupMediator(const Ref<InviteFriendsDialogAssets>& view);
  QString name() const override { return "InviteFriendsPopup"; }
  void show(const Value& data) override;

 protected:
  void update() override;
  FriendList::Users candidates() const override;
  int maxInvitations() const override;
  Value textValues(int selected) const override;
  void handleSuccess() override;

 private:
  const Ref<assets::TutorialArrow> hint_;
};

class GiftsFriendsSelector : public AbstractFriendsSelector {
 public:
  inline static const QString NAME = QStringLiteral("GiftsFriendsSelector");

  explicit GiftsFriendsSelector(const Ref<SendGiftDialogAssets>& view);
  QString name() const override { return NAME; }

 protected:
  FriendList::Users candidates() const override;
  int maxInvitations() const override;
  Value textValues(int selected) const override;
};

// "inviteFriends", optionally with {"callback": gets the ids of those invited, "limit": how many
// friends are asked for}.
class InviteFriendsCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "friendsInvited", with the ids of the friends: reports them to the server.
class FriendsInvitedCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class ShowSendGiftsDialogCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main::view::inviteFriends
