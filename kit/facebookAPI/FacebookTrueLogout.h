#pragma once

#include "kit/facebookAPI/WebPage.h"

namespace kit::facebookAPI {

// Ends the player's session in the network's own pages, unseen, so that the next login asks for the
// account again.
class FacebookTrueLogout : public WebPage {
 public:
  // Ends as well when the page can't be loaded or has led nowhere after 10 seconds.
  static void reallyLogout(const QString& accessToken, const platform::Callback& onComplete);

  using WebPage::WebPage;

 protected:
  void arrived(const QString& location) override;
};

}  // namespace kit::facebookAPI
