#pragma once

#include "client/common/SocialParameters.h"
#include "platform/Callback.h"

namespace der2::social {

// The login to the social network.
class BrisloSocialConnection {
 public:
  static BrisloSocialConnection& getInstance();

  // Ends at one of the two, at once or later.
  void init(const platform::Callback& onSuccess, const platform::Callback& onFail);
  // The user's record as the network gives it; absent before a login.
  platform::Value userObject() const;
  // The login identity; none before a login.
  platform::Ref<common::SocialParameters> socialParameters() const;
  bool isPublishPermissionGranted() const;
};

}  // namespace der2::social
