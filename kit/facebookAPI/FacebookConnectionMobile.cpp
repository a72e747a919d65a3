/*
 * Logs the player in through the social graph library and shows its login page or a dialog in a
 * web view. Login runs in steps: init asks for a session, onSession uses its user or opens the
 * login page, and onLogin then reads the user. page_ points weakly at the page on show, and init
 * and showDialogue call leavePage before they go on.
 */
#include "kit/facebookAPI/FacebookConnectionMobile.h"

#include "kit/facebookAPI/AnswerInTime.h"
#include "kit/facebookAPI/DialogWindow.h"
#include "kit/facebookAPI/FacebookSettings.h"
#include "kit/facebookAPI/FacebookTrueLogout.h"
#include "platform/Runtime.h"

namespace kit::facebookAPI {

namespace {

// The library's own login page. It stays off screen until it has loaded.
class LoginPage : public WebPage {
 public:
  using WebPage::WebPage;

  const platform::Ref<platform::WebView>& open() {
    // The view starts one stage width to the right: on a stage 320 wide at x = 0 it sits at x =
    // 320 until "complete" moves it back.
    view_ = WebPage::open(wholeStage().translated(wholeStage().width(), 0));
    view_->addEventListener("complete",
                            callback(this, [this] { view_->setViewPort(wholeStage()); }));
    return view_;
  }

 protected:
  void arrived(const QString&) override {}

 private:
  platform::Ref<platform::WebView> view_;
};

}  // namespace

platform::SocialGraph& FacebookConnectionMobile::library() const {
  return *platform::Runtime::current().services().socialGraph;
}

void FacebookConnectionMobile::init(const QString& appID, const Callback& onComplete,
                                    const Callback& onFail, const QString& accessToken) {
  logger().info("Initializing facebook connection.");
  // Must come before begin: leavePage ends the login in progress as failed, and after begin that
  // would be the new one.
  leavePage();
  begin(appID, onComplete, onFail);
  const auto opened = [this](const Value& session, const Value& failure) {
    onSession(session, failure);
  };
  library().openSession(appID, answerInTime(during(opened)), accessToken,
                        FacebookSettings::USER_FIELDS());
}

void FacebookConnectionMobile::onSession(const Value& session, const Value& failure) {
  if (session.isObject()) return getMeHandler(session["user"], nullptr);
  // If the social network does not answer, its login page would not load either.
  if (failure.toText() == kNoAnswer) return getMeHandler(nullptr, failure);
  showLoginPage();
}

void FacebookConnectionMobile::showLoginPage() {
  const auto page = platform::make<LoginPage>(
      during([this](const Value& login, const Value& failure) { onLogin(login, failure); }));
  page_ = page;
  // The library's answer ends the page, whose own callback passes it to onLogin.
  library().login(callback(page.get(), &WebPage::end), page->open(),
                  FacebookSettings::EXTENDED_PERMISSIONS());
}

void FacebookConnectionMobile::onLogin(const Value& login, const Value& failure) {
  if (!login.isObject()) return getMeHandler(nullptr, failure);
  readUser("/me?fields=" + FacebookSettings::USER_FIELDS() + u'&');
}

void FacebookConnectionMobile::logout(const Callback& onComplete) {
  // Read before the common logout, after which the session may no longer hold a token.
  const QString token = getSession()["accessToken"].toText(QString());
  FacebookCommon::logout();
  if (token.isEmpty()) return void(onComplete());
  FacebookTrueLogout::reallyLogout(token, onComplete);
}

// Pages.

void FacebookConnectionMobile::invite(const QString& message, const QString& title,
                                      const Callback& answer, const QStringList& users) {
  showDialogue(DialogMethods::APP_REQUESTS, answer, request(message, title, users));
}

void FacebookConnectionMobile::showDialogue(const QString& path, const Callback& answer,
                                            const Value& params) {
  leavePage();
  // A copy, so that the token isn't added to the caller's object. A token from the caller wins
  // over the session's.
  const Value sent = params.isObject() ? params.copy() : Value::object();
  if (sent["access_token"].isNone()) sent.set("access_token", getSession()["accessToken"]);
  const auto dialog = platform::make<DialogWindow>(answer);
  page_ = dialog;
  dialog->open(path, appID_, sent);
}

void FacebookConnectionMobile::leavePage() {
  if (const platform::Ref<WebPage> page = page_.hold()) page->end(nullptr, "left");
  // Also fails a login that has no page yet, such as one still waiting for openSession.
  end(false);
}

}  // namespace kit::facebookAPI
