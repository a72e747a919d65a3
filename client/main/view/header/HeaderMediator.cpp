/*
 * Ties the header's views to the session, the inbox and the rest of the Main core. Notifications
 * about the wallet or the player end in `update`, which reads the session's player afresh and
 * passes his balances to two meters and the rest to the profile. Inbox notifications end in
 * `countMessages`, which sets the badge. Clicks travel the other way: they are turned into
 * notifications that ask for other screens, except that "free chips" may play a video whose reward
 * is then claimed from the server.
 */
#include "client/main/view/header/HeaderMediator.h"

#include "client/assets/GlobalAssets.h"
#include "client/common/AbstractCommand.h"
#include "client/common/Session.h"
#include "client/core/CoreNotifications.h"
#include "client/core/GUIElementsManager.h"
#include "client/core/Localization.h"
#include "client/core/OwedRewards.h"
#include "client/core/Sounds.h"
#include "client/lobby/LobbyServiceProxy.h"
#include "client/main/MainNotifications.h"
#include "client/main/WalletProxy.h"
#include "client/main/view/fbConnect/FacebookConnectCommand.h"
#include "client/main/view/gifts/InboxMessagesProxy.h"
#include "client/tools/AdsManager.h"
#include "client/tutorial/TutorialNotifications.h"
#include "platform/Clock.h"

namespace der2::main::view::header {

using core::GUIElementsManagerEvent;
using core::Sounds;
using gifts::InboxMessagesProxy;

namespace {

// Every third press of "free chips" shows a video, beginning with the first. Guests always see one.
constexpr int kVideoEach = 3;

class UpdateHeaderCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification&) override { HeaderMediator::current()->update(); }
};

}  // namespace

void registerHeader(common::StartupRows& rows) {
  rows.header.is<HeaderAssets, HeaderMediator>();
  rows.addCommand<UpdateHeaderCommand>(core::CoreNotifications::PLAYER_UPDATED);
}

// Only builds the controllers and subscribes; listeners and first values follow in `onRegister`.
// Building the profile controller also hides the profile, which stays hidden until the first
// `update`.
HeaderMediator::HeaderMediator(const Ref<HeaderAssets>& header)
    : ViewMediator(NAME, header),
      profile_(make<PlayerProfile>(header->profile)),
      chips_(make<ResourceMeter>(header->valuables->chips)),
      coins_(make<ResourceMeter>(header->valuables->coins)) {
  respond(WalletProxy::UPDATE_RESOURCES, &HeaderMediator::update);
  respond(MainNotifications::INBOX_UPDATED, &HeaderMediator::countMessages);
  respond(MainNotifications::GIFTS_LIST_LOADED, &HeaderMediator::countMessages);
}

HeaderMediator* HeaderMediator::current() {
  const platform::Facade* core = getFacade("Main");
  return core ? core->retrieveMediator<HeaderMediator>(NAME).get() : nullptr;
}

void HeaderMediator::onRegister() {
  const auto onClick = [this](const Ref<platform::DisplayObject>& object, auto action) {
    object->addEventListener("click", callback(this, action));
  };
  onClick(assets().profile->optionsBtn, [this] {
    sendNotification(MainNotifications::SHOW_OPTIONS);
    Sounds::play(Sounds::BUTTON_CLICK);
  });
  onClick(assets().profile->inboxBtn, [this] {
    // Guest status is read at the click, so a guest who has connected since then gets the inbox
    // without a change of listeners.
    sendAndRoute(session()->isGuest ? MainNotifications::SHOW_FACEBOOK_CONNECT
                                    : MainNotifications::SHOW_GIFTS_INBOX);
    Sounds::play(Sounds::BUTTON_CLICK);
  });
  // Chips and coins share one notification, and the "coins" flag tells them apart.
  onClick(assets().valuables->chips, [this] {
    sendNotification(MainNotifications::BUY_PREMIUM, Value::object({{"coins", false}}));
  });
  onClick(assets().valuables->coins, [this] {
    sendNotification(MainNotifications::BUY_PREMIUM, Value::object({{"coins", true}}));
  });
  onClick(assets().freeChipsBtn, [this] { onFreeChips(); });
  // The profile turns a click on the avatar into "select". The player is fetched from the session
  // at that moment, so a changed account needs no new listener.
  profile_->addEventListener("select", callback(this, [this] {
                               sendNotification(MainNotifications::SHOW_PROFILE, session()->player);
                             }));
  assets().freeChipsBtn->setCaption(localization()->getText("Lobby_header_free_chips"));
  // Sets the badge from what the inbox holds already, without waiting for a notification.
  countMessages();
  sendAndRoute(tutorial::TutorialNotifications::REGISTER_CALLBACK,
               Value::object({{"name", "animateWallet"},
                              {"callback", callback(this, &HeaderMediator::animateWallet)}}));
  // On meters that have shown nothing yet, these balances appear at once, without counting. The
  // same call writes the name and makes the profile visible.
  update();
  registerForTutorial();
}

