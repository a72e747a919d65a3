/*
 * Plays a social network from fixed data, with no connection. `SocialNetwork` holds the state that
 * the three other classes share by reference, so a change of `outcome` or `isExpired` there
 * reaches all of them at once. Questions to the player go through `decide` and results of calls
 * through `answer`. The graph keeps its session in memory, the extension keeps its grants in a
 * store, and a web page shows how it ended by the address it moves to.
 */
#pragma once

#include <map>

#include "platform/Runtime.h"
#include "platform/Store.h"
#include "platform/Text.h"

namespace simulated {

// The social network: one player and his friends. The graph, the phone's login and the web pages
// share it.
class SocialNetwork : public platform::Object {
 public:
  // `ScriptedGraph` hands out these two addresses and `ScriptedWebView` ends its dialogs on them,
  // so both must take them from here.
  inline static const QString SUCCESS = QStringLiteral("https://social.example/success");
  inline static const QString FAILURE = QStringLiteral("https://social.example/failure");
  inline static const QString MAY_POST = QStringLiteral("Let Der 2 post in your name?");

  // How logins, permissions and dialogs end: "accepts", "refuses" or "silent" (no answer, not even
  // to calls). "asks" lets the person at the screen decide.
  QString outcome = "accepts";
  // The login has expired: calls fail until the player logs in again.
  bool isExpired = false;
  // Friends who play the game. As many others can be invited.
  int friends = 8;
  // Id 100 makes the player Leo Cook with picture 5, since 100 % 12 is 4 and 100 % 7 is 2. The
  // formula in `people` is tuned to this id; one with another remainder by 12 needs another
  // formula there.
  platform::Value user = person(100);

  QString loginQuestion() const { return "Log in as " + user["name"].toText() + '?'; }
  // Calls `decided` later, with whether the question was accepted.
  void decide(const QString& question, const platform::Callback& decided) const {
    if (outcome == "asks") {
      platform::Runtime::current().services().native->question(question, decided);
    } else if (outcome != "silent") {
      // An outcome other than "accepts" counts as a refusal here. With "silent" the callback is
      // never called, so callers must not rely on it for cleaning up.
      platform::after(0, decided, {outcome == "accepts"});
    }
  }

  // Calls `done` with the result and the failure, one of which is null.
  void answer(const platform::Callback& done, const platform::Value& result,
              const QString& failure) const {
    const platform::Value none(nullptr);
    // The order of these tests matters: silence goes before everything, and an expired login hides
    // even a good result. "refuses" plays no part here, so plain calls still succeed with it.
    if (outcome == "silent") return;
    if (isExpired)
      platform::after(0, done, {none, expiry()});
    else if (result.isAbsent())
      platform::after(0, done, {none, failure});
    else
      platform::after(0, done, {result, none});
  }

  // The graph's answer to a call; absent for an unknown path.
  platform::Value read(const QString& path, const QString& method) const {
    // The query is cut off, so "/me?fields=name" is read as "/me" and gives the whole user.
    const QString place = path.section(u'?', 0, 0);
    if (method != "GET") return platform::Value::object({{"id", "1"}});
    if (place == "/me" || place == "me/") return user;
    if (place == "/me/friends") return people(1);
    // This range starts where that of the friends ends, so nobody is in both lists: with 8
    // friends, `people` counts from 1 to 8 for one and from 9 to 16 for the other.
    if (place == "/me/invitable_friends") return people(friends + 1);
    return {};
  }

  static platform::Value expiry() {
    return platform::Value::object(
        {{"code", 190}, {"type", "OAuthException"}, {"message", "Error validating access token"}});
  }
  // For ids from zero up the number stays between 1 and 12: id 11 gives 12.png and id 12 gives
  // 1.png again.
  static QString picture(int id) { return QString("static/avatars/%1.png").arg(id % 12 + 1); }

