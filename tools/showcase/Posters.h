#pragma once

#include <QHash>

#include "kit/guiModule/ads/IMonetization.h"
#include "platform/DisplayObject.h"

namespace showcase {

// An ad network whose ads are small panels: a poster in the middle that waits to be closed, or a
// banner along the top.
class Posters : public kit::guiModule::ads::IMonetization {
 public:
  inline static const QString ID = QStringLiteral("posters");
  using AdData = kit::guiModule::ads::AdData;

  QString monetizationID() const override { return ID; }
  QString adNetworkID() const override { return ID; }
  void init() override {}
  void initBanner(const AdData& /*data*/) override {}
  void showBanner(const QString& id) override;
  void initInterstitial(const AdData& data) override;
  bool showInterstitial(const QString& id) override;
  void hideInterstitial(const QString& id) override { hide(id); }
  void hideBanner(const QString& id) override { hide(id); }
  void clearAll(const platform::Callback& report) override;
  void destoryMonitization() override {}

 private:
  void show(const QString& id, const platform::Ref<platform::DisplayObject>& ad);
  void hide(const QString& id);
  void tell(const QString& id, const QString& type);

  QHash<QString, platform::Ref<platform::DisplayObject>> shown_;
};

}  // namespace showcase
