#pragma once

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/Container.h"

namespace kit::brisloTutorialModule {

// Darkens the stage; drawn once as a picture. The pointer goes through one with a hole, so that it
// reaches the element in it.
class Veil : public platform::Container, public guiModule::gui::IDestroyable {
 public:
  // Takes it off the stage; it can be shown again.
  void destroy() override;

 protected:
  // Larger than the stage by the margin.
  void showOver(double margin, const std::function<void(platform::Graphics&)>& hole = {});
};

// The whole stage.
class GrayOutAll : public Veil {
 public:
  static GrayOutAll& Istance();
  void show();
  void hide() { destroy(); }
};

// All but a rectangle over an object.
class HighlightSquere : public Veil {
 public:
  static HighlightSquere& Istance();
  HighlightSquere() { setTakesPointer(false); }
  void show(const platform::DisplayObject& object, int offsetX = 0, int offsetY = 0);
};

// All but a circle around an object.
class HighlightedCircle : public Veil {
 public:
  static HighlightedCircle& Istance();
  HighlightedCircle() { setTakesPointer(false); }
  void show(const platform::DisplayObject& object);
};

}  // namespace kit::brisloTutorialModule
