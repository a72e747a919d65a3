#pragma once

#include "client/common/Names.h"
#include "platform/Value.h"

namespace der2::social {

// A friend at the social network.
struct SocialUserVO {
  SocialUserVO() = default;
  // Reads the network's record. A full name is split at its first space.
  explicit SocialUserVO(const Value& record);

  QString name() const { return firstName + u' ' + lastName; }

  QString id;
  QString firstName;
  QString lastName;
  QString picture;
};

}  // namespace der2::social
