/*
 * Answers social graph requests from prepared values and lets a test move a web page by hand.
 * Opening with a token or a granted login builds a session from the scripted user, and later
 * answers depend on that session. Replies and page events go through a zero-delay timer, so a test
 * has to let the run advance before it looks for them.
 */
#pragma once

#include <map>

#include "platform/Clock.h"
#include "platform/services/Social.h"

namespace doubles {

// The social graph with the answers that a test has written, by path. A path without one fails.
class ScriptedGraph : public platform::SocialGraph {
 public:
  // Looked up by the exact path; the method and the parameters play no part in the choice.
  std::map<QString, platform::Value> answers;
  platform::Value user = platform::Value::object({{"id", "7"}, {"name", "Ann"}});
  bool grants = true;
  QStringList calls;

  bool isSupported() const override { return true; }
  void openSession(const QString&, const platform::Callback& done, const QString& token) override {
    calls += "open";
    // An empty token leaves the session as it is, so the call succeeds if an earlier one opened
    // it.
    if (!token.isEmpty()) begin(token);
    answer(done, session_, "no session");
  }
  void login(const platform::Callback& done, const platform::Ref<platform::WebView>&,
             const QStringList& permissions) override {
    calls += "login " + permissions.join(u',');
    // A refused login does not clear an open session: it then answers with that session, not with
    // "cancelled".
    if (grants) begin("token");
    answer(done, session_, "cancelled");
  }
  void logout(const platform::Callback& done) override {
    session_ = {};
    answer(done, true, {});
  }
  void call(const QString& path, const platform::Callback& done, const platform::Value&,
            const QString& method) override {
    // Noted before the lookup, so calls to unknown paths are on record too.
    calls += method + u' ' + path;
    const auto known = answers.find(path);
    answer(done, known == answers.end() ? platform::Value() : known->second, "unknown path");
  }
  void requestPermission(const platform::Callback& done, const QString& permission) override {
    calls += "permission " + permission;
    answer(done, grants ? platform::Value(true) : platform::Value(), "refused");
  }
  QString pictureAddress(const QString& userId, const QString&) const override {
    return "static/avatars/" + userId + ".png";
  }
  platform::Value session() const override { return session_; }
  QString successAddress() const override { return "https://social.example/success"; }
  QString failureAddress() const override { return "https://social.example/failure"; }

 private:
  void begin(const QString& token) {
    // Built from the user set at this moment; replacing the user later shows only after the next
    // login.
    session_ =
        platform::Value::object({{"uid", user["id"]}, {"accessToken", token}, {"user", user}});
  }
  // Exactly one of result and failure is set.
  static void answer(const platform::Callback& done, const platform::Value& result,
                     const QString& failure) {
    const platform::Value none(nullptr);
    if (result.isAbsent())
      platform::after(0, done, {none, failure});
    else
      platform::after(0, done, {result, none});
  }

  platform::Value session_;
};

// A web page that goes where the test sends it.
class ScriptedWebView : public platform::WebView {
 public:
  void load(const QString& address) override { go(address); }
  QString location() const override { return location_; }
  void dispose() override { disposed_ = true; }
  void go(const QString& address) {
    // The address changes now but the events come later, so after two quick calls the first pair
    // of events already finds the second address.
    location_ = address;
    for (const char* event : {"locationChange", "complete"}) {
      platform::after(0, platform::callback(this, [this, event] {
                        // Checked when the event is due, so a page disposed of in the meantime
                        // stays silent.
                        if (!disposed_) dispatchEvent(event);
                      }));
    }
  }

 private:
  QString location_;
  bool disposed_ = false;
};

}  // namespace doubles
