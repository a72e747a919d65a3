#pragma once

#include "platform/services/Social.h"

namespace kit::facebookAPI {

// A page of the social network in a web view. Once open, it stays alive until it has answered with
// (result, failure).
class WebPage : public platform::Object {
 public:
  explicit WebPage(const platform::Callback& answer) : answer_(answer) {}

  void end(const platform::Value& result, const platform::Value& failure);

 protected:
  // Opens the web view on the stage. The page fails after an error, or if nothing has loaded within
  // 20 seconds.
  const platform::Ref<platform::WebView>& open(const QRectF& viewPort);
  static QRectF wholeStage();
  // Called when the web view has reached a URL.
  virtual void arrived(const QString& location) = 0;

 private:
  void look();

  platform::Callback answer_;
  platform::Ref<platform::WebView> view_;
  bool hasLoaded_ = false;
};

}  // namespace kit::facebookAPI
