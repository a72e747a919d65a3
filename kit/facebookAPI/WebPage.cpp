/*
 * Runs one web view from its opening to a single answer. open() takes a hold on the page and
 * connects the view's events, look() passes the location to the subclass, and end() gives up the
 * hold, disposes of the view and calls the answer.
 */
#include "kit/facebookAPI/WebPage.h"

#include "kit/facebookAPI/AnswerInTime.h"
#include "kit/guiModule/GuiModuleSettings.h"
#include "platform/Clock.h"
#include "platform/Hold.h"
#include "platform/Runtime.h"

namespace kit::facebookAPI {

using guiModule::GuiModuleSettings;
using platform::callback;
using platform::Value;

const platform::Ref<platform::WebView>& WebPage::open(const QRectF& viewPort) {
  platform::hold(this);
  view_ = platform::Runtime::current().services().createWebView();
  view_->setStage(GuiModuleSettings::STAGE_REF());
  view_->setViewPort(viewPort);
  for (const char* event : {"complete", "locationChange"}) {
    view_->addEventListener(event, callback(this, &WebPage::look));
  }
  const auto fail = [this] { end(nullptr, "the page can't be loaded"); };
  view_->addEventListener("complete", callback(this, [this] { hasLoaded_ = true; }));
  view_->addEventListener("ioError", callback(this, fail));
  // The limit covers loading alone: after the first "complete" the page may stay open for as long
  // as the user needs.
  platform::giveUpAfter(2 * kPatience, callback(this, [this, fail] {
                          if (!hasLoaded_) fail();
                        }));
  return view_;
}

QRectF WebPage::wholeStage() {
  const platform::Stage& stage = *GuiModuleSettings::STAGE_REF();
  return {0, 0, stage.width(), stage.height()};
}

void WebPage::look() {
  // end() clears the view, so an event that comes after it is ignored.
  if (view_) arrived(view_->location());
}

void WebPage::end(const Value& result, const Value& failure) {
  // Keeps the page alive to the end of this method, since letting go may drop the last other
  // reference.
  const platform::Ref<WebPage> self(this);
  platform::letGo(this);
  if (const auto view = std::exchange(view_, nullptr)) view->dispose();
  // The callback is taken out before it is called, so a second end() finds none and doesn't answer
  // twice.
  if (const platform::Callback answer = std::exchange(answer_, {})) answer(result, failure);
}

}  // namespace kit::facebookAPI
