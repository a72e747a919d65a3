#pragma once

#include "kit/guiModule/gui/buttons/GuiGeneralButton.h"

namespace kit::guiModule::gui {

// Shows one of two pictures. A click changes the state and calls the new state's callback.
class GuiOnOffButton : public GuiGeneralButton {
 public:
  using Visual = platform::Ref<platform::DisplayObject>;

  GuiOnOffButton(const Visual& onGui, const Visual& offGui, const platform::Callback& onClick = {},
                 const platform::Callback& offClick = {}, const QString& id = {}, bool isOn = true,
                 bool useEnableMouse = true, const platform::Callback& checkCanClick = {});

  // `check` may refuse clicks. `hook` replaces the action of a click on a button that is off, so
  // that a group can keep only one button on.
  void setCanClick(const platform::Callback& check) { canClick_ = check; }
  void setTurnAllOff(const platform::Callback& hook) { turnAllOff_ = hook; }
  void doClick() override;
  void simulateClick() override { doClick(); }

  bool isOn() const { return on_; }
  void setIsOn(bool on) { on ? turnOn() : turnOff(); }
  virtual void turnOn() { turn(true); }
  virtual void turnOff() { turn(false); }
  // Change the state without calling the callbacks.
  virtual void setVisualOn() { show(true); }
  virtual void setVisualOff() { show(false); }
  bool Enable() const { return enabled_; }
  void setEnable(bool enable) { enabled_ = enable; }
  void setContentOn(const Visual& visual);
  void setContentOff(const Visual& visual);
  void destroy() override;

 private:
  void turn(bool on);
  void show(bool on);
  void onLayerClick();

  Visual onGui_;
  Visual offGui_;
  platform::Ref<platform::Container> layer_;
  platform::Callback onClick_;
  platform::Callback offClick_;
  platform::Callback canClick_;
  platform::Callback turnAllOff_;
  bool on_;
  bool enabled_ = true;
  bool obeysMouseSwitch_;
};

}  // namespace kit::guiModule::gui
