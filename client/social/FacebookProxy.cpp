#include "client/social/FacebookProxy.h"

#include <QSet>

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
#include "platform/Text.h"
#include "platform/net/Address.h"
#include "platform/net/HttpLoader.h"

namespace der2::social {

using platform::callback;
using platform::make;
using platform::Value;
using rest::LobbyServerRequest;

namespace {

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
  const QString whole = record["name"].toText(QString());
  if (whole.isEmpty()) return;
  const qsizetype blank = whole.indexOf(u' ');
  firstName = whole.left(std::max<qsizetype>(blank, 0));
  lastName = whole.mid(blank + 1);
}

platform::Ref<FacebookProxy> FacebookProxy::current() {
  platform::Facade* core = coreFacade();
  return core ? core->retrieveProxy<FacebookProxy>(NAME) : nullptr;
}

// The friends.

void FacebookProxy::onRegister() {
  const auto social = platform::as<common::FacebookSocialParameters>(session()->socialParameters());
  if (session()->isGuest) progress(0.33);
  if (!session()->isGuest && social && !social->accessToken().isEmpty()) return loadNewData();
  progress_ = 1;
}

void FacebookProxy::progress(double value) {
  if (loaded()) return;
  progress_ = value;
  sendAndRoute(core::CoreNotifications::CORE_RESOURCES_LOADING_UPDATE);
}

void FacebookProxy::loadNewData() {
  BrisloSocialConnection::getInstance().api(
      "/me/friends?fields=id,name,first_name,last_name,picture&",
      kit::facebookAPI::FacebookCommon::sorted(callback(this, &FacebookProxy::onFriends)));
  progress(0.33);
}

void FacebookProxy::onFriends(const Value& friends) {
  if (!friends.isList()) return progress(1);
  appUsers_ = usersIn(friends);
  sendRequest(make<LobbyServerRequest>("setFacebookFriendsCount", platform::Callback(),
                                       Value::object({{"count", appUsers_.size()}})));
  sendAndRoute(FacebookNotifications::FRIENDS_LOADED);
  progress(0.66);
  progress(1);
  BrisloSocialConnection::getInstance().fbConnection()->getAllFriends(
      callback(this, &FacebookProxy::onInvitable), false);
}

void FacebookProxy::onInvitable(const Value& friends) {
  nonAppUsers_ = usersIn(friends);
  sendAndRoute(FacebookNotifications::NON_APP_FRIENDS_LOADED);
}

ISocialProxy::Users FacebookProxy::getAppUsersExcluding(const Players& players) const {
  QStringList ids;
  for (const auto& player : players) {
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

// The stories.

void FacebookProxy::getGraphRequests() {
  const auto proxy = current();
  if (!proxy || proxy->loadingToken_ || session()->isGuest ||
      !BrisloSocialConnection::getInstance().isPublishPermissionGranted()) {
    return;
  }
  proxy->extendedToken_.isEmpty() ? proxy->loadExtendedToken() : proxy->askForRequests();
}

void FacebookProxy::loadExtendedToken() {
  const auto social = platform::as<common::FacebookSocialParameters>(session()->socialParameters());
  const QString page = configuration()->getServerPath() + "get_extended_access_token.php";
  if (!social || social->accessToken().isEmpty() || platform::isOpenToReaders(page)) {
    return askForRequests();
  }
  loadingToken_ = true;
  const auto loader = make<platform::HttpLoader>();
  const auto answer = kit::facebookAPI::answerInTime(
      callback(this, [this, loader](const Value& token, const Value& failure) {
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
  loader->load(page + "?access_token=" + platform::encodeUriComponent(social->accessToken()));
}

void FacebookProxy::askForRequests() {
  sendRequest(make<LobbyServerRequest>("facebook.getGraphRequests",
                                       callback(this, &FacebookProxy::replay)));
}

void FacebookProxy::replay(const Value& result) {
  for (const Value& request : result["fbGraphRequests"].items()) {
    const Value params = request["params"].isObject() ? request["params"].copy() : Value::object();
    if (!extendedToken_.isEmpty()) params.set("access_token", extendedToken_);
    const QString path = request["path"].toText();
    BrisloSocialConnection::getInstance().api(u'/' + path, callback([path](const Value& answer) {
                                                logger::Logger::getChannel("graph")->debug(
                                                    path + (answer.isNone() ? " failed" : " told"));
                                              }),
                                              params, "POST");
  }
}

}  // namespace der2::social