// Announces the controls under fixed ids through events on the header. The options button is
// entered twice, because it answers to two ids. The last two objects belong to the wheel of
// fortune and come from the shared assets.
void HeaderMediator::registerForTutorial() {
  const assets::GlobalAssets::Shared& shared = assets::GlobalAssets::shared();
  const auto enter = [this](const Ref<platform::EventDispatcher>& object, const char* id) {
    assets().dispatchEvent(
        make<GUIElementsManagerEvent>(GUIElementsManagerEvent::REGISTER_OBJECT, object, id));
  };
  enter(assets().profile->optionsBtn, "settings_open");
  enter(assets().valuables->chips, "header_getChips");
  enter(assets().valuables->coins, "header_getCoins");
  enter(assets().profile->optionsBtn, "settings_button");
  enter(assets().radiquelSpinBtn, "footer_wof");
  enter(shared.WheelOfFortuneRunButton.hold(), "wof_spin");
  enter(shared.WheelOfFortuneBG.hold(), "wof_bg");
}

// The player.

void HeaderMediator::update() {
  const Ref<common::PlayerVO>& player = session()->player;
  chips_->setValue(player->chips);
  coins_->setValue(player->coins);
  profile_->update(player);
}

// Unlike `update`, this also renews the name, which the profile otherwise writes only once.
void HeaderMediator::updatePlayerOnUpgrade(const Ref<common::PlayerVO>& player, bool toReset) {
  profile_->reset(player);
  // `animateWallet` takes the balances from the session and not from `player`, so the session must
  // hold the new account before this call. The winner's sound is left out on this path.
  if (toReset) return animateWallet();
  chips_->setValue(player->chips);
  coins_->setValue(player->coins);
  Sounds::play(Sounds::TABLE_END_WINNER);
}

// The reset comes first because a meter ignores a balance equal to its last one. With 5000 chips,
// the display drops to 0 and then counts up to 5000, while the session's balance stays untouched.
void HeaderMediator::animateWallet() {
  chips_->reset();
  coins_->reset();
  chips_->setValue(session()->player->chips);
  coins_->setValue(session()->player->coins);
}

// The count is the number of messages in the inbox list, accepted ones included while they remain
// there. Without an inbox proxy it is 0, which hides the badge.
void HeaderMediator::countMessages() {
  const auto inbox = facade()->retrieveProxy<InboxMessagesProxy>(InboxMessagesProxy::NAME);
  assets().profile->counter->setCount(inbox ? inbox->numNewMessages() : 0);
}

// Free chips.

void HeaderMediator::onFreeChips() {
  Sounds::play(Sounds::BUTTON_CLICK);
  // The video is tried first, and `refusal` is asked only if one was shown. If there is no video,
  // or no refusal, the connection is offered as well.
  if (session()->isGuest) {
    // A guest who gets a video need not read that he can't connect.
    if (showVideo() && !fbConnect::FacebookConnectCommand::refusal().isEmpty()) return;
    return sendAndRoute(MainNotifications::SHOW_FACEBOOK_CONNECT);
  }
  // The counter starts at 2, so a connected player's first four presses make it 3, 4, 5 and 6:
  // video, invitation, gifts, video. Guests have returned by now and don't advance it.
  if (++freeChipsPresses_ % kVideoEach == 0) return void(showVideo());
  // `exchange` returns the old flag and stores its opposite, so these presses alternate between
  // friends and gifts, whatever videos come between them.
  sendAndRoute(std::exchange(invitesNext_, !invitesNext_)
                   ? MainNotifications::INVITE_FRIENDS
                   : MainNotifications::SHOW_SEND_GIFTS_DIALOG);
}

// The result tells only whether a video is shown. The reward is claimed later, from the callback.
bool HeaderMediator::showVideo() {
  return tools::AdsManager::getInstance().showRewardedAdd(
      session()->userId(), {}, callback(this, &HeaderMediator::handleVideoWatched));
}

// The time tells the server whether a claim is for another video or repeats an earlier one.
void HeaderMediator::handleVideoWatched() {
  // The tiles are requested from the claim's callback and not along with the claim.
  const auto rewarded = callback(this, [] { lobby::LobbyServiceProxy::current()->getTiles(); });
  core::OwedRewards::claim("videoAdsReward/callback",
                           Value::object({{"UserID", session()->userId()},
                                          {"watchedAt", QString::number(platform::wallClock())}}),
                           rewarded);
}

}  // namespace der2::main::view::header
