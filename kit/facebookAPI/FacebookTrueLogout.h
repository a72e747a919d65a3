#pragma once

#include "kit/facebookAPI/WebPage.h"

namespace kit::facebookAPI {

// Logs the player out of the social network's website in an invisible page, so that the next login
// asks for the account again.
class FacebookTrueLogout : public WebPage {
 public:
  // Calls `onComplete` even if the page can't be loaded, and after 10 seconds at the latest.
  static void reallyLogout(const QString& accessToken, const platform::Callback& onComplete);

  using WebPage::WebPage;

 protected:
  void arrived(const QString& location) override;
};

}  // namespace kit::facebookAPI
