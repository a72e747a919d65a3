/*
 * Loads the network's logout page and waits to be sent on to the site's front page, which counts
 * as success. Both arrived and a timer lead to end, so onComplete is reached with or without that
 * page.
 */
#include "kit/facebookAPI/FacebookTrueLogout.h"

#include "kit/facebookAPI/AnswerInTime.h"
#include "kit/facebookAPI/FacebookSettings.h"
#include "platform/Clock.h"
#include "platform/Text.h"

namespace kit::facebookAPI {

using platform::callback;
using platform::Value;

void FacebookTrueLogout::reallyLogout(const QString& accessToken,
                                      const platform::Callback& onComplete) {
  // Drops the result and the failure, so onComplete can't tell a logout from a timeout.
  const auto page = platform::make<FacebookTrueLogout>(callback([done = onComplete] { done(); }));
  const Value variables = Value::object({{"next", "http://" + FacebookSettings::SITE()},
                                         {"access_token", accessToken},
                                         {"confirm", "1"}});
  page->open({0, 50, 0, 0})
      ->load("https://" + FacebookSettings::SITE() + "/logout.php?" +
             platform::formText(variables));
  platform::after(kPatience, callback(page.get(), &WebPage::end), {nullptr, nullptr});
}

void FacebookTrueLogout::arrived(const QString& location) {
  // Just the bare front page matches, over either protocol. The logout page has a longer address
  // and doesn't.
  const QString root = "://" + FacebookSettings::SITE() + u'/';
  if (location == "http" + root || location == "https" + root) end(true, nullptr);
}

}  // namespace kit::facebookAPI
