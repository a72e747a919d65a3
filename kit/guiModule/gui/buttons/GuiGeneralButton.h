#pragma once

#include "kit/guiModule/gui/GuiElement.h"
#include "kit/guiModule/gui/WidgetSound.h"
#include "kit/guiModule/gui/buttons/IClickable.h"

namespace kit::guiModule::gui {

// The base of the framework's buttons. Reports each click and plays an optional sound.
class GuiGeneralButton : public GuiElement, public IClickable {
 public:
  static constexpr int DOUBLE_CLICK_DELAY = 250;  // milliseconds

  explicit GuiGeneralButton(const QString& id = {});

  void simulateClick() override {}
  void simulateDoubleClick() override {}
  void doClick() override;
  void doDoubleClick() override;

  void setOnHover(const platform::Callback& hover);
  bool trackButton() const { return track_; }
  virtual void setTrackButton(bool track) { track_ = track; }
  void clickSound(const QString& url, double volume = 1) { sound_.set(url, volume); }
  void destroy() override;

 protected:
  // Sends the state to both analytics engines if this button is tracked.
  void reportState(const QString& state);

 private:
  void act(const QString& state);
  void onPointerOver() { hover_(); }

  bool track_;
  WidgetSound sound_;
  platform::Callback hover_;
};

}  // namespace kit::guiModule::gui
