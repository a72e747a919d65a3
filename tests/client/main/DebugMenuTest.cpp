/*
 * Opens the debug menu on a stage and works it by key and by the words shown on it. Fields are
 * found by their text, so the tests depend on the labels but not on the layout. They check that
 * switches count only while the menu is on the stage, and that the console runs its script.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "MainRun.h"
#include "client/main/DebugMenu.h"
#include "platform/InputEvents.h"

using der2::main::DebugMenu;
using platform::Ref;

namespace {

class DebugMenuTest : public MainRun {
 protected:
  // The field that shows these words.
  static Ref<platform::TextField> find(const platform::Container& place, const QString& words) {
    for (int i = 0; i < place.childCount(); ++i) {
      const Ref<platform::DisplayObject> child = place.childAt(i);
      const auto text = platform::as<platform::TextField>(child);
      if (text && text->text() == words) return text;
      const auto inner = platform::as<platform::Container>(child);
      // Searches depth first and returns the first match, or null if no field shows the words.
      if (const auto found = inner ? find(*inner, words) : nullptr) return found;
    }
    return nullptr;
  }
  void press(const QString& label) {
    const auto text = find(stage, label);
    ASSERT_TRUE(text) << label.toStdString();
    tap(text->toStage({5, 5}));
  }
  // The search ignores visibility, so this relies on the panel's fields being on the stage only
  // while it is open.
  bool isOpen() const { return find(stage, "execute") != nullptr; }
  void pressQ() { stage.keyDown(platform::keys::kQ, "q"); }
};

}  // namespace

TEST_F(DebugMenuTest, SwitchesHaveNoEffectWithoutTheMenu) {
  const Ref<DebugMenu> menu = DebugMenu::getInstance();
  stage.addChild(menu);
  EXPECT_FALSE(isOpen());
  pressQ();
  press("short game (5 cards)");
  EXPECT_TRUE(menu->gameTable_shortGame());
  EXPECT_FALSE(menu->gameTable_testGame());
  stage.removeChild(menu);
  // The switch itself stays on, as the next menu shows; it just reads false while the menu is off
  // the stage.
  EXPECT_FALSE(menu->gameTable_shortGame());
  // The next start finds the switches as they were left.
  const auto next = platform::make<DebugMenu>();
  stage.addChild(next);
  EXPECT_TRUE(next->gameTable_shortGame());
}

TEST_F(DebugMenuTest, TheConsoleRunsScripts) {
  // Stored before the panel opens, because the console takes its text from here.
  session->globalStorage()->setProperty("neuroscript_console", "say()");
  int said = 0;
  session->scriptParser()->registerHandlers(
      {{"say", [&](const auto&) { return ++said, devlib::actions::ActionList(); }, {}}});
  stage.addChild(DebugMenu::getInstance());
  pressQ();
  press("execute");
  EXPECT_EQ(said, 1);
  // A "q" typed into a field does not close the panel.
  press("say()");
  pressQ();
  EXPECT_TRUE(isOpen());
}
