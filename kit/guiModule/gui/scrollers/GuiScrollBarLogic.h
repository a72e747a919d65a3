#pragma once

#include <functional>

#include "kit/guiModule/gui/buttons/GuiButtonWithBackground.h"
#include "kit/guiModule/gui/scrollers/GuiScrollBarEvent.h"
#include "platform/Bitmap.h"

namespace kit::guiModule::gui {

// The behaviour of a scroll bar, whose parts the caller draws: a thumb on a track, and a button at
// each end if both arrows are given. Positions are from 0 to 100.
class GuiScrollBarLogic : public GuiElement {
 public:
  // Draws a part for a length along the bar. Also called by the constructor.
  using Drawer = std::function<platform::Ref<platform::DisplayObject>(double length)>;
  using Arrow = platform::Ref<platform::Bitmap>;

  GuiScrollBarLogic(double scrollbarLength, double scrollbarThickness, const Drawer& scrollBar,
                    const Drawer& background, const Arrow& rightArrow = nullptr,
                    const Arrow& leftArrow = nullptr, bool isHorizontal = true,
                    const QString& id = {}, int step = 5);

  void setTotalLength(double length);
  double sc_width() const { return length_; }
  void setSc_width(double length) { length_ = length; }
  // A disabled bar hides its thumb and ignores new positions.
  bool enable() const { return enabled_; }
  void setEnable(bool enable);
  bool enableMouse() const { return mouseEnabled_; }
  void setEnableMouse(bool enable);
  int position() const { return position_; }
  // Both move the thumb. The second sends no event.
  void setCurrentPosition(unsigned position);
  void setCurrentVisualPosition(unsigned position);
  // Scales the thumb's length by a factor, which is limited to values from 0.2 to 1.
  void setHeightScale(double precentage);
  void destroy() override;

 protected:
  virtual void centerAssets();

 private:
  using Part = platform::Ref<platform::Container>;

  void draw();
  void computeRange();
  void listen(bool on);
  void announce(int position);
  bool placeThumb(unsigned& position);
  void nudge(int steps);
  void onThumbDown();
  void onStageMove();
  void onStageUp();
  void onTrackDown();
  double along(const platform::DisplayObject& object) const;
  double across(const platform::DisplayObject& object) const;
  double thumbPlace() const;

  double length_;
  double thickness_;
  bool horizontal_;
  int step_;
  int position_ = 0;
  bool enabled_ = true;
  bool mouseEnabled_ = true;
  double rangeStart_ = 0;
  double rangeLength_ = 0;
  double rangeCross_ = 0;
  Drawer drawThumb_;
  Drawer drawTrack_;
  Part thumb_;
  Part track_;
  platform::Ref<GuiButtonWithBackground> nudgeStart_;
  platform::Ref<GuiButtonWithBackground> nudgeEnd_;
};

}  // namespace kit::guiModule::gui
