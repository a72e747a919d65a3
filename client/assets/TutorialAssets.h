#pragma once

#include "client/gameElements/TitledGuiButton.h"

namespace der2::assets {

// An arrow that bobs towards what it points at.
class TutorialArrow : public kit::guiModule::gui::GuiBitmap {
 public:
  TutorialArrow();

  // Starts the endless bobbing.
  static void run(const Ref<TutorialArrow>& arrow);
  // The axis along which the arrow bobs, "x" or "y", and the coordinate that it reaches there. Both
  // depend on its rotation.
  QString getTweenAxis() const;
  double getAmplitude() const;

  bool isRunning = false;

 private:
  double turn() const;
};

// The tutorial's text and buttons, beside a picture of the speaker.
class TutorialPanelView : public platform::Container {
 public:
  TutorialPanelView();

  using Picture = Ref<kit::guiModule::gui::GuiBitmap>;
  const Picture character;
  const Picture background;

 private:
  const Ref<gameElements::BrisloLabel> label_;

 public:
  const Ref<gameElements::GuiTextField> labelF;
  const Ref<gameElements::GuiTextField> progressF;
  const Ref<gameElements::TitledGuiButton> nextBtn;
  const Ref<gameElements::TitledGuiButton> skipBtn;
  const Ref<gameElements::TitledGuiButton> exitBtn;
};

// A box with a text in it. The size is in screen pixels.
class ToolTipView : public platform::Container {
 public:
  ToolTipView(double width, double height);

  const Ref<gameElements::BrisloLabel> label;
};

}  // namespace der2::assets
