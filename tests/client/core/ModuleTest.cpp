/*
 * Runs a module's life on the stage with a start-up command that the test controls. A Plan is
 * shared by reference between the test, the module and its commands: the test sets the skin and
 * the library in it, and the commands count in it. Adding the module to the stage starts it, and
 * removing it ends it. The last test is separate and checks how a label takes its text and style.
 */
#include <gtest/gtest.h>

#include "CoreRun.h"
#include "client/common/AbstractMediator.h"
#include "client/common/AbstractModuleApplication.h"
#include "client/core/Localization.h"
#include "tests/kit/KitRun.h"

using der2::common::AbstractModuleApplication;
using der2::common::IMVCActor;
using platform::make;
using platform::Ref;

namespace {

// The first two fields steer the start; ready counts the views that were completed, and running
// counts the start-up commands that are still alive.
struct Plan {
  bool hasSkin = true;
  QString library;
  int ready = 0;
  int running = 0;
};

class PlannedStart : public der2::common::ModuleStartupCommand {
 public:
  explicit PlannedStart(Plan& plan) : plan_(plan) { ++plan_.running; }

 protected:
  // The new command shares the plan, so the counts go on across commands.
  Ref<ModuleStartupCommand> another() const override { return make<PlannedStart>(plan_); }
  void startupComplete() override {
    const auto skin = [this](const QList<platform::Value>&) {
      // The plan is read when the skin is asked for, not when the start-up completes. Null stands
      // for a missing skin.
      return plan_.hasSkin ? Ref<platform::Object>(make<platform::Container>()) : nullptr;
    };
    const auto mediator = [](const Ref<platform::DisplayObject>& view) {
      return Ref<platform::Mediator>(make<platform::Mediator>("root", view));
    };
    initView(skin, mediator, plan_.library);
  }
  void viewReady() override { ++plan_.ready; }
  ~PlannedStart() override { --plan_.running; }

 private:
  Plan& plan_;
};

class PlannedModule : public AbstractModuleApplication {
 public:
  PlannedModule(const Ref<platform::Router>& router, Plan& plan)
      : AbstractModuleApplication("Lobby", router), plan_(plan) {}

 protected:
  platform::CommandFactory startupCommand() const override {
    return [this] { return Ref<platform::Command>(make<PlannedStart>(plan_)); };
  }

 private:
  Plan& plan_;
};

class ModuleTest : public CoreRun {
 protected:
  void SetUp() override {
    addSession()->setLanguage("english");
    addConfiguration();
  }
  Ref<PlannedModule> open() {
    const auto module = make<PlannedModule>(core->router(), plan);
    // Without a library the view is complete when this call returns.
    stage.addChild(module);
    return module;
  }

  Plan plan;
};

}  // namespace

TEST_F(ModuleTest, AViewLivesAsLongAsItsModule) {
  const auto module = open();
  EXPECT_EQ(plan.ready, 1);
  EXPECT_EQ(module->view()->parent(), module.get());
  EXPECT_TRUE(IMVCActor::getFacade("Lobby")->hasMediator("root"));
  // The local variable still holds the module, so the clean-up comes from leaving the stage and
  // not from the destructor.
  stage.removeChild(module);
  EXPECT_FALSE(IMVCActor::getFacade("Lobby"));
  EXPECT_FALSE(module->view());
}

TEST_F(ModuleTest, AMissingLibraryOnlyDelaysTheView) {
  plan.library = "missing.bundle";
  const auto module = open();
  EXPECT_FALSE(module->view());
  EXPECT_TRUE(run.stepUntil([&] { return plan.ready == 1; }));
  EXPECT_TRUE(module->view());
}

TEST_F(ModuleTest, AModuleRemovedWhileLoadingLeavesNothingBehind) {
  plan.library = "missing.bundle";
  // The module goes before any time has passed, while the library is still awaited. The steps that
  // follow would reveal a late view or a command kept alive.
  stage.removeChild(open());
  run.step(1000);
  EXPECT_EQ(plan.ready, 0);
  EXPECT_EQ(plan.running, 0);
}

TEST_F(ModuleTest, AMissingSkinMeansNoView) {
  plan.hasSkin = false;
  const auto module = open();
  // Gives a view that comes late the time to appear.
  run.step(1000);
  EXPECT_EQ(plan.ready, 0);
  EXPECT_FALSE(module->view());
}

using LabelTest = KitRun;

TEST_F(LabelTest, ALabelTakesStyleTextAndColour) {
  using der2::core::Localization;
  const auto label = make<kit::guiModule::gui::GuiTextQuick>();
  const double y = label->y();
  Localization::setText(label, "<font color=\"#ff8000\">a &amp; b</font>", Localization::FONT_FAT,
                        true);
  EXPECT_EQ(label->text(), "a & b");
  EXPECT_EQ(label->textColor(), 0xff8000u);
  EXPECT_EQ(label->textFont(), "_KozGoPro_Heavy");
  const double raised = label->y();
  EXPECT_LT(raised, y);
  Localization::setText(label, "c", Localization::FONT_FAT, true);
  // Setting the text again must not raise the label a second time, and without a font tag the
  // colour stays.
  EXPECT_EQ(label->y(), raised);
  EXPECT_EQ(label->textColor(), 0xff8000u);
}
