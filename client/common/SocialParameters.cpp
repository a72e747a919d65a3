/*
 * Builds the fields of a player's login, where the Facebook variant merges its own fields with
 * those of the base class.
 */
#include "client/common/SocialParameters.h"

#include "client/common/Names.h"
#include "devlibs/devlib/utils/Utils.h"

namespace der2::common {

Value SocialParameters::loginParameters() const {
  return Value::object({{"name", defaultName_},
                        {"email", email_},
                        {"firstName", firstName_},
                        {"lastName", lastName_},
                        {"gender", gender_}});
}

Value FacebookSocialParameters::loginParameters() const {
  // The base class is named explicitly, since a plain virtual call would come back here without
  // end.
  return devlib::utils::Utils::mergeObjects(
      Value::object({{"like", false}, {"fbId", fbId_}, {"sni", fbId_}, {"snt", "FB"}}),
      SocialParameters::loginParameters());
}

}  // namespace der2::common
