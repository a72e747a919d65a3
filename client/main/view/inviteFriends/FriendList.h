#pragma once

#include "client/assets/ScrollAssets.h"
#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"
#include "client/gameElements/Scroll.h"
#include "client/social/ISocialProxy.h"
#include "devlibs/devlib/display/GraphicsLoader.h"
#include "platform/Clock.h"

namespace der2::main::view::inviteFriends {

// Sets a text, and narrows it until it fits into `room` (in design pixels).
void writeNarrow(const Ref<gameElements::GuiTextField>& field, const QString& text, double room);

class InviteFriendItemView : public platform::Container {
 public:
  InviteFriendItemView();

  const Ref<devlib::display::GraphicsLoader> picture;
  const Ref<gameElements::GuiTextField> nameTxt;
  const Ref<kit::guiModule::gui::GuiBitmap> checker;
};

// A place in the list. It shows different friends as the list scrolls.
class FriendListItem : public devlib::display::ViewController<InviteFriendItemView> {
 public:
  explicit FriendListItem(const Ref<InviteFriendItemView>& view);

  const QString& friendId() const { return shown_.id; }
  void setFriend(const social::SocialUserVO& user);
  void setSelected(bool selected) { view().checker->setVisible(selected); }

 private:
  void loadPicture();

  social::SocialUserVO shown_;
  platform::TimerHandle picture_ = 0;
};

class FriendsListAssets : public platform::Container {
 public:
  static constexpr int NUM_ITEMS = 6;
  FriendsListAssets();

  QList<Ref<InviteFriendItemView>> items;
  const Ref<assets::ScrollAssets> scroll = make<assets::ScrollAssets>();
};

// Friends to choose from, six at a time, sorted by name. Those who are selected beforehand come
// first. Sends "select" for each tap. If the limit keeps the friend from being selected, sends
// `LIMIT_REACHED` before that.
class FriendList : public devlib::display::ViewController<FriendsListAssets> {
 public:
  using Users = social::ISocialProxy::Users;
  inline static const QString LIMIT_REACHED = QStringLiteral("FriendList.limitReached");

  explicit FriendList(const Ref<FriendsListAssets>& view);

  // `users` are sorted by name. Clears the selection, which never exceeds `limit`.
  void setData(const Users& users, int limit);
  int size() const { return static_cast<int>(byName_.size()); }
  // Friends whom the player has tapped come last.
  const QStringList& selectedIds() const { return selected_; }
  void selectFirst(int count);
  void selectMax() { selectFirst(limit_); }
  void selectNone();
  // Shows the friends whose lower-case names match the regular expression; all for an empty one.
  void setFilter(const QString& pattern);
  // Selects the friend on display if there is only one.
  void selectFiltered();

 private:
  void onItem(const FriendListItem& item);
  // Applies the filter, and moves the selected friends to the front.
  void arrange();
  void show();

  QList<Ref<FriendListItem>> items_;
  const Ref<gameElements::Scroll> scroll_;
  Users byName_;
  // The friends who match the filter, in the order on display.
  Users users_;
  QString filter_;
  QStringList selected_;
  int limit_ = 0;
};

}  // namespace der2::main::view::inviteFriends
