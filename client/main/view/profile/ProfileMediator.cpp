/*
 * Shows one player's name, balances, statistics and avatar, with a button for sending that player
 * a gift. ShowProfileCommand passes the body of its notification to show, which keeps the player
 * in player_ for the methods that follow. The fixed labels are written in onRegister, while
 * everything that depends on the player is written again at each show. Whether a gift may be sent
 * is decided when the dialog opens.
 */
#include "client/main/view/profile/ProfileMediator.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/core/Localization.h"
#include "client/core/Sounds.h"
#include "client/gameElements/ShortText.h"
#include "client/main/MainNotifications.h"
#include "client/main/view/gifts/InboxMessagesProxy.h"
#include "devlibs/devlib/formatters/NumberFormatter.h"
#include "devlibs/dorvanuke/utils/TextUtils.h"

namespace der2::main::view::profile {

using core::Sounds;
using effects::setGold;
using gameElements::TitledGuiButton;
using kit::guiModule::gui::GuiBitmap;

namespace {

constexpr int kBadges = 6;

Ref<GuiBitmap> picture(const QString& name, double x, double y) {
  const auto picture = make<GuiBitmap>(name, assets::EmbeddedAssets::DIALOGS_ASSETS0_ATLAS);
  picture->moveTo(s(x), s(y));
  return picture;
}

QString shortNumber(std::int64_t number) {
  return devlib::formatters::NumberFormatter::formatBigNumber(number, 1);
}

// The share of games won, such as "33.3%".
QString ratio(const common::PlayerStatsVO& stats) {
  // Avoids a division by zero: a player without games gets "0%".
  const double share = stats.games > 0 ? double(stats.wins) / stats.games : 0;
  // Rounds to one decimal by way of thousandths: 2 wins in 3 games give 666.67, then 667, then
  // "66.7%". A whole result has no decimal, so 1 win in 2 games gives "50%".
  return QString::number(std::round(share * 1000) / 10) + "%";
}

}  // namespace

void registerProfile(common::StartupRows& rows) {
  rows.addDialog<ProfileDialogAssets, ProfileMediator>();
  rows.addCommand<ShowProfileCommand>(MainNotifications::SHOW_PROFILE);
}

ProfileDialogAssets::ProfileDialogAssets()
    : DialogBasicAssets("profile/icon", assets::EmbeddedAssets::DIALOGS_ASSETS0_ATLAS, 1),
      sendGiftBtn(make<TitledGuiButton>("profile/sendgiftbtn",
                                        assets::EmbeddedAssets::DIALOGS_ASSETS0_ATLAS,
                                        TitledGuiButton::Label{.x = int(s(50)),
                                                               .y = int(s(10)),
                                                               .width = int(s(145)),
                                                               .fontSize = 20,
                                                               .align = "center"})) {
  // Keeps the name on one line, so that show can compare the text's width with the field's to see
  // whether it fits.
  nameTxt->setWordWrap(false);
  avatarContainer->moveTo(s(60), s(115));
  sendGiftBtn->setHandCursor(true);
  sendGiftBtn->moveTo(s(890), s(115));
  add(avatarContainer, nameTxt, picture("profile/player/img1", 250, 172),
      picture("profile/player/img2", 490, 172), chipsLabelTxt, coinsLabelTxt, chipsTxt, coinsTxt,
      sendGiftBtn, picture("profile/play records/lines", 100, 290), gamesTxt, winsTxt, winRatioTxt,
      biggestWinLabelTxt, picture("profile/play records/img3", 420, 414), biggestWinTxt, badgesTxt);
  addBadges();
}

// Empty boxes behind a text that announces the badges.
void ProfileDialogAssets::addBadges() {
  addChild(picture("profile/achievements/image1", 155, 545));
  for (int i = 0; i < kBadges; ++i) {
    // The six boxes start at 237 and the last one stands at 237 + 115 * 5 = 812, between the two
    // arrows.
    const auto box = picture("profile/achievements/box", 237 + 115 * i, 555);
    box->setAlpha(0.35);
    addChild(box);
  }
  // The text goes in after the boxes so that it lies over them.
  add(picture("profile/achievements/arrow left", 135, 570),
      picture("profile/achievements/arrow right", 965, 570), badgesTxt2);
}

ProfileMediator::ProfileMediator(const Ref<ProfileDialogAssets>& view)
    : ViewMediator(NAME, view), avatar_(make<gameElements::Avatar>(view->avatarContainer)) {}

void ProfileMediator::onRegister() {
  const auto text = [](const char* id) { return localization()->getText(id); };
  assets().setHeader(text("Lobby_profile_title"));
  setGold(assets().chipsLabelTxt, text("Lobby_profile_chips"));
  setGold(assets().coinsLabelTxt, text("Lobby_profile_coins"));
  setGold(assets().biggestWinLabelTxt, text("Lobby_profile_biggestWin"));
  setGold(assets().badgesTxt, text("Lobby_profile_badges"));
  setGold(assets().badgesTxt2, text("Lobby_profile_badges_temp"));
  assets().sendGiftBtn->setCaption("SEND GIFT");
  assets().sendGiftBtn->addEventListener("click", callback(this, &ProfileMediator::sendGift));
}

// Expects a PlayerVO in data, as player_ is used right away without a test. The fields are filled
// before the base class opens the popup.
void ProfileMediator::show(const Value& data) {
  player_ = data.as<common::PlayerVO>();
  // The callback tries a candidate in the real field and reports whether it fits, so the
  // measurement uses the field's own font. The field is left with the last candidate tried.
  gameElements::showShortened(player_->nick, [&name = assets().nameTxt](const QString& markup) {
    setGold(name, markup);
    return name->textWidth() <= name->width();
  });
  setGold(assets().chipsTxt, shortNumber(player_->chips));
  setGold(assets().coinsTxt, shortNumber(player_->coins));
  showStatistics();
  assets().avatarContainer->setGuestImage(player_->guestImageNum);
  avatar_->setPlayer(player_);
  assets().sendGiftBtn->setVisible(mayGetGift());
  AbstractPopupMediator::show(data);
}

void ProfileMediator::showStatistics() {
  // A player may come without statistics. A record built from an empty value then stands in, so
  // the texts are still rewritten and do not keep the figures of the player shown before.
  const common::PlayerStatsVO stats = player_->stats.value_or(common::PlayerStatsVO(Value()));
  const auto text = [](const char* id, const Value& value) {
    return localization()->getTextExt(id, Value::object({{"VALUE", value}}));
  };
  setGold(assets().gamesTxt, text("Lobby_profile_games", stats.games));
  setGold(assets().winsTxt, text("Lobby_profile_wins", stats.wins));
  setGold(assets().winRatioTxt, text("Lobby_profile_winRatio", ratio(stats)));
  // Written out in full, unlike the chips and coins above, which are shortened.
  setGold(assets().biggestWinTxt,
          dorvanuke::utils::StringUtil::addComas(QString::number(stats.biggestChipsWin)));
}

// The guest test concerns the user of this client, while bAllowGift and canSendTo concern the
// player on show. The inbox may be absent, so it is tested before the calls that use it.
bool ProfileMediator::mayGetGift() const {
  const auto* inbox = gifts::InboxMessagesProxy::current();
  return !session()->isGuest && inbox && player_->bAllowGift && inbox->canSendMoreGifts() &&
         inbox->canSendTo(*player_);
}

// Closes the profile before asking for the gift, so this popup is told to go before anything
// reacts to the notification. player_ is still held after close and can be sent along.
void ProfileMediator::sendGift() {
  Sounds::play(Sounds::BUTTON_CLICK);
  close();
  sendNotification(MainNotifications::SEND_GIFT_TO_PLAYER, player_);
}

// The body becomes the data of show, so whoever sends SHOW_PROFILE has to put a PlayerVO in it.
void ShowProfileCommand::execute(const platform::Notification& notification) {
  session()->popupManager()->showPopup(
      facade()->retrieveMediator<ProfileMediator>(ProfileMediator::NAME), notification.body());
}

}  // namespace der2::main::view::profile
