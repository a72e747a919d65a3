// The cost of choosing among a thousand friends.

#include <QImage>

#include "bench/Bench.h"
#include "client/assets/EmbeddedAssets.h"
#include "client/common/AbstractProxy.h"
#include "client/core/Localization.h"
#include "client/main/view/inviteFriends/FriendsSelector.h"
#include "platform/Runtime.h"

using namespace der2;
using namespace der2::main::view::inviteFriends;

namespace {

// A dialog with a thousand friends on the stage. Its three public actions are the measured work,
// and each of them ends with a painted frame.
class Friends {
 public:
  Friends() {
    platform::Facade::getInstance("Core/Core0")
        ->registerProxy(make<common::AbstractProxy>(
            core::Localization::PROXY_NAME,
            make<core::Localization>(Value::object(), "en_GB", "english", nullptr)));
    for (int i = 0; i < 1000; ++i) {
      social::SocialUserVO user;
      user.id = QString::number(i);
      user.firstName = "Friend" + user.id;
      user.lastName = "Baker";
      users_ += user;
    }
    stage().addChild(dialog_);
    open();
  }

  // Opens the dialog again, with other friends on top than before.
  void open() {
    dialog_->setVisible(false);
    // Paints a frame while the dialog is hidden, so that showing it again is a real opening and
    // not a change that cancels out.
    frame();
    std::ranges::reverse(users_);
    dialog_->setVisible(true);
    list_->setData(users_, static_cast<int>(users_.size()));
    list_->selectFirst(10);
    frame();
  }
  void select() {
    // Switches between the two states: if anyone is selected, all are deselected, otherwise as
    // many as possible are selected. Repeated calls therefore measure both directions in turn.
    list_->selectedIds().isEmpty() ? list_->selectMax() : list_->selectNone();
    frame();
  }
  // Scrolls down one row, and after 400 rows back to the first.
  void scroll() {
    const auto& arrow = dialog_->friendsList->scroll->downBtn;
    if (++row_ % 400 == 0) list_->selectNone();
    arrow->dispatchEvent("click");
    frame();
  }

 private:
  static platform::Stage& stage() { return platform::Runtime::current().stage(); }
  void frame() {
    // Moves the clock on by the length of one frame, 33.3 milliseconds at 30 frames a second, so
    // that work the game leaves to the next frame is measured too.
    platform::Runtime::current().step(1000. / stage().frameRate());
    stage().render(shown_);
  }

  // Has to stay before list_, which is built on a part of this dialog.
  const Ref<SendGiftDialogAssets> dialog_ = make<SendGiftDialogAssets>();
  const Ref<FriendList> list_ = make<FriendList>(dialog_->friendsList);
  FriendList::Users users_;
  int row_ = 0;
  QImage shown_;
};

// Prepares the same scene for each case; only the method that is measured differs. Kit and assets
// are started before Friends is made, because its members create the dialog during construction.
bench::Case caseOf(void (Friends::*work)()) {
  platform::Runtime::current().stage().resize(1920, 1080);
  bench::startKit();
  assets::EmbeddedAssets::init();
  const auto friends = std::make_shared<Friends>();
  return {[friends, work] { (friends.get()->*work)(); }};
}

// As times, these limits are some 4, 1 and 2.5 milliseconds. A frame lasts 33.
const bench::Entry kOpen("opening the dialog with 1,000 friends", 80,
                         [] { return caseOf(&Friends::open); });
const bench::Entry kSelect("selecting or deselecting 1,000 friends", 20,
                           [] { return caseOf(&Friends::select); });
const bench::Entry kScroll("a frame of scrolling through 1,000 friends", 50,
                           [] { return caseOf(&Friends::scroll); });

}  // namespace
