#pragma once

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/Container.h"

namespace kit::guiModule::gui {

// A container that notifies its observers, and can be an observer itself.
class GuiObserver : public platform::Container, public IDestroyable, public IObserver {
 public:
  void notify(const QString& eventID, const platform::Value& params = {});
  // Observers are held weakly, so they must also be a `platform::Object`. One that registers twice
  // is still notified only once for each event.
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
