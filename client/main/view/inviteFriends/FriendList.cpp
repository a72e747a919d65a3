/*
 * Shows friends in a fixed set of places that are refilled as the list scrolls, and keeps track of
 * who is selected. `arrange()` derives `users_` from `byName_`, the filter and the selection, and
 * sets the range of the scroll; `show()` then copies the part in view to the places. The selection
 * is a list of ids, so it outlives filtering and scrolling. A tap only calls `show()`, so the
 * friends keep their order under the player's finger.
 */
#include "client/main/view/inviteFriends/FriendList.h"

#include <QRegularExpression>
#include <QSet>

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/effects/GoldText.h"
#include "client/effects/MetalEffect.h"
#include "client/gameElements/ShortText.h"
#include "platform/Text.h"

namespace der2::main::view::inviteFriends {

using devlib::display::GraphicsLoader;
using kit::guiModule::gui::GuiBitmap;
using social::SocialUserVO;

namespace {

constexpr int kColumns = 2;
constexpr int kRows = FriendsListAssets::NUM_ITEMS / kColumns;
constexpr int kRowHeight = 100;
constexpr int kPictureSize = 74;
constexpr int kNameWidth = 116;
constexpr int kMaxNameLength = 12;
// A friend who is only scrolled past needs no picture.
constexpr double kGlance = 150;  // milliseconds

Ref<GuiBitmap> picture(const QString& name) {
  return make<GuiBitmap>("invite friends/" + name, assets::EmbeddedAssets::DIALOGS_ASSETS2_ATLAS);
}

QString nameLine(const QString& name) {
  const bool fits = name.size() <= kMaxNameLength;
  // Up to 12 characters stay whole. A longer name asks for a beginning of 11 and gets two dots.
  const QString shown = fits ? name : gameElements::beginning(name, kMaxNameLength - 1) + "..";
  // Escaping comes last: cutting or upper-casing an entity such as "&amp;" would spoil it.
  return platform::escapeHtml(shown.toUpper());
}

}  // namespace

void writeNarrow(const Ref<gameElements::GuiTextField>& field, const QString& text, double room) {
  effects::setGold(field, text);
  effects::narrow(*field, s(room));
}

InviteFriendItemView::InviteFriendItemView()
    : picture(make<GraphicsLoader>(
          GraphicsLoader::CACHE | GraphicsLoader::IGNORE_ERRORS | GraphicsLoader::SMOOTHING,
          s(kPictureSize), s(kPictureSize))),
      nameTxt(assets::GlobalAssets::getNewTextField(18, kNameWidth, 68)),
      checker(inviteFriends::picture("check")) {
  const auto frame = inviteFriends::picture("friendframe");
  const auto stranger = inviteFriends::picture("friendpic");
  const auto plate = inviteFriends::picture("friendBG");
  const auto box = inviteFriends::picture("checkbox");
  stranger->moveTo(s(5), s(5));
  picture->moveTo(s(5), s(5));
  plate->moveTo(s(79), s(5));
  nameTxt->moveTo(s(93), s(8));
  nameTxt->setMultiline(true);
  nameTxt->metaData = {.middle = true};
  box->moveTo(-s(4), s(56));
  checker->moveTo(box->x() + (box->width() - checker->width()) / 2,
                  box->y() + (box->height() - checker->height()) / 2);
  effects::MetalEffect::registerText(nameTxt);
  // Later children cover earlier ones: a loaded picture hides the stranger's, which shows until
  // then, and the frame lies over both.
  add(plate, nameTxt, stranger, picture, frame, box, checker);
  setChildrenTakePointer(false);
  setHandCursor(true);
}

FriendListItem::FriendListItem(const Ref<InviteFriendItemView>& view) : ViewController(view) {
  // `shown_` starts with an empty id, so `setFriend()` returns early for an empty friend and would
  // not hide an unused place.
  view->setVisible(false);
}

void FriendListItem::setFriend(const SocialUserVO& user) {
  // `show()` calls this for all places after each tap; a friend who stays keeps his picture and
  // his running timer.
  if (user.id == shown_.id) return;
  shown_ = user;
  view().setVisible(!user.id.isEmpty());
  writeNarrow(view().nameTxt, nameLine(user.firstName) + "<br/>" + nameLine(user.lastName),
              kNameWidth - 4);
  // The old picture goes at once, so that it never stands beside the new name. Cancelling the
  // timer drops the load still waiting for the previous friend.
  view().picture->unload();
  platform::cancel(picture_);
  picture_ = platform::after(kGlance, callback(this, &FriendListItem::loadPicture));
}

void FriendListItem::loadPicture() { view().picture->load(shown_.picture); }

FriendsListAssets::FriendsListAssets() {
  for (int i = 0; i < NUM_ITEMS; ++i) {
    const auto item = make<InviteFriendItemView>();
    // Places fill row by row: number 3 is in column 1 of row 1, at 232 and 100 before scaling.
    item->moveTo(s(232) * (i % kColumns), s(kRowHeight) * (i / kColumns));
    add(item);
    items += item;
  }
  scroll->setX(s(464));
  add(scroll);
  // The list can also be pulled by the gaps between its friends.
  graphics().fill(0, 0);
  graphics().rect(0, 0, scroll->x(), s(kRowHeight) * kRows);
}

FriendList::FriendList(const Ref<FriendsListAssets>& view)
    : ViewController(view), scroll_(make<gameElements::Scroll>(view->scroll)) {
  for (const auto& place : view->items) {
    const auto item = make<FriendListItem>(place);
    // The handler holds a plain pointer; `items_` keeps the item alive.
    place->addEventListener("click", callback(this, [this, item = item.get()] { onItem(*item); }));
    items_ += item;
  }
  scroll_->addEventListener("change", callback(this, &FriendList::show));
  scroll_->setList(view, s(kRowHeight));
}

void FriendList::setData(const Users& users, int limit) {
  byName_ = users;
  // A negative limit would mean the same as 0: nobody can be selected.
  limit_ = std::max(limit, 0);
  // Cleared before `selectNone()`, which arranges the list by the filter.
  filter_.clear();
  selectNone();
}

void FriendList::selectNone() {
  selected_.clear();
  arrange();
  scroll_->setValue(0);
}

// Keeps those already selected and fills up in name order, regardless of the filter, to the
// smaller of `count` and `limit_`. With 2 selected, a count of 10 and a limit of 5, three are
// added. The second loop then puts the ids into name order.
void FriendList::selectFirst(int count) {
  QSet<QString> chosen(selected_.begin(), selected_.end());
  for (const SocialUserVO& user : byName_) {
    if (chosen.size() >= std::min(count, limit_)) break;
    chosen += user.id;
  }
  selected_.clear();
  for (const SocialUserVO& user : byName_) {
    if (chosen.contains(user.id)) selected_ += user.id;
  }
  arrange();
  scroll_->setValue(0);
}

void FriendList::setFilter(const QString& pattern) {
  filter_ = pattern;
  arrange();
  // `arrange()` changes only the order and the range, so the places have to be refilled here.
  show();
}

void FriendList::selectFiltered() {
  // A full selection ends this silently: `LIMIT_REACHED` is sent for taps only.
  if (users_.size() != 1 || selected_.contains(users_[0].id) || selected_.size() >= limit_) return;
  selected_ += users_[0].id;
  show();
}

void FriendList::onItem(const FriendListItem& item) {
  // `removeOne()` tells whether the id was there, so this both tests and deselects. Deselecting
  // works at the limit too.
  if (!selected_.removeOne(item.friendId())) {
    if (selected_.size() < limit_)
      selected_ += item.friendId();
    else
      dispatchEvent(LIMIT_REACHED);
  }
  show();
  dispatchEvent("select");
}

void FriendList::arrange() {
  const QRegularExpression wanted(filter_);
  const QSet<QString> chosen(selected_.begin(), selected_.end());
  users_ = byName_;
  if (!filter_.isEmpty()) {
    users_.removeIf([&](const SocialUserVO& user) {
      // A pattern that is not a valid expression, such as a lone "(", matches nobody and empties
      // the list.
      return !wanted.isValid() || !wanted.match(user.name().toLower()).hasMatch();
    });
  }
  // Stable, so that the selected and the others each stay sorted by name.
  std::ranges::stable_partition(users_,
                                [&](const SocialUserVO& user) { return chosen.contains(user.id); });
  // `Scroll`'s arrows stop one short of its maximum.
  const int hiddenRows = static_cast<int>(users_.size() + kColumns - 1) / kColumns - kRows;
  // Nine friends fill five rows; three are in view and two hidden, which gives a maximum of 3. Up
  // to six friends give 0.
  scroll_->setMax(hiddenRows > 0 ? hiddenRows + 1 : 0);
}

void FriendList::show() {
  const qsizetype rows = (users_.size() + kColumns - 1) / kColumns;
  // Takes back the extra step of the maximum. With nine friends the first row is at most 2, so the
  // last view starts at friend 4, counted from 0.
  const qsizetype first =
      std::clamp<qsizetype>(scroll_->value(), 0, std::max<qsizetype>(rows - kRows, 0)) * kColumns;
  for (qsizetype i = 0; i < items_.size(); ++i) {
    // Past the end, `value()` gives an empty friend, which hides the place.
    const SocialUserVO user = users_.value(first + i);
    items_[i]->setFriend(user);
    items_[i]->setSelected(selected_.contains(user.id));
  }
}

}  // namespace der2::main::view::inviteFriends
