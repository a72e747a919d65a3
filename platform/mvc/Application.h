#pragma once

#include "platform/Container.h"
#include "platform/mvc/Facade.h"
#include "platform/mvc/Router.h"

namespace platform {

// The display container of a core. When it first comes onto the stage, it creates the core under
// the key "Name/Name0" and runs its start command with itself as the body.
class Application : public Container {
 public:
  Application(const QString& name, const Ref<Router>& router);
  ~Application() override;

  QString coreKey() const { return coreName_ + u'/' + coreName_ + u'0'; }
  Facade* facade() const;
  const Ref<Router>& router() const { return router_; }

  // Removes the core.
  virtual void dispose();

 protected:
  virtual CommandFactory startupCommand() const = 0;
  void made() override;

 private:
  void build();

  QString coreName_;
  Ref<Router> router_;
  bool built_ = false;
};

}  // namespace platform
