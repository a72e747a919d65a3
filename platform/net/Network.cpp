/*
 * Keeps two switches, `reachable_` set by hand and `online_` set from the system, and tells from
 * both whether an address can be reached. Turning either off sends "lost", after which listeners
 * ask `reaches` about their own address.
 */
#include "platform/net/Network.h"

#include <QHostAddress>
#include <QNetworkInformation>
#include <QUrl>

#include "platform/PerRun.h"

namespace platform {

Network& Network::get() {
  static PerRun<Ref<Network>> network;
  if (!*network) *network = make<Network>();
  return **network;
}

void Network::followSystem() {
  using System = QNetworkInformation;
  if (!System::loadBackendByFeatures(System::Feature::Reachability)) return;
  const auto take = [this](System::Reachability state) {
    setOnline(state != System::Reachability::Disconnected);
  };
  follower_ = std::make_unique<QObject>();
  QObject::connect(System::instance(), &System::reachabilityChanged, follower_.get(), take);
  // The signal reports only changes, so the present state is taken here.
  take(System::instance()->reachability());
}

bool Network::reaches(const QString& address) const {
  const QString host = QUrl(address).host();
  // Offline, `localhost` still passes; with `reachable_` false nothing does.
  return reachable_ && (online_ || host == "localhost" || QHostAddress(host).isLoopback());
}

void Network::setReachable(bool reachable) {
  reachable_ = reachable;
  if (!reachable) dispatchEvent("lost");
}

void Network::setOnline(bool online) {
  online_ = online;
  if (!online) dispatchEvent("lost");
}

}  // namespace platform
