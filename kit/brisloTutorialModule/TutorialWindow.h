#pragma once

#include "kit/brisloTutorialModule/TutorialDesc.h"
#include "kit/brisloTutorialModule/TypingText.h"
#include "kit/guiModule/gui/buttons/GuiButtonWithBackground.h"

namespace kit::brisloTutorialModule {

// The window of the lessons: a typed text, an OK button, a countdown that presses it, and the
// question whether to quit. Changes of `TutorialSettings` show after the next `reset`.
class TutorialWindow : public guiModule::gui::GuiElement {
 public:
  inline static const QString OK_CLICKED_EVENT = QStringLiteral("OK_CLICKED_EVENT");
  enum Location { TOP_LEFT, TOP_MID, TOP_RIGHT, BOTTOM_LEFT, BOTTOM_MID, BOTTOM_RIGHT, MIDDLE };

  static TutorialWindow& Instance();
  TutorialWindow();

  // Rebuilds the window. After `destroy`, this must be called first.
  void reset();
  // Also shows the OK button.
  void show();
  void hide();
  bool isVisible() const { return all_->visible(); }
  void setText(const QString& text);
  // An empty caption hides the button until the next `show`.
  void setOkAnnotation(const QString& caption);
  void setLocation(std::uint32_t location);
  // Starts the countdown once the text is typed.
  void setDelayInSec(std::uint32_t seconds);
  void onOkButtonClick();
  // Later calls ignore the arguments and show the same question again.
  void showExitPopup(const TutorialExitDescriptor& exit, const platform::Callback& quit);
  // For the application to call after the last lesson.
  void FinishTutorial();
  void destroy() override;

 private:
  using Button = guiModule::gui::GuiButtonWithBackground;
  using Label = guiModule::gui::GuiTextQuick;
  using Part = platform::Ref<platform::Container>;

  void release();
  void putButtons(double width, double height);
  void putTexts(double width, double height);
  void runCountdown();
  void pauseCountdown();
  void stopCountdown();
  void countDown();
  void makeExitPopup(const TutorialExitDescriptor& exit, const platform::Callback& quit);
  void closeExitPopup();
  void onYes(const platform::Callback& quit);
  void onNo();

  // The whole window, then its layers from back to front.
  Part all_;
  Part ground_;
  Part buttons_;
  Part texts_;
  platform::Ref<TypingText> typing_;
  platform::Ref<Label> countdown_;
  platform::Ref<Button> ok_;
  platform::Ref<Button> close_;
  platform::Ref<GuiElement> exit_;

  std::uint64_t halfSecondsLeft_ = 0;
  platform::TimerHandle timer_ = 0;
};

}  // namespace kit::brisloTutorialModule
