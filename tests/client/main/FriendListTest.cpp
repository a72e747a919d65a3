/*
 * Fills a list with eight friends and selects them by tapping, by filter and from the top, with a
 * limit of three. The view has fewer places than there are friends, so a place shows another
 * friend after scrolling. The tests use this: who gets selected by a tap tells how far the list
 * has moved.
 */
#include "MainRun.h"
#include "client/main/view/inviteFriends/FriendList.h"

using namespace der2::main::view::inviteFriends;
using platform::make;

namespace {

// Eight friends, from Ann to Hal, of whom three may be chosen.
class FriendListTest : public MainRun {
 protected:
  void SetUp() override {
    MainRun::SetUp();
    view = make<FriendsListAssets>();
    stage.addChild(view);
    list = make<FriendList>(view);
    FriendList::Users users;
    for (const char* name : {"Ann", "Ben", "Cleo", "Dan", "Eve", "Finn", "Gina", "Hal"}) {
      der2::social::SocialUserVO user;
      user.id = user.firstName = name;
      users += user;
    }
    list->setData(users, 3);
  }
  // Taps the friend at this place, counted from 0.
  void click(int place) {
    const auto& item = *view->items[place];
    tap(item.toStage(item.getBounds().center()));
  }

  platform::Ref<FriendsListAssets> view;
  platform::Ref<FriendList> list;
};

}  // namespace

TEST_F(FriendListTest, NobodyIsChosenBeyondTheLimit) {
  QStringList told;
  for (const QString& event : {FriendList::LIMIT_REACHED, QStringLiteral("select")}) {
    list->addEventListener(event, platform::callback([&, event] { told += event; }));
  }
  list->selectFirst(10);
  EXPECT_EQ(list->selectedIds(), QStringList({"Ann", "Ben", "Cleo"}));
  click(5);
  // The limit is reported once for the two calls together, and before the selection.
  EXPECT_EQ(told, QStringList({FriendList::LIMIT_REACHED, "select"}));
  // Tapping a chosen friend frees a place, so that Finn can follow.
  click(0);
  click(5);
  EXPECT_EQ(list->selectedIds(), QStringList({"Ben", "Cleo", "Finn"}));
}

TEST_F(FriendListTest, DraggingTheListSelectsNobody) {
  const QPointF place = view->items[4]->toStage(view->items[4]->getBounds().center());
  stage.pointerDown(place);
  for (int way = 0; way <= 70; way += 10) stage.pointerMove(place - QPointF(0, way));
  // The finger returns to 20 pixels from its start. It has been farther away, so this is still no
  // tap.
  stage.pointerUp(place - QPointF(0, 20));
  EXPECT_TRUE(list->selectedIds().isEmpty());
  click(4);
  // Place 4 held Eve, the fifth friend. Now it holds Gina, the seventh, so the list has moved by
  // two.
  EXPECT_EQ(list->selectedIds(), QStringList("Gina"));

  // After dragging the scroll bar past the list's end, a finger that rolls a little still taps.
  const auto& dragger = *view->scroll->dragger;
  stage.pointerDown(dragger.toStage(dragger.getBounds().center()));
  stage.pointerMove(place + QPointF(300, 300));
  stage.pointerUp(place + QPointF(300, 300));
  stage.pointerDown(place);
  stage.pointerMove(place + QPointF(3, 3));
  stage.pointerUp(place + QPointF(3, 3));
  // The tap hit Gina again and took back her selection. Had it been ignored, she would still be
  // listed.
  EXPECT_TRUE(list->selectedIds().isEmpty());
}

TEST_F(FriendListTest, ADragCanBeginBetweenTwoRows) {
  const auto middle = [this](int place) { return view->items[place]->getBounds(&stage).center(); };
  // Places 2 and 4 are in neighbouring rows, so the point halfway between their centres lies on
  // neither.
  const QPointF gap = (middle(2) + middle(4)) / 2;
  stage.pointerDown(gap);
  stage.pointerMove(gap - QPointF(0, 70));
  stage.pointerUp(gap - QPointF(0, 70));
  click(4);
  EXPECT_EQ(list->selectedIds(), QStringList("Gina"));
}

TEST_F(FriendListTest, SelectedFriendsAreListedFirst) {
  click(4);
  list->selectFirst(2);
  // Eve counts towards the two, so just Ann is added.
  EXPECT_EQ(list->selectedIds(), QStringList({"Ann", "Eve"}));
  // Eve has moved up from place 4 to place 1, behind Ann.
  click(1);
  EXPECT_EQ(list->selectedIds(), QStringList("Ann"));
}

TEST_F(FriendListTest, AFilterWithOneMatchSelectsIt) {
  list->selectFirst(1);
  // "n" fits several friends and "(" is no valid pattern, so neither changes the selection. "ann"
  // fits Ann alone, whatever the case, and must leave her selected instead of toggling her.
  for (const char* pattern : {"n", "(", "ann"}) {
    list->setFilter(pattern);
    list->selectFiltered();
  }
  EXPECT_EQ(list->selectedIds(), QStringList("Ann"));
  list->setFilter("^fin");
  list->selectFiltered();
  EXPECT_EQ(list->selectedIds(), QStringList({"Ann", "Finn"}));
}

TEST_F(FriendListTest, LongNamesAreNotCutInsideACharacter) {
  der2::social::SocialUserVO user;
  user.id = "1";
  // The emoji takes two UTF-16 units, the 11th and 12th. A cut after 11 units would split it, so
  // the name has to end after the ten letters.
  user.firstName = QStringLiteral("Abcdefghij🎉klm");
  list->setData({user}, 1);
  EXPECT_TRUE(view->items[0]->nameTxt->text().startsWith("ABCDEFGHIJ.."));
}
