#pragma once

#include "kit/facebookAPI/WebPage.h"

namespace kit::facebookAPI {

struct DialogMethods {
  inline static const QString FEED = QStringLiteral("/feed");
  inline static const QString FRIENDS = QStringLiteral("/friends");
  inline static const QString APP_REQUESTS = QStringLiteral("/apprequests");
};

// A dialog of the social network over the whole stage. It ends when it reaches the success or
// failure page of `platform::SocialGraph`. The result holds the parameters in the URL of the
// success page, such as "to[0]".
class DialogWindow : public WebPage {
 public:
  using WebPage::WebPage;

  void open(const QString& method, const QString& applicationId, const platform::Value& params);
  static platform::Value getURLVariables(const QString& address);

 protected:
  void arrived(const QString& location) override;
};

}  // namespace kit::facebookAPI
