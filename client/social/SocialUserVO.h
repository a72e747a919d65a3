#pragma once

#include "client/common/Names.h"
#include "platform/Value.h"

namespace der2::social {

// A friend at the social network.
struct SocialUserVO {
  SocialUserVO() = default;
  // Out of the network's record. A whole name is cut at its first blank.
  explicit SocialUserVO(const Value& record);

  QString name() const { return firstName + u' ' + lastName; }

  QString id;
  QString firstName;
  QString lastName;
  QString picture;
};

}  // namespace der2::social
