#include "platform/net/Network.h"

#include "platform/PerRun.h"

namespace platform {

Network& Network::get() {
  static PerRun<Ref<Network>> network;
  if (!*network) *network = make<Network>();
  return **network;
}

void Network::setReachable(bool reachable) {
  reachable_ = reachable;
  if (!reachable) dispatchEvent("lost");
}

}  // namespace platform
