#include "client/tools/AdsManager.h"

#include "client/common/Session.h"
#include "client/setting/GameSettings.h"
#include "platform/Clock.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"
#include "platform/Uncaught.h"

namespace der2::tools {

namespace {
// In milliseconds. A loaded ad may need some seconds to appear. It puts the game in the background,
// so once the game has been in front again for a moment, the ad is over.
constexpr double kLongestStart = 5000;
constexpr double kLongestSilence = 2000;
}  // namespace

AdsManager& AdsManager::getInstance() {
  static platform::PerRun<Ref<AdsManager>> instance;
  if (!*instance) *instance = make<AdsManager>();
  return **instance;
}

void AdsManager::init(const QString& placementId) {
  platform::AdNetwork& network = *platform::Runtime::current().services().ads;
  if (!network.isSupported()) return;
  try {
    const Ad interstitial = network.createInterstitial(placementId);
    const Ad fullScreen = network.createFullScreen(placementId);
    rewarded_ = network.createRewarded(placementId);
    interstitial_ = interstitial;
    fullScreen_ = fullScreen;
  } catch (...) {
    return platform::trace("No ads: " + platform::errorText(std::current_exception()));
  }
  using Self = AdsManager;
  const auto loadNext = [this](const Ad& next) {
    return callback(this, [this, next] { load(next); });
  };
  fullScreen_->addEventListener("loaded", loadNext(interstitial_));
  fullScreen_->addEventListener("error", callback(this, &Self::handleFullScreenError));
  fullScreen_->addEventListener("closed", callback(this, [this] { endOf(fullScreen_); }));
  interstitial_->addEventListener("loaded", loadNext(rewarded_));
  interstitial_->addEventListener("error", callback(this, &Self::handleInterstitialError));
  interstitial_->addEventListener("closed", callback(this, [this] { endOf(interstitial_); }));
  rewarded_->addEventListener("error", callback(this, &Self::handleRewardedError));
  rewarded_->addEventListener("videoEnded", callback(this, &Self::handleRewardedEnded));
  rewarded_->addEventListener("closed", callback(this, &Self::handleRewardedClosed));
  platform::Stage& stage = platform::Runtime::current().stage();
  stage.addEventListener("activate", callback(this, &Self::waitForEnd));
  stage.addEventListener("deactivate", callback(this, [this] { platform::cancel(silence_); }));
  fullScreen_->load();
  setting::GameSettings::forceTrackEvent("And_AppNext_01", "Init");
}

// Loading.

// Leaves the ad on screen alone: a failure to load it again would be taken for its end.
void AdsManager::load(const Ad& ad) {
  if (ad != shown_ && !ad->isLoaded()) ad->load();
}

// Returns whether another try was made.
bool AdsManager::loadAgain(const Ad& ad) {
  if (retries_ > 0) {
    --retries_;
    ad->load();
    return true;
  }
  retries_ = RETRIES;
  return false;
}

void AdsManager::handleFullScreenError() {
  if (!loadAgain(fullScreen_)) load(interstitial_);
  endOf(fullScreen_);
}

void AdsManager::handleInterstitialError() {
  if (!loadAgain(interstitial_)) load(rewarded_);
  endOf(interstitial_);
}

void AdsManager::handleRewardedError() {
  if (retries_-- > 0) rewarded_->load();
  onVideoComplete_ = {};
  endOf(rewarded_);
}

// Showing.

bool AdsManager::isWelcome(const Ad& ad) const {
  const common::Session& player = *common::IMVCActor::session();
  if (player.alert || player.maintenanceMode) return false;
  // The full-screen ad comes on the way to a table: the request for a room waits for it.
  if (ad == fullScreen_) return !player.isSeated;
  // The ad on the way back to the lobby may be late, when the player is already in the shop.
  return player.staysInLobby() && player.popupManager()->isFree();
}

bool AdsManager::show(const Ad& ad, const Callback& onComplete) {
  // A rewarded video is on the screen: whatever waits for this ad follows the video instead.
  if (shown_ && shown_ == rewarded_) {
    onComplete_ = callback([first = onComplete_, then = onComplete.held()] {
      first();
      then();
    });
    return false;
  }
  if (!ad || !ad->isLoaded() || !isWelcome(ad)) {
    if (ad) load(ad);
    onComplete();
    return false;
  }
  // Ends an earlier ad whose end was never reported.
  end();
  shown_ = ad;
  onComplete_ = onComplete.held();
  silence_ = platform::after(kLongestStart, callback(this, &AdsManager::end));
  ad->show();
  return true;
}

bool AdsManager::showRewardedAdd(const QString& userId, const Callback& onComplete,
                                 const Callback& onVideoComplete) {
  if (rewarded_) rewarded_->setUserId(userId);
  const bool isShown = show(rewarded_, onComplete);
  if (isShown) onVideoComplete_ = onVideoComplete.held();
  return isShown;
}

void AdsManager::end() {
  platform::cancel(silence_);
  shown_.reset();
  std::exchange(onComplete_, {})();
}

// Other ads may fail to load meanwhile, or report their end late.
void AdsManager::endOf(const Ad& ad) {
  if (ad == shown_) end();
}

// Some networks don't report the end of each ad. The reward may still come later.
void AdsManager::waitForEnd() {
  platform::cancel(silence_);
  if (shown_) silence_ = platform::after(kLongestSilence, callback(this, &AdsManager::end));
}

void AdsManager::handleRewardedEnded() { std::exchange(onVideoComplete_, {})(); }

// A video that is closed early brings no reward. The next one is loaded for the next tap.
void AdsManager::handleRewardedClosed() {
  onVideoComplete_ = {};
  endOf(rewarded_);
  load(rewarded_);
}

}  // namespace der2::tools
