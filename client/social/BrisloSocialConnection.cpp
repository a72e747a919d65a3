#include "client/social/BrisloSocialConnection.h"

#include "client/common/StartupRows.h"

namespace der2::social {

using common::StartupRows;
using platform::Value;

BrisloSocialConnection& BrisloSocialConnection::getInstance() {
  static BrisloSocialConnection connection;
  return connection;
}

void BrisloSocialConnection::init(const platform::Callback& onSuccess,
                                  const platform::Callback& onFail) {
  const auto& login = StartupRows::get().calls;
  if (!login.contains("socialLogin")) {
    onFail();
    return;
  }
  StartupRows::call("socialLogin", Value::list({onSuccess, onFail}));
}

Value BrisloSocialConnection::userObject() const { return StartupRows::call("socialUser"); }

platform::Ref<common::SocialParameters> BrisloSocialConnection::socialParameters() const {
  return StartupRows::call("socialParameters").as<common::SocialParameters>();
}

bool BrisloSocialConnection::isPublishPermissionGranted() const {
  const Value granted = StartupRows::call("isPublishPermissionGranted");
  return granted.isAbsent() || granted.toFlag();
}

}  // namespace der2::social
