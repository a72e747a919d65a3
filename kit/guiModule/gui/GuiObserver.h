#pragma once

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/Container.h"

namespace kit::guiModule::gui {

// A container that tells its observers by event id, in no fixed order, and can be one itself.
class GuiObserver : public platform::Container, public IDestroyable, public IObserver {
 public:
  void notify(const QString& eventID, const platform::Value& params = {});
  // An observer counts once and is looked at weakly, so it is an object of the runtime too.
  template <class T>
  void registerObserver(T* observer) {
    unregisterObserver(observer);
    observers_.push_back({platform::Weak<platform::Object>(observer), observer});
  }
  void unregisterObserver(const IObserver* observer);
  void onNotify(const QString&, const platform::Value&) override {}
  void destroy() override { observers_.clear(); }

 private:
  struct Observer {
    platform::Weak<platform::Object> object;
    IObserver* observer;
  };
  std::vector<Observer> observers_;
};

}  // namespace kit::guiModule::gui
