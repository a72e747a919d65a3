#pragma once

#include <QMap>

#include "kit/guiModule/ads/IMonetization.h"

namespace kit::guiModule::ads {

struct ScreenAdsTypes {
  inline static const QString BANNER = QStringLiteral("banner_ScreenAdsTypes");
  inline static const QString INTERSTITIAL = QStringLiteral("interstitial_ScreenAdsTypes");
};

// The ads of one screen: banners that show with it, and interstitials that show when it is left.
class ScreenAdsData : public platform::Object {
 public:
  explicit ScreenAdsData(const QString& id) : screenID_(id) {}

  void submitAd(const QString& screenID, const QString& adKey, const platform::Value& adData,
                const QString& monetizationID, const QString& type);
  void showInnerScreenAds(const QString& screenID);
  // Calls back once, when every interstitial has been closed or was not ready in time.
  void showInterstitialScreenAds(const QString& screenID, const platform::Callback& onComplete);

 private:
  struct Ad {
    platform::Value data;
    QString managerID;
  };

  void checkScreen(const QString& screenID) const;
  void submitInterstitial(const QString& key, const Ad& ad);
  // Whether the event is about an ad of this screen.
  bool isOwn(const InterstitialEvent& event) const;
  void interstitialReady(const InterstitialEvent& event);
  void onInterstitialEventClose(const InterstitialEvent& event);
  void end(const QString& key);
  void completeWhenDone();

  QString screenID_;
  QMap<QString, Ad> banners_;
  QMap<QString, Ad> interstitials_;
  // The interstitials that are not over yet, each with the id of its timeout.
  QMap<QString, std::uint32_t> pending_;
  platform::Callback onComplete_;
};

}  // namespace kit::guiModule::ads
