/*
 * Keeps the cores by key and, inside each, the receivers, proxies and mediators by name.
 * Registering fills these tables; `sendNotification` then walks a copy of one receiver list and,
 * for each receiver that is still registered, runs a new command or calls the mediator. Receivers
 * may register, remove or send while this goes on, or even remove the core, so a delivery holds
 * references to what it uses. The table of cores, the watcher and the heard names are shared by
 * all cores.
 */
#include "platform/mvc/Facade.h"

#include <algorithm>

#include "platform/Clock.h"
#include "platform/PerRun.h"
#include "platform/Uncaught.h"
#include "platform/mvc/Router.h"

namespace platform {

namespace {

using Cores = std::map<QString, Ref<Facade>>;

Cores& cores() {
  static PerRun<Cores> table;
  return *table;
}

Facade::Watcher& watcher() {
  static PerRun<Facade::Watcher> tool;
  return *tool;
}

// Whether a core has handled the notification of that name.
std::map<QString, bool>& heard() {
  static PerRun<std::map<QString, bool>> names;
  return *names;
}

}  // namespace

struct Facade::Registers {
  // A receiver of a notification: a command's factory or a mediator. Kept in order of registering.
  struct Receiver {
    // Empty for a mediator's entry; this is how the two kinds are told apart.
    CommandFactory command;
    Ref<Mediator> mediator;
    quint64 addedAt;
  };
  // Shared pointers, so that the copy in `sendNotification` names the same receivers: a removed
  // one is recognised by its address, and a replaced factory is seen at once.
  std::map<QString, std::vector<std::shared_ptr<Receiver>>> receivers;
  std::map<QString, Ref<Proxy>> proxies;
  std::map<QString, Ref<Mediator>> mediators;
  // Counts deliveries, so that a receiver added during one does not get it.
  quint64 deliveries = 0;

