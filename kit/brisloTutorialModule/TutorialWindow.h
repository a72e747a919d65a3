#pragma once

#include "kit/brisloTutorialModule/TutorialDesc.h"
#include "kit/brisloTutorialModule/TypingText.h"
#include "kit/guiModule/gui/buttons/GuiButtonWithBackground.h"

namespace kit::brisloTutorialModule {

// The window in which lessons speak: a typed text, an OK button, a countdown that presses it, and
// the question whether to quit. Its looks are those of `TutorialSettings` at the latest `reset`.
class TutorialWindow : public guiModule::gui::GuiElement {
 public:
  inline static const QString OK_CLICKED_EVENT = QStringLiteral("OK_CLICKED_EVENT");
  enum Location { TOP_LEFT, TOP_MID, TOP_RIGHT, BOTTOM_LEFT, BOTTOM_MID, BOTTOM_RIGHT, MIDDLE };

  static TutorialWindow& Instance();
  TutorialWindow();

  // Builds it anew. After `destroy` nothing else may be called.
  void reset();
  // With its OK button.
  void show();
  void hide();
  bool isVisible() const { return all_->visible(); }
  void setText(const QString& text);
  // An empty one hides the button until the next `show`.
  void setOkAnnotation(const QString& caption);
  void setLocation(std::uint32_t location);
  // Begins when the text is typed.
  void setDelayInSec(std::uint32_t seconds);
  void onOkButtonClick();
  // The question and what it does are those of the first call.
  void showExitPopup(const TutorialExitDescriptor& exit, const platform::Callback& quit);
  // For the application, when its lessons are over.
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

  // From back to front; its visibility is the window's.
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
