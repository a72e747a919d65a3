#pragma once

#include <functional>
#include <memory>

#include "platform/mvc/Command.h"
#include "platform/mvc/Mediator.h"
#include "platform/mvc/Proxy.h"

namespace platform {

class Router;

using CommandFactory = std::function<Ref<Command>()>;

// One core: its commands, proxies and mediators by name. What is missing is null, never an error.
class Facade : public Object {
 public:
  // Makes the core when there is none under the key.
  static Ref<Facade> getInstance(const QString& key);
  static bool hasCore(const QString& key);
  static void removeCore(const QString& key);

  const Ref<Router>& router() const { return router_; }
  void setRouter(const Ref<Router>& router);

  // One command class per notification; registering again replaces it.
  template <class T>
  void registerCommand(const QString& notification) {
    registerCommand(notification, [] { return Ref<Command>(make<T>()); });
  }
  void registerCommand(const QString& notification, const CommandFactory& factory);
  bool hasCommand(const QString& notification) const;
  void removeCommand(const QString& notification);
  // Runs a command without a mapping.
  template <class T>
  void executeCommand(const Value& body = {}) {
    execute(make<T>(), body);
  }
  void execute(const Ref<Command>& command, const Value& body = {});

  // Calls the receivers in this core at once, in the order of registering. What one of them
  // throws is logged, and the others are still called.
  void sendNotification(const QString& name, const Value& body = {});
  // Calls the receivers in every other core of the router.
  void routeNotification(const QString& name, const Value& body = {});
  // Tells a tool of every notification that reaches a core, also of those that nobody handles.
  using Watcher = std::function<void(const QString& coreKey, const QString& name)>;
  static void setWatcher(const Watcher& watcher);
  // The names that were sent in this run and that no core has ever handled, for tools and tests.
  static QStringList unheard();

  // Replaces a proxy of the same name. A proxy belongs to the first core that registers it.
  void registerProxy(const Ref<Proxy>& proxy);
  Ref<Proxy> retrieveProxy(const QString& name) const;
  template <class T>
  Ref<T> retrieveProxy(const QString& name) const {
    return as<T>(retrieveProxy(name));
  }
  bool hasProxy(const QString& name) const;

  void registerMediator(const Ref<Mediator>& mediator);
  Ref<Mediator> retrieveMediator(const QString& name) const;
  template <class T>
  Ref<T> retrieveMediator(const QString& name) const {
    return as<T>(retrieveMediator(name));
  }
  bool hasMediator(const QString& name) const;
  Ref<Mediator> removeMediator(const QString& name);

  explicit Facade(const QString& key);
  ~Facade() override;

 private:
  friend class Router;
  struct Registers;

  QString key_;
  Ref<Router> router_;
  std::unique_ptr<Registers> registers_;
};

}  // namespace platform
