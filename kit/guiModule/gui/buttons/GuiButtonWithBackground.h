#pragma once

#include "kit/guiModule/gui/buttons/GuiGeneralButton.h"
#include "platform/Clock.h"

namespace kit::guiModule::gui {

// A button that looks like any display object, with an optional caption on it. It ignores clicks
// while it is disabled and, unless told otherwise, after a drag and while `ENABLE_MOUSE` is off.
class GuiButtonWithBackground : public GuiGeneralButton {
 public:
  static constexpr std::uint32_t kDefault = Settings::kDefault;

  GuiButtonWithBackground(const platform::Ref<platform::DisplayObject>& Content,
                          const platform::Callback& onClick, const QString& id = {},
                          const QString& buttonText = {}, std::uint32_t textSize = kDefault,
                          std::uint32_t textColor = kDefault, const QString& textFont = {},
                          std::uint32_t strokeColor = kDefault, int yDisplacementText = 0,
                          bool useEnableMouse = true);

  virtual void onMouseClick();
  void doClick() override;
  void doDoubleClick() override;
  // Both also send the event to other listeners.
  void simulateClick() override;
  void simulateDoubleClick() override;

  bool enable() const { return enabled_; }
  void setEnable(bool enable) { enabled_ = enable; }
  const QString& text() const { return caption_; }
  void setText(const QString& text);
  std::uint32_t textColor() const { return color_; }
  void setTextColor(std::uint32_t color);
  bool dragSensitive() const { return dragSensitive_; }
  void setDragSensitive(bool sensitive) { dragSensitive_ = sensitive; }
  const platform::Callback& OnDoubleClickFunction() const { return onDoubleClick_; }
  void setOnDoubleClickFunction(const platform::Callback& function) { onDoubleClick_ = function; }
  // When enabled, a single click acts only after the time for a second one has passed.
  void setEnableDoubleClick(bool enable);
  void destroy() override;

 protected:
  virtual void onDoubleClick();
  // Whether the pointer has moved too far for a click since the press.
  virtual bool dragging() const;

 private:
  // `act` is passed by value, because the click may reset the callback.
  void simulate(const QString& type, platform::Callback act);
  void draw();
  bool accepts() const;

  platform::Ref<platform::DisplayObject> content_;
  platform::Ref<platform::Container> layer_;
  QString caption_;
  std::uint32_t size_;
  std::uint32_t color_;
  QString font_;
  std::uint32_t strokeColor_;
  int shift_;
  platform::Callback onClick_;
  platform::Callback onDoubleClick_;
  bool obeysMouseSwitch_;
  bool enabled_ = true;
  bool dragSensitive_ = true;
  bool simulating_ = false;
  // The wait for a second click; 0 before the first click.
  platform::TimerHandle delay_ = 0;
};

}  // namespace kit::guiModule::gui
