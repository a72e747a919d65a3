/*
 * Uses the native services and the debug panel the way a player does, by tapping texts on the
 * stage and pressing keys. A helper searches the tree of objects for a text field and taps its
 * middle; the answers arrive through callbacks, some of them a turn later, which is why run.step
 * stands between a tap and its check.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "TestRun.h"
#include "app/simulated/Phone.h"
#include "platform/Error.h"
#include "platform/TextField.h"
#include "platform/services/DebugPanel.h"

using namespace platform;
using testing::ElementsAre;

namespace {

class ServicesTest : public TestRun {
 protected:
  // Taps the middle of the field with this text.
  void tap(const QString& text) {
    const DisplayObject* field = find(stage, text);
    // A failed assertion leaves this helper but not the test that called it, so the test goes on
    // without the tap.
    ASSERT_TRUE(field) << text.toStdString();
    TestRun::tap(field->getBounds(&stage).center());
  }

  // Searches depth first and compares the whole text. The result is a plain pointer that owns
  // nothing: it is good as long as the field stays in the tree.
  static const DisplayObject* find(const Container& place, const QString& text) {
    for (int i = 0; i < place.childCount(); ++i) {
      const Ref<DisplayObject> child = place.childAt(i);
      const TextField* field = as<TextField>(child.get());
      if (field && field->text() == text) return field;
      const Container* inner = as<Container>(child.get());
      if (const DisplayObject* found = inner ? find(*inner, text) : nullptr) return found;
    }
    return nullptr;
  }

  NativeServices& native = *run.services().native;
  QStringList heard;
};

}  // namespace

TEST_F(ServicesTest, ATapOrTheBackKeyAnswersAQuestion) {
  const auto ask = [&] {
    native.question("Leave?", callback([&](bool yes) { heard += yes ? "yes" : "no"; }));
  };
  ask();
  tap("Yes");
  // The answer must not arrive during the tap itself; the step below delivers it.
  EXPECT_TRUE(heard.isEmpty());
  run.step(1);
  ask();
  // Objects added meanwhile lie below the question.
  const auto late = box(1200, 800);
  stage.addChild(late);
  tap("No");
  run.step(1);
  stage.removeChild(late);
  ask();
  // The back key would otherwise exit the game, but an open question takes it as a no.
  run.pressKey(keys::kBack);
  run.step(1);
  EXPECT_FALSE(run.isExiting());
  EXPECT_THAT(heard, ElementsAre("yes", "no", "no"));
  // An answered question must leave nothing behind on the stage.
  EXPECT_EQ(stage.childCount(), 0);
}

TEST_F(ServicesTest, KeepsTheLaunchEventUntilSomebodyListens) {
  native.invoke(Value::object({{"source", "poster"}}));
  run.step(5000);
  native.addEventListener("invoke", callback([&](const InvokeEvent& event) {
                            heard += event.arguments["source"].toText();
                          }));
  run.step(1);
  EXPECT_THAT(heard, ElementsAre("poster"));
}

TEST_F(ServicesTest, TheDeviceIdStaysTheSame) {
  const QString id = run.services().deviceIdentity->id();
  EXPECT_GE(id.size(), 32);
  // A second object finds the same id, so the id can't be something made up anew for each object.
  EXPECT_EQ(make<DeviceIdentity>()->id(), id);
}

TEST_F(ServicesTest, TheBackKeyExitsUnlessCancelled) {
  // Kept in a variable because the same callback is needed again to remove the listener.
  const Callback stay = callback([](Event& event) { event.cancelDefault(); });
  stage.addEventListener("keyDown", stay);
  run.pressKey(keys::kBack);
  EXPECT_FALSE(run.isExiting());
  stage.removeEventListener("keyDown", stay);
  run.pressKey(keys::kBack);
  EXPECT_TRUE(run.isExiting());
}

TEST_F(ServicesTest, TheDebugPanelOpensByKeyAndSwitchesFlags) {
  const Ref<Container> place = make<Container>();
  const Ref<Container> target = make<Container>();
  stage.addChild(place);
  const Ref<DebugPanel> panel = make<DebugPanel>(place, "Developer", keys::kQ);
  panel->addColumn("Views");
  panel->addSwitch(target, "visible", "Show it", callback([&] { heard += "changed"; }));
  // A flag that the target lacks gets no switch, even when the panel is open.
  panel->addSwitch(target, "no such flag", "Nothing");
  panel->addTextArea("script", "go");
  place->removeChild(panel);
  place->addChild(panel);  // entering the stage again must not add a second key listener
  EXPECT_FALSE(find(stage, "Show it"));
  // With two key listeners this one press would open the panel and close it again, and the tap
  // below would find nothing.
  run.pressKey(keys::kQ);
  EXPECT_FALSE(find(stage, "Nothing"));
  tap("Show it");
  EXPECT_FALSE(target->visible());
  EXPECT_THAT(heard, ElementsAre("changed"));
  EXPECT_EQ(panel->textOf("script"), "go");
  tap("Developer");
  EXPECT_FALSE(panel->isShown());
}
