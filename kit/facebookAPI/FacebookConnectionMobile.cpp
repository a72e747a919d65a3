#include "kit/facebookAPI/FacebookConnectionMobile.h"

#include "kit/facebookAPI/AnswerInTime.h"
#include "kit/facebookAPI/DialogWindow.h"
#include "kit/facebookAPI/FacebookSettings.h"
#include "kit/facebookAPI/FacebookTrueLogout.h"
#include "kit/log/LoggerFactory.h"
#include "platform/Runtime.h"
#include "platform/Text.h"

namespace kit::facebookAPI {

using platform::Callback;
using platform::callback;
using platform::Value;

namespace {

const QString kClass = QStringLiteral("FacebookConnection");

log::Logger& logger() { return log::LoggerFactory::fromName(kClass); }
platform::SocialGraph& library() { return *platform::Runtime::current().services().socialGraph; }

// The library's own login page. It stays beside the stage until it has something to show.
class LoginPage : public WebPage {
 public:
  using WebPage::WebPage;

  const platform::Ref<platform::WebView>& open() {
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

// Passes on a list of people by name.
Callback sorted(const Callback& answer) {
  return callback([answer = answer](const Value& people, const Value& failure) {
    if (!people.isList()) return answer(people, failure);
    QList<Value> list = people.items();
    platform::sortBy<Value>(list, [](const Value& a, const Value& b) -> double {
      return a["name"].toText().compare(b["name"].toText());
    });
    return answer(Value::list(list), failure);
  });
}

}  // namespace

// The login.

void FacebookConnectionMobile::init(const QString& appID, const Callback& onComplete,
                                    const Callback& onFail, const QString& accessToken) {
  logger().info("Initializing facebook connection.");
  leavePage();
  appID_ = appID;
  onComplete_ = onComplete;
  onFail_ = onFail;
  library().openSession(appID, answerInTime(callback(this, &FacebookConnectionMobile::onSession)),
                        accessToken);
}

void FacebookConnectionMobile::onSession(const Value& session, const Value& failure) {
  if (!onComplete_) return;
  if (session.isObject()) return getMeHandler(session["user"], nullptr);
  // Who does not answer has no login page either.
  if (failure.toText() == kNoAnswer) return getMeHandler(nullptr, failure);
  showLoginPage();
}

void FacebookConnectionMobile::showLoginPage() {
  const auto page = platform::make<LoginPage>(callback(this, &FacebookConnectionMobile::onLogin));
  page_ = page;
  library().login(callback(page.get(), &WebPage::end), page->open(),
                  FacebookSettings::EXTENDED_PERMISSIONS());
}

void FacebookConnectionMobile::onLogin(const Value& login, const Value& failure) {
  if (!onComplete_) return;
  if (!login.isObject()) return getMeHandler(nullptr, failure);
  api("/me?fields=" + FacebookSettings::USER_FIELDS() + u'&',
      answerInTime(callback(this, &FacebookConnectionMobile::getMeHandler)));
}

void FacebookConnectionMobile::getMeHandler(const Value& user, const Value& failure) {
  if (!user.isObject()) {
    logger().warn("failed to connect! " + failure.toText(), kClass);
    return end(false);
  }
  user_ = user;
  logger().info("Got information: " + user.keys().join(u' '));
  end(true);
}

void FacebookConnectionMobile::end(bool loggedIn) {
  const Callback complete = std::exchange(onComplete_, {});
  const Callback fail = std::exchange(onFail_, {});
  (loggedIn ? complete : fail)();
}

void FacebookConnectionMobile::leavePage() {
  if (const platform::Ref<WebPage> page = page_.hold()) page->end(nullptr, "left");
  end(false);
}

void FacebookConnectionMobile::logout(const Callback& onComplete) {
  const QString token = getSession()["accessToken"].toText(QString());
  user_ = {};
  if (token.isEmpty()) return void(onComplete());
  FacebookTrueLogout::reallyLogout(token, onComplete);
  library().logout({});
}

// What a login opens.

void FacebookConnectionMobile::api(const QString& path, const Callback& answer, const Value& params,
                                   const QString& requestMethod) {
  library().call(path, answer, params, requestMethod);
}

void FacebookConnectionMobile::getAllFriends(const Callback& answer) {
  api("/me/invitable_friends?fields=" + FacebookSettings::FRIENDS_FIELDS() + u'&', sorted(answer));
}

void FacebookConnectionMobile::getAppUsersFriends(const Callback& answer) {
  api("/me/friends", sorted(answer));
}

void FacebookConnectionMobile::showDialogue(const QString& path, const Callback& answer,
                                            const Value& params) {
  leavePage();
  const Value sent = params.isObject() ? params.copy() : Value::object();
  if (sent["access_token"].isNone()) sent.set("access_token", getSession()["accessToken"]);
  const auto dialog = platform::make<DialogWindow>(answer);
  page_ = dialog;
  dialog->open(path, appID_, sent);
}

void FacebookConnectionMobile::requestNewPublishPermissions(const Callback& answer) {
  library().requestPermission(answer, "publish_actions");
}

Value FacebookConnectionMobile::getSession() const { return library().session(); }

platform::Ref<UserDesc> FacebookConnectionMobile::userDesc() const {
  if (!user_.isObject()) return nullptr;
  return platform::make<UserDesc>(user_, library().pictureAddress(user_["id"].toText(), "large"));
}

}  // namespace kit::facebookAPI
