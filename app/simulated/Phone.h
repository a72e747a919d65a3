#pragma once

#include "RecordingAnalytics.h"
#include "ScriptedAds.h"
#include "ScriptedRating.h"
#include "ScriptedSocial.h"
#include "ScriptedStore.h"

namespace simulated {

// Stand-ins for a phone's services, for `--phone` and for tests. They do as they are told and
// record calls. Like a phone, they outlive a run of the game.
struct Phone {
  // The game uses these services only if it has ids for them.
  static void giveIds() {
    for (const char* id :
         {"DER2_SOCIALAPPID", "DER2_SOCIALSITE", "DER2_STOREPUBLICKEY", "DER2_ADPLACEMENTID"}) {
      if (qEnvironmentVariableIsEmpty(id)) qputenv(id, "phone");
    }
  }

  void plugInto(platform::Services& services) const {
    services.billing = store;
    services.ads = ads;
    services.installTracker = installs;
    services.webAnalytics = analytics;
    services.ratePrompt = rating;
    services.socialGraph = graph;
    services.socialGraphWeb = graph;
    services.socialGraphDesktop = graph;
    services.socialExtension = extension;
    services.createWebView = [network = network] {
      return platform::make<ScriptedWebView>(network);
    };
  }

  const platform::Ref<ScriptedStore> store = platform::make<ScriptedStore>();
  const platform::Ref<ScriptedAds> ads = platform::make<ScriptedAds>();
  const platform::Ref<RecordingInstalls> installs = platform::make<RecordingInstalls>();
  const platform::Ref<RecordingAnalytics> analytics = platform::make<RecordingAnalytics>();
  const platform::Ref<ScriptedRating> rating = platform::make<ScriptedRating>();
  const platform::Ref<SocialNetwork> network = platform::make<SocialNetwork>();
  const platform::Ref<ScriptedGraph> graph = platform::make<ScriptedGraph>(network);
  const platform::Ref<ScriptedExtension> extension = platform::make<ScriptedExtension>(network);
};

}  // namespace simulated
