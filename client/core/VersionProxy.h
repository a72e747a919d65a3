#pragma once

#include "client/common/AbstractProxy.h"
#include "devlibs/devlib/version/VersionManager.h"

namespace der2::core {

// The version of the static files: read at the start, then every `checkPeriod` milliseconds until
// it has changed.
class VersionProxy : public common::AbstractProxy {
 public:
  inline static const QString NAME = QStringLiteral("VersionProxy");
  inline static const QString VERSION_AVAILABLE = QStringLiteral("versionAvailable");

  explicit VersionProxy(const QString& versionFileUrl, double checkPeriod = 300000);

  void onRegister() override;
  // The version that was read first. All versioned addresses use it.
  devlib::version::Version version() const { return manager_->currentVersion(); }
  devlib::version::Version availableVersion() const { return manager_->availableVersion(); }

 private:
  void handleVersion();
  void handleError(const devlib::version::VersionEvent& event);
  void stopListening();

  Ref<devlib::version::VersionManager> manager_;
};

}  // namespace der2::core
