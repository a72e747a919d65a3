/*
 * Carries out the graph notifications through the shared connection. Free-form calls and wall
 * posts go through api(), which turns the connection's single (result, failure) answer into
 * separate handlers, while the player's record and the friend lists come from the connection's own
 * methods. Posting a story also needs FacebookProxy, whose record of the player fills in the
 * names, and ends with a report to the lobby server.
 */
#include "client/social/GraphCommands.h"

#include "client/common/StartupMonitor.h"
#include "client/core/Localization.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestNotifications.h"
#include "client/social/BrisloSocialConnection.h"
#include "client/social/FacebookGraphRequest.h"
#include "client/social/FacebookProxy.h"
#include "client/social/FeedData.h"
#include "devlibs/devlib/text/LiteralNotationSerializer.h"
#include "devlibs/logger/LogFormatter.h"
#include "platform/Secrets.h"
#include "platform/Text.h"

namespace der2::social {

using common::StartupMonitor;
using platform::Callback;

namespace {

kit::facebookAPI::FacebookConnection& graph() {
  return *BrisloSocialConnection::getInstance().fbConnection();
}

}  // namespace

void BrisloFaceBookApiCommand::execute(const platform::Notification& notification) {
  const Value& call = notification.body();
  // The body is a path without its leading slash, perhaps with a query: "me/friends?fields=id"
  // becomes "/me/friends?fields=id&".
  api(u'/' + call["body"].toText() + u'&', call["resultHandler"].toCallback(),
      call["failureHandler"].toCallback(), call["method"].toText("GET"));
}

void BrisloFaceBookApiCommand::api(const QString& path, const Callback& onResult,
                                   const Callback& onFail, const QString& method,
                                   const Value& params) {
  // The paths that FacebookProxy::replay sends can contain an access token, so the path goes
  // through withoutToken before it is logged.
  StartupMonitor::getInstance().info("FaceBookAPI call: " + platform::withoutToken(path));
  const auto answered = [onResult, onFail](const Value& result, const Value& failure) {
    if (!result.isNone()) return void(onResult(Value::object({{"data", result}})));
    StartupMonitor::getInstance().info("FaceBookAPI failed: " +
                                       logger::LogFormatter::dump(failure));
    // The result of tellExpiry is ignored on purpose: the caller's onFail must run whether or not
    // the login has expired, or a load that waits for it would never finish.
    tellExpiry(failure);
    onFail();
  };
  BrisloSocialConnection::getInstance().api(path, callback(answered), params, method);
}

void BrisloFaceBookMeCommand::execute(const platform::Notification& notification) {
  notification.body()["resultHandler"].toCallback()(graph().userObject());
}

void BrisloGetAllFreindsCommand::execute(const platform::Notification& notification) {
  const Callback done = notification.body()["resultHandler"].toCallback();
  const auto answered = [done](const Value& friends) {
    // FacebookProxy::onInvitable checks whether "data" is a list to tell success from failure, so
    // a failure must not be wrapped as {"data": null} but leave the key out.
    done(friends.isList() ? Value::object({{"data", friends}}) : Value::object());
  };
  graph().getAllFriends(callback(answered), false);
}

void BrisloGetAppFreindsCommand::execute(const platform::Notification& notification) {
  graph().getAppUsersFriends(notification.body()["resultHandler"].toCallback());
}

void BrisloPostFeedCommand::execute(const platform::Notification& notification) {
  const auto story = notification.body().as<FeedData>();
  const Value& me = FacebookProxy::current()->me();
  // Works on a copy, so the player's names don't end up in the story's own variables. They are set
  // last and replace story variables of the same name.
  const Value variables = story->variables.copy();
  variables.set("ME.NAME", me["name"].toText(QString()));
  variables.set("ME.FIRST_NAME", me["first_name"].toText(QString()));
  variables.set("ME.LAST_NAME", me["last_name"].toText(QString()));
  // Puts the values into a text: with "ME.FIRST_NAME" set to "Ann", "{ME.FIRST_NAME} won" becomes
  // "Ann won". `plain` removes the markup before calling this, so characters in a value that look
  // like markup are kept.
  const auto filled = [&](QString text) {
    for (const QString& name : variables.keys()) {
      text.replace(u'{' + name + u'}', variables[name].toText(QString()));
    }
    return text;
  };
  // Posts are plain text. The game's texts have markup.
  const auto plain = [&](const QString& markup) { return filled(platform::plainText(markup)); };
  const QString link = getLaunchVar("appUrl").toText(QString()) + story->bonusLink;
  const Value follow =
      Value::object({{"name", plain(localization()->getText("Post_PlayNow"))}, {"link", link}});
  const auto told = [this, story](const Value& answer) {
    // An answer without an id doesn't prove that the story is on the wall, so neither onPosted nor
    // the server hears of it. The lambda holds a reference to the story, which must outlive this
    // method until the answer comes.
    if (!answer["data"]["id"].toFlag()) return;
    story->onPosted();
    sendAndRoute(rest::RestNotifications::REST_REQUEST,
                 make<rest::LobbyServerRequest>("shareVvs3Ienoxjc", Callback(),
                                                Value::object({{"id", story->kind}})));
  };
  // With the default `to` this posts to "/me/feed". The picture is an address, so its variables
  // are filled in but no markup is removed. The actions travel as text, a serialized list with the
  // single "play now" link.
  api(u'/' + story->to + "/feed", callback(this, told), {}, "POST",
      Value::object({{"name", plain(story->name)},
                     {"caption", plain(story->caption)},
                     {"description", plain(story->description)},
                     {"message", plain(story->message)},
                     {"picture", filled(story->picture)},
                     {"link", link},
                     {"actions",
                      devlib::text::LiteralNotationSerializer::serialize(Value::list({follow}))}}));
}

}  // namespace der2::social