 private:
  // The names suit the twelve pictures, of which every other one is a woman's.
  static platform::Value person(int id) {
    static const QStringList kFirst{"Ben", "Ann",  "Hugo", "Cleo", "Leo",  "Gina",
                                    "Dan", "Iris", "Jon",  "Kim",  "Finn", "Eve"};
    static const QStringList kLast{"Archer", "Baker", "Cook", "Fisher", "Mason", "Smith", "Weaver"};
    // First name and picture both follow the id modulo 12, and the gender follows its parity, so
    // the list must keep twelve names that alternate. Seven last names share no factor with
    // twelve, so a full name comes again only after 84 ids.
    const QString& first = kFirst[id % kFirst.size()];
    const QString& last = kLast[id % kLast.size()];
    const platform::Value data = platform::Value::object({{"url", picture(id)}});
    return platform::Value::object({{"id", QString::number(id)},
                                    {"name", first + u' ' + last},
                                    {"first_name", first},
                                    {"last_name", last},
                                    {"email", first.toLower() + "@social.example"},
                                    {"gender", id % 2 == 0 ? "male" : "female"},
                                    {"locale", "en_GB"},
                                    {"picture", platform::Value::object({{"data", data}})}});
  }
  // Leaves out those who would have the player's own picture.
  platform::Value people(int from) const {
    const platform::Value list = platform::Value::list();
    // The player's id leaves 4 when divided by 12, so 4, 16, 28 and so on must be skipped. The
    // added term grows by one every 11 steps, just at these ids: i = 3 gives 3 but i = 4 gives 5,
    // and i = 14 gives 15 but i = 15 gives 17.
    for (int i = from; i < from + friends; ++i) list.append(person(i + (i + 7) / 11));
    return list;
  }
};

// The social graph. A test can set its own answers by path.
class ScriptedGraph : public platform::SocialGraph {
 public:
  explicit ScriptedGraph(const platform::Ref<SocialNetwork>& network) : network_(network) {}

  // Keys are compared with the whole path, query included, unlike the paths in
  // `SocialNetwork::read`.
  std::map<QString, platform::Value> answers;
  QStringList calls;
  // The parameters of the last post.
  platform::Value posted;

  bool isSupported() const override { return true; }
  void start(const QString&, const platform::Callback& done) override {
    network_->answer(done, true, {});
  }
  void openSession(const QString&, const platform::Callback& done, const QString& token,
                   const QString& fields) override {
    calls += "open";
    // `begin` replaces the session object, so it has to run before the user is set below. Without
    // a token, the session stays the one from before.
    if (!token.isEmpty() && !network_->isExpired) begin(token);
    const platform::Value user = platform::Value::object();
    for (const QString& field : fields.split(u',')) user.set(field, network_->user[field]);
    session_.set("user", user);
    network_->answer(done, session_, "no session");
  }
  void login(const platform::Callback& done, const platform::Ref<platform::WebView>&,
             const QStringList& permissions) override {
    calls += "login " + permissions.join(u',');
    network_->decide(network_->loginQuestion(),
                     platform::callback(this, [this, done = done.held()](bool accepted) {
                       if (accepted) {
                         // Must come before `answer`, which would otherwise report the expiry in
                         // spite of the new login.
                         network_->isExpired = false;
                         begin("token");
                       }
                       // A refusal leaves an earlier session as it was, so "cancelled" is reported
                       // only if there is none. If the login had expired, the refusal is answered
                       // with the expiry.
                       network_->answer(done, session_, "cancelled");
                     }));
  }
  void logout(const platform::Callback& done) override {
    // The session is gone even if the answer below stays silent or reports an expired login.
    session_ = {};
    network_->answer(done, true, {});
  }
  void call(const QString& path, const platform::Callback& done, const platform::Value& parameters,
            const QString& method) override {
    calls += method + u' ' + path;
    if (method == "POST") posted = parameters;
    const auto known = answers.find(path);
    // Prepared answers also pass through `answer`, so silence and expiry win over them.
    network_->answer(done, known == answers.end() ? network_->read(path, method) : known->second,
                     "unknown path");
  }
  void requestPermission(const platform::Callback& done, const QString& permission) override {
    calls += "permission " + permission;
    network_->decide(SocialNetwork::MAY_POST,
                     platform::callback(this, [this, done = done.held()](bool accepted) {
                       const platform::Value granted(true);
                       // The absent value is what makes `answer` report the failure "refused".
                       network_->answer(done, accepted ? granted : platform::Value(), "refused");
                     }));
  }
  QString pictureAddress(const QString& userId, const QString&) const override {
    // An id that is not a number becomes 0 and so gets the first picture.
    return SocialNetwork::picture(userId.toInt());
  }
  platform::Value session() const override { return session_; }
  QString successAddress() const override { return SocialNetwork::SUCCESS; }
  QString failureAddress() const override { return SocialNetwork::FAILURE; }

 private:
  void begin(const QString& token) {
    // A new session has no user until `openSession` adds one.
    session_ = platform::Value::object({{"uid", network_->user["id"]}, {"accessToken", token}});
  }

