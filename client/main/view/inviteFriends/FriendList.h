#pragma once

#include "client/assets/ScrollAssets.h"
#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"
#include "client/gameElements/Scroll.h"
#include "client/social/ISocialProxy.h"
#include "devlibs/devlib/display/GraphicsLoader.h"
#include "platform/Clock.h"

namespace der2::main::view::inviteFriends {

// Writes a text, as narrow as its room (in design pixels) asks for.
void writeNarrow(const Ref<gameElements::GuiTextField>& field, const QString& text, double room);

class InviteFriendItemView : public platform::Container {
 public:
  InviteFriendItemView();

  const Ref<devlib::display::GraphicsLoader> picture;
  const Ref<gameElements::GuiTextField> nameTxt;
  const Ref<kit::guiModule::gui::GuiBitmap> checker;
};

// A place in the list, which shows one friend after another.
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

// Friends to choose from, six at a time, by name. Those who are chosen before the player looks
// stand first. Sends "select" for each that he taps, and `LIMIT_REACHED` before it when he may not
// choose another.
class FriendList : public devlib::display::ViewController<FriendsListAssets> {
 public:
  using Users = social::ISocialProxy::Users;
  inline static const QString LIMIT_REACHED = QStringLiteral("FriendList.limitReached");

  explicit FriendList(const Ref<FriendsListAssets>& view);

  // Takes them in the order of their names. Nobody is chosen then, and never more than `limit`.
  void setData(const Users& users, int limit);
  int size() const { return static_cast<int>(byName_.size()); }
  // Whom the player has tapped come last.
  const QStringList& selectedIds() const { return selected_; }
  void selectFirst(int count);
  void selectMax() { selectFirst(limit_); }
  void selectNone();
  // Shows those whose names the pattern finds, in small letters; an empty one everybody.
  void setFilter(const QString& pattern);
  // Chooses the only one shown.
  void selectFiltered();

 private:
  void onItem(const FriendListItem& item);
  // Those who are chosen come first.
  void arrange();
  void show();

  QList<Ref<FriendListItem>> items_;
  const Ref<gameElements::Scroll> scroll_;
  Users byName_;
  // Whom the filter finds, as they are shown.
  Users users_;
  QString filter_;
  QStringList selected_;
  int limit_ = 0;
};

}  // namespace der2::main::view::inviteFriends
