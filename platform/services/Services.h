#pragma once

#include "platform/services/Ads.h"
#include "platform/services/Device.h"
#include "platform/services/NativeServices.h"
#include "platform/services/Social.h"
#include "platform/services/StoreBilling.h"
#include "platform/services/Video.h"

namespace platform {

// All services outside the game that it may use. Those that a device may lack say whether they are
// supported; if not, their calls return at once and nothing fails. `simulated::Phone` has stand-ins
// for most of them.
struct Services {
  Services();

  Ref<NativeServices> native;
  Ref<StoreBilling> billing;
  Ref<AdNetwork> ads;
  Ref<InstallTracker> installTracker;
  Ref<WebAnalytics> webAnalytics;
  Ref<PushNotifications> push;
  Ref<RatePrompt> ratePrompt;
  Ref<DeviceIdentity> deviceIdentity;
  Ref<DeviceParameters> deviceParameters;
  // The versions for phones, for web pages and for desktop applications.
  Ref<SocialGraph> socialGraph;
  Ref<SocialGraph> socialGraphWeb;
  Ref<SocialGraph> socialGraphDesktop;
  Ref<SocialExtension> socialExtension;
  // Makes a web view; several may exist at once.
  std::function<Ref<WebView>()> createWebView;
  std::function<Ref<VideoStream>()> createVideoStream;
};

}  // namespace platform
