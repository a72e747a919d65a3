#pragma once

#include "kit/brisloTutorialModule/DimmingGlow.h"
#include "kit/brisloTutorialModule/JumpingArrow.h"
#include "kit/brisloTutorialModule/TutorialDesc.h"
#include "kit/brisloTutorialModule/TutorialExternalizer.h"
#include "platform/net/HttpLoader.h"

namespace kit::brisloTutorialModule {

// Runs the lessons: for each section it fills the window, marks the element and waits for the
// player. An error in a section stops the lessons there and enables the application's buttons.
class TutorialParser : public platform::Object {
 public:
  static TutorialParser& Instance();

  // Calls `onComplete` when the lessons can begin, and `onCompleteTutorials` after the last one.
  // The lessons are read only once.
  void init(const platform::Callback& onComplete, const platform::Callback& onCompleteTutorials);
  // Leaves the current section and goes on to the next.
  void activateNextLesson();
  void showExitPopup(const platform::Callback& quit);
  // Resets all lessons to their beginning.
  void reinitiateTutorial();
  void quit();
  void disposeAllMarkers();

  void submitTextVariables(const QString& key, const QString& value);
  void submitFunctionDefinition(const QString& key, const platform::Callback& func);
  // Call the functions that belong to the question whether to quit.
  void invokeYesFunction() { runHook(exit_.okFunction); }
  void invokeNoFunction() { runHook(exit_.cancelFunction); }
  void invokePauseFunction() { runHook(exit_.pauseFunction); }
  void invokeContinueFunction() { runHook(exit_.continueFunction); }

  // The current position; empty if there is no current section.
  QString concurrentInfo() const;
  QString concurrentSectionID() const;
  QString concurrentLessonID() const;

 private:
  using Element = platform::Ref<guiModule::gui::GuiElement>;

  void onLoaded();
  void onFailed(platform::ErrorEvent& event);
  void read();

  TutorialSectionDescriptor* nextSection();
  void enterNext();
  void onScreenChange();
  void activate();
  void fillWindow();
  void attachToStage();
  void attach(const Element& element);
  void mark(const Element& element, const QString& visual);
  void complete();

  // Both return false if the function called has ended or restarted the lessons.
  bool runHook(const QString& name);
  bool goesOnAfter(const std::function<void()>& act);

  // A section waits for one thing at a time.
  void await(platform::EventDispatcher& dispatcher, const QString& type,
             const platform::Callback& listener);
  void stopWaiting();
  void onOkClicked();
  void onActionPreformed();
  void onClick(const platform::Event& event);

  struct Wait {
    platform::Weak<platform::EventDispatcher> dispatcher;
    QString type;
    platform::Callback listener;
  };

  QList<TutorialDesc> lessons_;
  TutorialExitDescriptor exit_;
  TutorialDesc* lesson_ = nullptr;
  TutorialSectionDescriptor* section_ = nullptr;
  // The id of the current lesson. If the next one has a lower id, the lessons end.
  std::uint32_t lessonNumber_ = 0;
  int run_ = 0;

  platform::Ref<platform::HttpLoader> loader_;
  platform::Callback onCompleteInit_;
  platform::Callback onCompleteTutorials_;
  bool isInitialized_ = false;
  // Empty until the application submits a variable or a function.
  std::optional<TutorialExternalizer> externalizer_;

  Wait wait_;
  platform::TimerHandle pause_ = 0;
  platform::Weak<guiModule::gui::GuiElement> element_;
  QList<platform::Ref<JumpingArrow>> arrows_;
  QList<platform::Ref<DimmingGlow>> glows_;
};

}  // namespace kit::brisloTutorialModule