  platform::Ref<SocialNetwork> network_;
  platform::Value session_;
};

// The phone's own login. The login and its permissions outlast a run of the game.
class ScriptedExtension : public platform::SocialExtension {
 public:
  explicit ScriptedExtension(const platform::Ref<SocialNetwork>& network) : network_(network) {}

  bool isSupported() const override { return true; }
  void start(const QString&) override {
    // A login kept from an earlier run is announced without a question.
    if (isLoggedIn()) tell(LOGGED_IN);
  }
  // The login is stored like a permission, under the key "login", so no real permission may have
  // that name.
  bool isLoggedIn() const override { return isGranted("login"); }
  void login(const QStringList&) override {
    ask(network_->loginQuestion(), "login", LOGGED_IN, LOGIN_CANCELLED);
  }
  void logout() override {
    // Takes away the granted permissions together with the login.
    file()->clear();
    tell(LOGGED_OUT);
  }
  QString accessToken() const override { return isLoggedIn() ? "token" : QString(); }
  bool isGranted(const QString& permission) const override {
    return file()->data()[permission].toFlag();
  }
  void requestPublishPermission(const QString& permission) override {
    ask(SocialNetwork::MAY_POST, permission, PERMISSION_GRANTED, PERMISSION_REFUSED);
  }
  void call(const QString& path, const platform::Callback& done, const platform::Value&,
            const QString& method) override {
    network_->answer(done, network_->read(path, method), "unknown path");
  }

 private:
  static platform::Ref<platform::Store> file() { return platform::Store::open("phone login"); }
  void ask(const QString& question, const QString& permission, const QString& granted,
           const QString& refused) {
    network_->decide(question, platform::callback(this, [=, this](bool accepted) {
                       if (accepted) {
                         // Stored before the event goes out, so that a listener who asks
                         // `isGranted` finds the new state. A refusal does not take back an
                         // earlier grant.
                         file()->data().set(permission, true);
                         file()->flush();
                       }
                       dispatchEvent(accepted ? granted : refused);
                     }));
  }
  void tell(const QString& event) {
    platform::after(0, platform::callback(this, [this, event] { dispatchEvent(event); }));
  }

  platform::Ref<SocialNetwork> network_;
};

// A web page. Pages of the social network close by themselves, others wait for the test.
class ScriptedWebView : public platform::WebView {
 public:
  explicit ScriptedWebView(const platform::Ref<SocialNetwork>& network) : network_(network) {}

  void load(const QString& address) override {
    go(address);
    const platform::Value variables = platform::parseForm(address.section(u'?', 1));
    const QString page = address.section(u'?', 0, 0).section(u'/', -1);
    if (page == "logout.php" && network_->outcome != "silent") {
      const QString next = variables["next"].toText() + u'/';
      // Put off, because `go` changes the location at once while its events come later. Called
      // directly, it would hide the logout page's own address from listeners.
      platform::after(0, platform::callback(this, [this, next] { go(next); }));
    } else if (page == "apprequests" || page == "feed") {
      // With "silent" no decision comes, and the page stays at the address it loaded.
      network_->decide(page == "feed" ? "Share this?" : "Send this to your friends?",
                       platform::callback(this, [this, variables](bool accepted) {
                         go(accepted ? SocialNetwork::SUCCESS + u'?' + outcomeOf(variables)
                                     : SocialNetwork::FAILURE + "?error_reason=user_denied");
                       }));
    }
  }
  QString location() const override { return location_; }
  void dispose() override { disposed_ = true; }
  void go(const QString& address) {
    location_ = address;
    for (const char* event : {"locationChange", "complete"}) {
      platform::after(0, platform::callback(this, [this, event] {
                        // Tested when the event is due, not when it is queued, since the page may
                        // be disposed of in between.
                        if (!disposed_) dispatchEvent(event);
                      }));
    }
  }

 private:
  // A request returns its receivers, a story its id.
  static QString outcomeOf(const platform::Value& variables) {
    // The receivers decide which form is used, not the name of the page.
    if (!variables.has(u"to")) return "post_id=1";
    const platform::Value outcome = platform::Value::object({{"request", "1"}});
    const QStringList receivers = variables["to"].toText().split(u',');
    for (int i = 0; i < receivers.size(); ++i) {
      // Receivers "5,7" give to[0] = 5 and to[1] = 7, beside the request's id.
      outcome.set(QString("to[%1]").arg(i), receivers[i]);
    }
    return platform::formText(outcome);
  }

  platform::Ref<SocialNetwork> network_;
  QString location_;
  bool disposed_ = false;
};

}  // namespace simulated
