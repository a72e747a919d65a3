#pragma once

#include "platform/Bitmap.h"
#include "platform/Clock.h"
#include "platform/InputEvents.h"

namespace kit::guiModule::gui {

class GuiElement;

// The tooltip of one element: opens when the pointer has been on the element for a while, follows
// the pointer and closes when it leaves.
class ElementTooltip : public platform::Object {
 public:
  // The element owns this object. With `waitsForRest`, each move of the pointer restarts the delay.
  ElementTooltip(GuiElement& element, bool waitsForRest);
  ~ElementTooltip() override;

  // An empty text only stops listening to the pointer.
  void setText(const QString& text);
  void close();

 private:
  void onOver(platform::PointerEvent& event);
  void onOut();
  void open();
  void follow();
  void takeOffStage();

  GuiElement& element_;
  const bool waitsForRest_;
  // The distance between the pointer and the tooltip.
  const int margin_;
  QString text_;
  platform::Ref<platform::Bitmap> picture_;
  platform::TimerHandle delay_ = 0;
};

}  // namespace kit::guiModule::gui
