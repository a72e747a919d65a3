#pragma once

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/Container.h"

namespace kit::brisloTutorialModule {

// Darkens the stage. Veils with a hole let the pointer through everywhere.
class Veil : public platform::Container, public guiModule::gui::IDestroyable {
 public:
  // Removes the veil from the stage. It can be shown again.
  void destroy() override;

 protected:
  // Draws the veil, larger than the stage by `margin`, as one picture.
  void showOver(double margin, const std::function<void(platform::Graphics&)>& hole = {});
};

// Darkens the whole stage.
class GrayOutAll : public Veil {
 public:
  static GrayOutAll& Istance();
  void show();
  void hide() { destroy(); }
};

// Darkens all but a rectangle over an object.
class HighlightSquere : public Veil {
 public:
  static HighlightSquere& Istance();
  HighlightSquere() { setTakesPointer(false); }
  void show(const platform::DisplayObject& object, int offsetX = 0, int offsetY = 0);
};

// Darkens all but a circle around an object.
class HighlightedCircle : public Veil {
 public:
  static HighlightedCircle& Istance();
  HighlightedCircle() { setTakesPointer(false); }
  void show(const platform::DisplayObject& object);
};

}  // namespace kit::brisloTutorialModule
