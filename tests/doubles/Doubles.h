#pragma once

#include "RecordingAnalytics.h"
#include "ScriptedAds.h"
#include "ScriptedSocial.h"
#include "ScriptedStore.h"
#include "platform/services/Services.h"

namespace doubles {

// Outside services that follow a script, in place of the device's own.
struct Doubles {
  explicit Doubles(platform::Services& services) {
    services.billing = store;
    services.ads = ads;
    services.webAnalytics = analytics;
    services.socialGraph = graph;
    services.createWebView = [] { return platform::make<ScriptedWebView>(); };
  }

  // Fields are initialised before the constructor's body runs, so the assignments above find them
  // made.
  const platform::Ref<ScriptedStore> store = platform::make<ScriptedStore>();
  const platform::Ref<ScriptedAds> ads = platform::make<ScriptedAds>();
  const platform::Ref<RecordingAnalytics> analytics = platform::make<RecordingAnalytics>();
  const platform::Ref<ScriptedGraph> graph = platform::make<ScriptedGraph>();
};

}  // namespace doubles
