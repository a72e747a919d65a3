#pragma once

#include "platform/services/Social.h"

namespace kit::facebookAPI {

// A page of the network in a web view. It lives until it has answered, once, with (result,
// failure).
class WebPage : public platform::Object {
 public:
  explicit WebPage(const platform::Callback& answer) : answer_(answer) {}

  void end(const platform::Value& result, const platform::Value& failure);

 protected:
  // The web view, in its place on the stage. One that can't load its page, or has none after 20
  // seconds, ends it.
  const platform::Ref<platform::WebView>& open(const QRectF& viewPort);
  static QRectF wholeStage();
  // The view has come somewhere.
  virtual void arrived(const QString& location) = 0;

 private:
  void look();

  platform::Callback answer_;
  platform::Ref<platform::WebView> view_;
  bool hasLoaded_ = false;
};

}  // namespace kit::facebookAPI