  void add(const QString& name, const CommandFactory& command, const Ref<Mediator>& mediator) {
    receivers[name].push_back(std::make_shared<Receiver>(Receiver{command, mediator, deliveries}));
  }
  template <class Condition>
  void drop(const QString& name, const Condition& condition) {
    // Removing the last receiver leaves an empty list under the name, so finding a list does not
    // mean that anybody listens.
    std::erase_if(receivers[name], [&](const auto& receiver) { return condition(*receiver); });
  }
};

Facade::Facade(const QString& key) : key_(key), registers_(std::make_unique<Registers>()) {}
Facade::~Facade() = default;

Ref<Facade> Facade::getInstance(const QString& key) {
  // An unknown key gets an empty slot here, which is filled at once. Callers that must not create
  // a core ask `hasCore` first.
  Ref<Facade>& core = cores()[key];
  if (!core) core = make<Facade>(key);
  return core;
}

bool Facade::hasCore(const QString& key) { return cores().contains(key); }

void Facade::removeCore(const QString& key) {
  const auto core = cores().find(key);
  if (core == cores().end()) return;
  // Removed from the table first: objects that are destroyed with the core must not find it there.
  const Ref<Facade> gone = core->second;
  cores().erase(core);
  // `gone` still holds the core here, so its router can be reached although the table no longer
  // has the key.
  if (gone->router_) gone->router_->disconnect(key);
}

void Facade::setRouter(const Ref<Router>& router) {
  router_ = router;
  if (router_) router_->connect(key_);
}

void Facade::registerCommand(const QString& notification, const CommandFactory& factory) {
  // A new class takes the old one's place in the order.
  for (const auto& receiver : registers_->receivers[notification]) {
    // Mediators are passed over. In a list of mediator, command, mediator, only the middle entry
    // changes, and the order stays.
    if (!receiver->command) continue;
    receiver->command = factory;
    return;
  }
  registers_->add(notification, factory, nullptr);
}

bool Facade::hasCommand(const QString& notification) const {
  const auto receivers = registers_->receivers.find(notification);
  // Mediators wait in the same lists, so a list with entries does not yet prove a command.
  return receivers != registers_->receivers.end() &&
         std::any_of(receivers->second.begin(), receivers->second.end(),
                     [](const auto& receiver) { return receiver->command != nullptr; });
}

void Facade::removeCommand(const QString& notification) {
  registers_->drop(notification, [](const auto& receiver) { return receiver.command != nullptr; });
}

void Facade::execute(const Ref<Command>& command, const Value& body) {
  // Must come before `execute`: the command finds its facade through this key.
  static_cast<Actor&>(*command).coreKey_ = key_;
  // The notification has an empty name. Unlike in `sendNotification`, an exception reaches the
  // caller.
  command->execute(*make<Notification>(QString(), body));
}

void Facade::setWatcher(const Watcher& tool) { watcher() = tool; }

void Facade::sendNotification(const QString& name, const Value& body) {
  // A copy, so that the tool may replace the watcher while it runs.
  if (const Watcher tool = watcher()) tool(key_, name);
  const auto found = registers_->receivers.find(name);
  const bool isHeard = found != registers_->receivers.end() && !found->second.empty();
  // Once true, it stays true. A name sent first to a core without receivers is stored as false and
  // listed by `unheard`; a later delivery that finds a receiver, in whichever core, takes it off
  // that list for good.
  heard()[name] |= isHeard;
  if (!isHeard) return;
  // Keeps this core alive to the end of the loop, even if a receiver removes it.
  const Ref<Facade> self(this);
  const quint64 number = ++registers_->deliveries;
  // Receivers may change the registered list while this one is walked. What they add is not in the
  // copy.
  const auto receivers = found->second;
  const Ref<Notification> notification = make<Notification>(name, body);
  for (const auto& receiver : receivers) {
    // Looked up anew in each round, because an earlier receiver may have removed this one, which
    // must then be skipped.
    const auto& present = registers_->receivers[name];
    const bool stands = std::find(present.begin(), present.end(), receiver) != present.end();
    if (!stands || receiver->addedAt >= number) continue;
    try {
      if (const Ref<Mediator> mediator = receiver->mediator) {
        mediator->handleNotification(*notification);
      } else {
        const Ref<Command> command = receiver->command();
        static_cast<Actor&>(*command).coreKey_ = key_;
        command->execute(*notification);
      }
    } catch (...) {
      noteFailure(key_ + " failed at \"" + name + "\": " + errorText(std::current_exception()));
    }
  }
}

QStringList Facade::unheard() {
  QStringList names;
  for (const auto& [name, isHeard] : heard()) {
    if (!isHeard) names += name;
  }
  return names;
}

void Facade::routeNotification(const QString& name, const Value& body) {
  // Without a router, nothing is sent.
  if (const Ref<Router> router = router_) router->route(key_, name, body);
}

void Facade::registerProxy(const Ref<Proxy>& proxy) {
  // Stored before `onRegister` runs, so the proxy can already be found by name there.
  registers_->proxies[proxy->proxyName()] = proxy;
  Actor& actor = *proxy;
  // The proxy belongs to its first core; this one only finds it by name.
  if (!actor.coreKey_.isEmpty()) return;
  actor.coreKey_ = key_;
  proxy->onRegister();
}

Ref<Proxy> Facade::retrieveProxy(const QString& name) const {
  const auto proxy = registers_->proxies.find(name);
  return proxy == registers_->proxies.end() ? Ref<Proxy>() : proxy->second;
}

bool Facade::hasProxy(const QString& name) const { return registers_->proxies.contains(name); }

void Facade::registerMediator(const Ref<Mediator>& mediator) {
  // Also takes out the old receivers. Without this, registering the same mediator twice would call
  // it twice for each notification.
  removeMediator(mediator->mediatorName());
  registers_->mediators[mediator->mediatorName()] = mediator;
  static_cast<Actor&>(*mediator).coreKey_ = key_;
  // The names are read once. One that `respond` adds later is not delivered until the mediator is
  // registered again.
  for (const QString& name : mediator->handledNotifications()) {
    registers_->add(name, nullptr, mediator);
  }
  // Comes last, so the mediator can already send and receive here.
  mediator->onRegister();
}

Ref<Mediator> Facade::retrieveMediator(const QString& name) const {
  const auto mediator = registers_->mediators.find(name);
  return mediator == registers_->mediators.end() ? Ref<Mediator>() : mediator->second;
}

bool Facade::hasMediator(const QString& name) const { return registers_->mediators.contains(name); }

Ref<Mediator> Facade::removeMediator(const QString& name) {
  const Ref<Mediator> mediator = retrieveMediator(name);
  if (!mediator) return mediator;
  registers_->mediators.erase(name);
  for (const QString& notification : mediator->handledNotifications()) {
    registers_->drop(notification,
                     [&](const auto& receiver) { return receiver.mediator == mediator; });
  }
  // The mediator keeps its core key, so it can still send through the core but is no longer called
  // by it.
  return mediator;
}

}  // namespace platform
