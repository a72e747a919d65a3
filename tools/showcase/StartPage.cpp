/*
 * Builds the menu: a button for each of five screens, which sends the screen manager there, and a
 * last one that starts a guided lesson from an XML file. The callback given to the lesson finishes
 * its window.
 */
#include "Pages.h"
#include "kit/brisloTutorialModule/BrisloTutorialModule.h"
#include "kit/brisloTutorialModule/TutorialWindow.h"

namespace showcase {

namespace {

class StartPage : public Page {
 public:
  StartPage() : Page("start", "The kit's modules", "FADE") {
    double y = 130;
    // The first word of a pair is the id that gotoScreen() gets, so it must match the id of a
    // submitted screen. The buttons stand at 130 to 430 in steps of 75, and the lesson follows at
    // 505.
    for (const auto& [id, caption] : {std::pair{"sounds", "Sounds"},
                                      {"pictures", "Pictures"},
                                      {"shop", "Shop"},
                                      {"gpu", "GPU layer"},
                                      {"popup", "Popup"}}) {
      putButton(QString("to ") + id, caption, 330, y,
                callback([id = QString(id)] { ScreenManager::Instance().gotoScreen(id); }));
      y += 75;
    }
    putButton("lesson", "Show me around", 330, y, callback(&StartPage::startLesson));
  }

 private:
  static void startLesson() {
    using namespace kit::brisloTutorialModule;
    // Agrees with the five entries in the constructor's list.
    BrisloTutorialModule::submitTextVariables("pages", "five");
    BrisloTutorialModule::startTutorial(
        "showcase/lesson.xml", callback([] { TutorialWindow::Instance().FinishTutorial(); }));
  }
};

}  // namespace

Ref<Page> startPage() { return make<StartPage>(); }

}  // namespace showcase
