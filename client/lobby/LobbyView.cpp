#include "client/lobby/LobbyView.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/common/StageCover.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/lobby/LobbyNotifications.h"
#include "client/lobby/LobbyServiceProxy.h"
#include "client/lobby/MenuMediator.h"
#include "client/main/PreloadingFinishedCommand.h"
#include "client/main/view/header/HeaderMediator.h"
#include "client/rest/RestNotifications.h"
#include "client/rest/RestWebSocketProxy.h"
#include "client/tools/AndroidPurchaseManager.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::lobby {

using assets::EmbeddedAssets;
using common::Dark;
using core::Localization;
using kit::guiModule::GuiModuleSettings;
using kit::guiModule::textures::AssetsManager;
using main::view::header::HeaderMediator;

namespace {

constexpr int kCounter = 230;  // from its top to the stage's bottom
constexpr int kBannerY = 340;
constexpr int kBannerMargin = 10;
constexpr double kNextTry = 5000;  // milliseconds
constexpr double kPatience = 2000;

Ref<platform::Container> reconnectingBanner() {
  const auto text = assets::GlobalAssets::getNewTextField(20, 400, 0);
  text->setMultiline(true);
  text->setAutoSize("left");
  Localization::setText(text, common::IMVCActor::localization()->getText("reconnecting_to_lobby"));
  text->moveTo(s(kBannerMargin), s(kBannerMargin));
  const auto banner = make<platform::Container>();
  platform::Graphics& back = banner->graphics();
  back.fill(0x0A1720, 0.95);
  back.line(s(2), 0xD9A441);
  back.roundRect(0, 0, text->width() + s(2 * kBannerMargin), text->height() + s(2 * kBannerMargin),
                 s(16));
  banner->addChild(text);
  banner->moveTo(static_cast<int>((GuiModuleSettings::get().STAGE_WIDTH - banner->width()) / 2),
                 s(kBannerY));
  banner->setTakesPointer(false);
  banner->setChildrenTakePointer(false);
  banner->setVisible(false);
  return banner;
}

}  // namespace

LobbyAssets::LobbyAssets()
    : background(make<platform::Container>()),
      footer(make<LobbyFooterAssets>()),
      menu(make<LobbyMenuAssets>()) {
  const QString& halls = EmbeddedAssets::TABLE_SELECT_SCREEN_ATLAS;
  const auto hall = assets::GlobalAssets::getCover("BG", halls);
  // The counter is a part of the hall, so both have the same scale.
  const double factor = hall->width() / AssetsManager::getImg("BG", halls, 1)->width();
  const auto counter = AssetsManager::getImg("mid/BG", EmbeddedAssets::MAIN_SCREEN_ATLAS, factor);
  counter->moveTo(qRound((GuiModuleSettings::get().STAGE_WIDTH - counter->width()) / 2),
                  GuiModuleSettings::get().STAGE_HEIGHT - s(kCounter));
  background->add(hall, counter);
  add(background, footer, menu);
  setAppearsWhole(true);
}

LobbyView::LobbyView(const Ref<LobbyAssets>& assets)
    : ViewMediator(NAME, assets),
      banner_(reconnectingBanner()),
      waiting_(make<gameElements::WaitingSign>()) {
  respond(LobbyNotifications::SHOW_BACKGROUND, &LobbyView::respondToShowBackground);
  respond(LobbyNotifications::HIDE_BACKGROUND, &LobbyView::respondToHideBackground);
  respond(core::CoreNotifications::PLACE_CHANGED, &LobbyView::placeSigns);
  respond(rest::RestWebSocketProxy::REST_CONNECTED, &LobbyView::respondToRestConnected);
  respond(rest::RestWebSocketProxy::REST_DISCONNECTED, &LobbyView::respondToRestDisconnected);
  respond(rest::RestNotifications::QUEUE_NOT_EMPTY, &LobbyView::respondToRestQueueNotEmpty);
  respond(rest::RestNotifications::QUEUE_EMPTY, &LobbyView::respondToRestQueueEmpty);
}

void LobbyView::onRegister() {
  facade()->registerMediator(make<MenuMediator>(assets().menu));
  facade()->registerMediator(make<FooterMediator>(assets().footer));
  signs_->add(waiting_, banner_);
  common::noticeLayer()->addChild(signs_);
  Dark::layer()->addEventListener("change", callback(this, &LobbyView::placeSigns));
  if (const HeaderMediator* header = HeaderMediator::current())
    routeNotification(LobbyNotifications::REGISTER_WOF_OPENER, header->header()->radiquelSpinBtn);
}

void LobbyView::showBackground(bool shown) {
  assets().background->setVisible(shown);
  assets().footer->setVisible(shown);
}

// At a table the signs would cover the cards, so they show only over dialogs.
void LobbyView::placeSigns() {
  signs_->setVisible(!session()->isSeated || Dark::layer()->visible());
}

void LobbyView::respondToRestQueueNotEmpty() {
  platform::cancel(patience_);
  patience_ = platform::after(kPatience, callback(this, [this] {
                                waiting_->setVisible(true);
                                placeSigns();
                              }));
}

// "restQueueEmpty" also follows each new connection, while requests may be in flight.
void LobbyView::respondToRestQueueEmpty() {
  const auto line =
      coreFacade()->retrieveProxy<rest::RestWebSocketProxy>(rest::RestWebSocketProxy::NAME);
  if (!line->nothingInFlight()) return;
  platform::cancel(std::exchange(patience_, 0));
  waiting_->setVisible(false);
  placeSigns();
  session()->knowsOfLoss = false;
}

// The alert comes once for each loss, and the banner stays until the connection is back. A player
// who is paying hears of his purchase instead.
void LobbyView::tellOfLoss() {
  const bool isPaying = tools::AndroidPurchaseManager::getInstance().isPaying();
  const bool wasDown = banner_->visible();
  banner_->setVisible(true);
  if (!session()->playing && !isPaying && !wasDown && !session()->knowsOfLoss) {
    const auto alert =
        make<common::AlertFeedVO>(localization()->getText("lobby_socketDisconnected"));
    alert->holds = [banner = banner_] { return banner->visible() && !session()->playing; };
    routeNotification(core::CoreNotifications::SHOW_ALERT, alert);
  }
}

void LobbyView::respondToRestDisconnected() {
  // Servers close idle connections, for example while the player looks at something else. That is
  // no loss unless the next request fails.
  const bool wasIdle = patience_ == 0;
  if (!wasIdle) tellOfLoss();
  // Any request opens a new connection. At a table that is needed too: each `LastingRequest`, such
  // as the one for a prize, is sent again with it.
  platform::cancel(nextTry_);
  nextTry_ = platform::after(kNextTry, callback(this, [] {
                               if (session()->playing)
                                 LobbyServiceProxy::current()->getPlayersCount();
                               else
                                 getFacade("Main")->executeCommand<main::UpdateServerDataCommand>();
                             }));
}

}  // namespace der2::lobby
