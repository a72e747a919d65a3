/*
 * Loads the player's friends, answers lookups among them, and posts the stories that wait on the
 * server. loadNewData asks for the friends and the player's record by notification; onFriends then
 * asks for the friends to invite, which reach onInvitable. progress_ tells the start how far this
 * has got, while wait_ and nextTry_ space out new attempts after failures. Stories take a separate
 * path: getGraphRequests fetches an extended token if none is held, askForRequests gets the list,
 * and replay posts what it holds.
 */
#include "client/social/FacebookProxy.h"

#include <QSet>
#include <algorithm>

#include "client/common/Session.h"
#include "client/core/Configuration.h"
#include "client/core/CoreNotifications.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/setting/GameSettings.h"
#include "client/social/BrisloSocialConnection.h"
#include "client/social/FacebookNotifications.h"
#include "devlibs/logger/Logger.h"
#include "kit/facebookAPI/AnswerInTime.h"
#include "kit/facebookAPI/FacebookCommon.h"
#include "platform/Runtime.h"
#include "platform/Text.h"
#include "platform/net/Address.h"
#include "platform/net/HttpLoader.h"

namespace der2::social {

using kit::facebookAPI::FacebookCommon;
using rest::LobbyServerRequest;

namespace {

// Milliseconds.
constexpr double kFirstWait = 60'000;
constexpr double kLongestWait = 3'600'000;

Ref<logger::LoggerChannel> channel() { return logger::Logger::getChannel("fb"); }

ISocialProxy::Users usersIn(const Value& records) {
  ISocialProxy::Users users;
  for (const Value& record : records.items()) users += SocialUserVO(record);
  return users;
}

}  // namespace

SocialUserVO::SocialUserVO(const Value& record)
    : id(record["id"].toText(QString())),
      firstName(record["firstName"].toText(QString())),
      lastName(record["lastName"].toText(QString())),
      picture(record["picture"]["data"]["url"].toText(QString())) {
  // A full name takes precedence over the separate fields and is split at its first blank: "Ann
  // Mary Lee" gives "Ann" and "Mary Lee". Without a blank, indexOf gives -1, so firstName becomes
  // empty and the whole name goes to lastName.
  const QString whole = record["name"].toText(QString());
  if (whole.isEmpty()) return;
  const qsizetype blank = whole.indexOf(u' ');
  firstName = whole.left(std::max<qsizetype>(blank, 0));
  lastName = whole.mid(blank + 1);
}

QString FacebookProxy::accessToken() {
  const auto social = as<common::FacebookSocialParameters>(session()->socialParameters());
  return social ? social->accessToken() : QString();
}

Ref<FacebookProxy> FacebookProxy::current() {
  platform::Facade* core = coreFacade();
  return core ? core->retrieveProxy<FacebookProxy>(NAME) : nullptr;
}

// The friends.

void FacebookProxy::onRegister() {
  // A guest, or a player without a token, has nothing to load and counts as loaded at once;
  // otherwise the start would wait for answers that were never requested. With a token, progress_
  // is left to the answers.
  if (session()->isGuest) {
    onMe(Value::object({{"id", ""},
                        {"name", "Guest GuestLast"},
                        {"first_name", "Guest"},
                        {"last_name", "GuestLast"}}));
  } else if (!accessToken().isEmpty()) {
    return loadNewData();
  }
  progress_ = 1;
}

void FacebookProxy::progress(double value) {
  // Progress never goes back from 1. A reload after a change of account, or an answer that comes
  // late, therefore can't make the game look unloaded again.
  if (loaded()) return;
  progress_ = value;
  sendAndRoute(core::CoreNotifications::CORE_RESOURCES_LOADING_UPDATE);
}

void FacebookProxy::loadNewData() {
  // A reload may come from the timer or from outside. Dropping the pending timer keeps an outside
  // call from being followed by a second, needless load.
  platform::cancel(std::exchange(nextTry_, 0));
  sendNotification(
      FacebookNotifications::FB_API,
      Value::object({{"body", "me/friends?fields=id,name,first_name,last_name,picture"},
                     {"resultHandler", callback(this, &FacebookProxy::onFriends)},
                     {"failureHandler", callback(this, [this] {
                        // The start must not hang on the network, so a failure counts as loaded
                        // too. The lists keep what they had until a later attempt succeeds.
                        progress(1);
                        askAgain();
                      })}}));
  sendNotification(FacebookNotifications::FB_ME,
                   Value::object({{"resultHandler", callback(this, &FacebookProxy::onMe)}}));
}

void FacebookProxy::onMe(const Value& me) {
  me_ = me;
  progress(0.33);
}

void FacebookProxy::onFriends(const Value& answer) {
  appUsers_ = usersIn(FacebookCommon::byName(answer["data"]));
  sendRequest(make<LobbyServerRequest>("setFacebookFriendsCount", platform::Callback(),
                                       Value::object({{"count", appUsers_.size()}})));
  // appUsers_ is already filled here, so listeners to this notification and to the progress
  // updates find the new friends. The friends to invite are requested after progress has reached
  // 1, so the start doesn't wait for them.
  sendAndRoute(FacebookNotifications::FRIENDS_LOADED);
  progress(0.66);
  progress(1);
  sendNotification(FacebookNotifications::FB_GET_ALL_FRIENDS,
                   Value::object({{"resultHandler", callback(this, &FacebookProxy::onInvitable)}}));
}

// Waits twice as long each time, since the network may be away for long.
void FacebookProxy::askAgain() {
  platform::cancel(nextTry_);
  // wait_ is 0 at first, which the clamp raises to one minute. Further failures give 2, 4, 8, 16
  // and 32 minutes; the next doubling, 64, is cut to 60, where it stays.
  wait_ = std::clamp(2 * wait_, kFirstWait, kLongestWait);
  nextTry_ = platform::after(wait_, callback(this, &FacebookProxy::loadNewData));
}

void FacebookProxy::onInvitable(const Value& answer) {
  // This is the last step of a load, so the wait is reset here and not in onFriends. An answer
  // without a list means a failure, after which the whole load is repeated, the game's own players
  // included.
  if (answer["data"].isList())
    wait_ = 0;
  else
    askAgain();
  nonAppUsers_ = usersIn(answer["data"]);
  sendAndRoute(FacebookNotifications::NON_APP_FRIENDS_LOADED);
}

QStringList FacebookProxy::appUsersIds() const {
  QStringList ids;
  for (const SocialUserVO& user : appUsers_) ids += user.id;
  return ids;
}

QStringList FacebookProxy::getNonAppUsersAvatars(int count) const {
  // Shuffles a copy, so the order of nonAppUsers_ stays as it was. If there are fewer users than
  // `count`, mid() gives them all.
  Users users = nonAppUsers_;
  platform::shuffle(users);
  QStringList addresses;
  for (const SocialUserVO& user : users.mid(0, count)) {
    addresses +=
        platform::Runtime::current().services().socialGraph->pictureAddress(user.id, "square");
  }
  return addresses;
}

ISocialProxy::Users FacebookProxy::getAppUsersExcluding(const Players& players) const {
  QStringList ids;
  for (const auto& player : players) {
    // Players without a social record can't be among the friends, and add no id.
    if (player->social()) ids += player->social()->id;
  }
  return getUsersExcludingIds(appUsers_, ids);
}

ISocialProxy::Users FacebookProxy::getUsersExcludingIds(const Users& users,
                                                        const QStringList& ids) const {
  const QSet<QString> excluded(ids.begin(), ids.end());
  Users rest;
  for (const SocialUserVO& user : users) {
    if (!excluded.contains(user.id)) rest += user;
  }
  return rest;
}

ISocialProxy::Users FacebookProxy::getUsersIncludingIds(const Users& users,
                                                        const QStringList& ids) const {
  Users found;
  for (const QString& id : ids) {
    // An id that matches no user is skipped, and an id given twice yields its user twice.
    const auto user = std::ranges::find(users, id, &SocialUserVO::id);
    if (user != users.end()) found += *user;
  }
  return found;
}

// Likes.

void FacebookProxy::setFriendsWhoLikeGamePages(const Value& likes) {
  QHash<QString, int> pages;
  // Counts the entries for each friend: the uids a, b, a give a = 2 and b = 1. Comparing a with b
  // then gives 1 - 2 = -1, which puts a first.
  for (const Value& like : likes.items()) ++pages[like["uid"].toText()];
  friendsIdsWhoLikeGamePages_ = pages.keys();
  platform::sortBy<QString>(friendsIdsWhoLikeGamePages_, [&](const QString& a, const QString& b) {
    return pages[b] - pages[a];
  });
}

void FacebookProxy::setLikeBoxPosistion(int left, int top) const {
  channel()->debug(QString("set like box position left: %1, top: %2").arg(left).arg(top));
}

void FacebookProxy::showLikebox() const { channel()->debug("show likebox"); }

void FacebookProxy::hideLikebox() const { channel()->debug("hide likebox (width to 0)"); }

// The stories.

void FacebookProxy::getGraphRequests() {
  const auto proxy = current();
  // Nothing is posted without the publish permission. loadingToken_ keeps a second call from
  // loading another token meanwhile, since the first goes on to the stories by itself.
  if (!proxy || proxy->loadingToken_ || platform::now() < proxy->nextStories_ ||
      session()->isGuest || !BrisloSocialConnection::getInstance().isPublishPermissionGranted()) {
    return;
  }
  proxy->extendedToken_.isEmpty() ? proxy->loadExtendedToken() : proxy->askForRequests();
}

void FacebookProxy::loadExtendedToken() {
  const QString page = core::Configuration::getServerPath() + "get_extended_access_token.php";
  // The player's token would be part of the page's address. Where isOpenToReaders holds for that
  // page the token isn't sent, and the stories are requested without an extended one.
  if (accessToken().isEmpty() || platform::isOpenToReaders(page)) return askForRequests();
  loadingToken_ = true;
  const auto loader = make<platform::HttpLoader>();
  const auto answer = kit::facebookAPI::answerInTime(
      callback(this, [this, loader](const Value& token, const Value& failure) {
        // A failure arrives with a null token, which leaves extendedToken_ empty. The stories are
        // requested even so, and the next getGraphRequests tries for the token again.
        loadingToken_ = false;
        if (failure.toText() == kit::facebookAPI::kNoAnswer) {
          setting::GameSettings::forceTrackEvent("ExtendedTokenTimeoutHandler");
        }
        loader->close();
        extendedToken_ = token.toText(QString());
        askForRequests();
      }));
  loader->addEventListener("complete", callback(loader.get(), [answer, loader = loader.get()] {
                             answer(loader->data(), nullptr);
                           }));
  loader->addEventListener("ioError", callback([answer] { answer(nullptr, "failed"); }));
  loader->load(page + "?access_token=" + platform::encodeUriComponent(accessToken()));
}

void FacebookProxy::askForRequests() {
  // Sets the earliest next attempt to one minute from the failure. A success leaves nextStories_
  // alone.
  const auto failed = [this] { nextStories_ = platform::now() + kFirstWait; };
  sendRequest(make<LobbyServerRequest>("facebook.getGraphRequests",
                                       callback(this, &FacebookProxy::replay), Value(),
                                       callback(this, failed)));
}

void FacebookProxy::replay(const Value& result) {
  for (const Value& request : result["fbGraphRequests"].items()) {
    const Value variables = Value::object();
    // The extended token goes in before the story's own parameters, so an "access_token" among
    // those takes its place.
    if (!extendedToken_.isEmpty()) variables.set("access_token", extendedToken_);
    const Value& params = request["params"];
    for (const QString& name : params.keys()) variables.set(name, params[name]);
    const QString path = request["path"].toText();
    // The log gets the bare path, without the variables, since the token is among them.
    const auto log = [path](const char* end) {
      return callback([path, end] { logger::Logger::getChannel("graph")->debug(path + end); });
    };
    sendNotification(FacebookNotifications::FB_API,
                     Value::object({{"method", "POST"},
                                    {"body", path + u'?' + platform::formText(variables)},
                                    {"resultHandler", log(" told")},
                                    {"failureHandler", log(" failed")}}));
  }
}

}  // namespace der2::social
