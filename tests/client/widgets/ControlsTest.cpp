/*
 * Puts client widgets on a simulated stage, feeds them pointer input, keys or passing time, and
 * reads back frames, texts, geometry and events. Several widgets come in two parts: a view, which
 * joins the stage and gets hit, and an object made around it, which keeps the state and sends
 * events. Taps aim at stage coordinates, so a view needs a place on the stage and an area before
 * one can reach it.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "client/assets/AvatarAssets.h"
#include "client/assets/CSprite.h"
#include "client/assets/DialogAssets.h"
#include "client/assets/EmbeddedAssets.h"
#include "client/gameElements/Avatar.h"
#include "client/gameElements/CheckBox.h"
#include "client/gameElements/Scroll.h"
#include "client/gameElements/SmartInput.h"
#include "client/gameElements/StringTooltip.h"
#include "client/gameElements/Tabs.h"
#include "localserver/Server.h"
#include "platform/Error.h"
#include "tests/kit/KitRun.h"

using namespace der2::assets;
using namespace der2::gameElements;
using der2::common::PlayerVO;
using platform::callback;
using platform::Container;
using platform::make;
using platform::Ref;
using platform::Value;
using testing::ElementsAre;

namespace {

class ControlsTest : public KitRun {
 protected:
  // Converts the centre from the object's own coordinates to the stage's, so it also works for
  // parts nested in a moved parent.
  static QPointF middle(const platform::DisplayObject& object) {
    return object.toStage(object.getBounds().center());
  }
  void click(const platform::DisplayObject& object) { tap(middle(object)); }
};

// Only remembers its frame.
class Frames : public TabView {
 public:
  Frames() {
    graphics().fill(0);
    graphics().rect(0, 0, 50, 50);
  }
  Ref<platform::TextField> label() const override { return label_; }
  // Tabs lie this far apart, left edge to left edge. The second covers x from 102 to 152, so a tap
  // at 110 hits it.
  double spacing() const override { return 102; }
  void selectFrame(const Value& frame) override { frame_ = frame.toInt(); }
  int currentFrame() const { return frame_; }

 private:
  const Ref<platform::TextField> label_ = make<platform::TextField>();
  int frame_ = 0;
};

}  // namespace

TEST_F(ControlsTest, ACheckBoxTogglesOnPointerRelease) {
  const auto view = make<Frames>();
  stage.addChild(view);
  const auto check = make<CheckBox>(view);
  int changes = 0;
  check->addEventListener("change", callback([&] { ++changes; }));
  // The press began elsewhere.
  stage.pointerDown({300, 300});
  // The pointer moves onto the view while still down, because the place of the release decides.
  // The press at {300, 300} missed the view.
  stage.pointerMove({10, 10});
  stage.pointerUp({10, 10});
  EXPECT_TRUE(check->selected());
  EXPECT_EQ(view->currentFrame(), check->SELECTED_FRAME);
  // A change made from code is silent, so the count stays at 1.
  check->setSelected(false);
  EXPECT_EQ(changes, 1);
}

TEST_F(ControlsTest, OneRadioButtonOfAGroupIsOn) {
  QList<Ref<Frames>> views;
  const auto group = make<RadioButtonGroup>();
  for (int i = 0; i < 3; ++i) {
    views += make<Frames>();
    views[i]->setX(100 * i);
    stage.addChild(views[i]);
    group->addButton(make<RadioButton>(views[i]));
  }
  const auto frames = [&] {
    QList<int> numbers;
    for (const auto& view : views) numbers += view->currentFrame();
    return numbers;
  };
  // Frame 1 means on and 4 means off. The first button is on before any tap.
  EXPECT_THAT(frames(), ElementsAre(1, 4, 4));
  int changes = 0;
  group->addEventListener("change", callback([&] { ++changes; }));
  tap({210, 10});
  // Tapping the button that is already on keeps it on but still sends "change", hence two events.
  tap({210, 10});
  stage.pointerMove({500, 500});
  EXPECT_THAT(frames(), ElementsAre(4, 4, 1));
  EXPECT_EQ(changes, 2);
  group->selectById(1);
  EXPECT_THAT(frames(), ElementsAre(4, 1, 4));
  EXPECT_EQ(changes, 2);
}

TEST_F(ControlsTest, TabsCallBackAndKeepOneSelected) {
  const auto row = make<Container>();
  stage.addChild(row);
  const auto tabs = make<TabsContainer>(row, [](bool) { return make<Frames>(); });
  QStringList called;
  // The last argument is false for c alone, which makes its tab refuse selection.
  for (const char* name : {"a", "b", "c"})
    tabs->addItem(name, callback([&called, name] { called += name; }), *name != 'c');
  const auto frame = [&](int index) {
    return platform::as<Frames>(row->childAt(index))->currentFrame();
  };
  tap({110, 10});
  EXPECT_EQ(frame(1), 2);
  // Selecting from code switches frames without running a callback. Index 2 is the disabled tab
  // and 9 is out of range, so both leave the first tab selected.
  tabs->selectByIndex(0);
  tabs->selectByIndex(2);
  tabs->selectByIndex(9);
  EXPECT_EQ(frame(0), 2);
  EXPECT_EQ(frame(1), 1);
  EXPECT_THAT(called, ElementsAre("b"));
}

TEST_F(ControlsTest, ScrollArrowsStopOneShortOfTheMaximum) {
  EmbeddedAssets::init();
  const auto view = make<ScrollAssets>();
  const auto scroll = make<Scroll>(view);
  scroll->setMax(6);
  scroll->setStep(2);
  stage.addChild(view);
  QList<int> values;
  scroll->addEventListener("change", callback([&] { values += scroll->value(); }));
  // The arrows stop at the maximum less one: from 0 in steps of 2 they give 2, 4 and then 5, not
  // 6. The fourth click changes nothing but is still reported. Going up counts from there: 5 - 2 =
  // 3.
  for (int i = 0; i < 4; ++i) click(*view->downBtn);
  click(*view->upBtn);
  EXPECT_THAT(values, ElementsAre(2, 4, 5, 5, 3));
  stage.pointerDown(middle(*view->dragger));
  // A drag far past the end reaches the full 6, which the arrows cannot.
  stage.pointerMove({10, 790});
  EXPECT_EQ(scroll->value(), 6);
  // A dialog that closes during a drag.
  stage.removeChild(view);
  // Leaving the stage has ended the drag; otherwise this move to the top would lower the value.
  stage.pointerMove({10, 0});
  stage.pointerUp({10, 0});
  EXPECT_EQ(scroll->value(), 6);
  scroll->setMax(0);
  EXPECT_FALSE(view->visible());
}

TEST_F(ControlsTest, UnfocusedInputsShowTheirHintAndIgnoreEnter) {
  const auto field = make<platform::TextField>();
  field->setInput(true);
  stage.addChild(field);
  const auto input = make<SmartInput>(field, "Your name");
  int submits = 0;
  input->addEventListener(SmartInput::SUBMIT, callback([&] { ++submits; }));
  EXPECT_TRUE(input->isEmpty());
  stage.keyDown(platform::keys::kEnter);
  // Focus takes the hint away, and Enter then submits even an empty text.
  stage.setFocus(field.get());
  EXPECT_EQ(input->text(), "");
  stage.keyDown(platform::keys::kEnter);
  EXPECT_EQ(submits, 1);
  // Leaving the stage costs the field its focus, so Enter is ignored again and the hint returns.
  stage.removeChild(field);
  stage.keyDown(platform::keys::kEnter);
  EXPECT_EQ(submits, 1);
  EXPECT_EQ(input->text(), "Your name");
}

TEST_F(ControlsTest, AvatarsShowALevelForHumansOnly) {
  EmbeddedAssets::init();
  const auto layout = make<AvatarAssets>();
  stage.addChild(layout);
  const auto avatar = make<Avatar>(layout, true, true);
  // The bar measures experience against the stop of 100: 25 fills a quarter, and 300 is capped at
  // a full bar.
  const auto player = [](const char* id, int experience, bool bot) {
    return make<PlayerVO>(Value::object({{"id", id},
                                         {"level", 7},
                                         {"experience", experience},
                                         {"levelExpStop", 100},
                                         {"bot", bot}}));
  };
  avatar->setPlayer(player("1", 25, false));
  EXPECT_EQ(layout->level->levelTxt()->text(), "7");
  EXPECT_EQ(layout->levelBar->fill(), 0.25);
  // The mode without a picture keeps the values.
  layout->setExpOnlyMode();
  EXPECT_EQ(layout->level->levelTxt()->text(), "7");
  EXPECT_EQ(layout->levelBar->fill(), 0.25);
  EXPECT_FALSE(layout->avatarFrame->parent());
  layout->setDefaultMode();
  EXPECT_EQ(layout->avatarFrame->parent(), layout.get());
  avatar->setPlayer(player("1", 300, false));
  EXPECT_EQ(layout->levelBar->fill(), 1);
  avatar->setPlayer(player("2", 25, true));
  EXPECT_FALSE(layout->level->visible());
  EXPECT_FALSE(layout->levelBar->visible());
}

// The request adds the size to an address that has no parameters yet.
TEST_F(ControlsTest, AnAvatarLoadsItsPictureInItsSize) {
  EmbeddedAssets::init();
  localserver::Server server;
  const auto layout = make<TableAvatarAssets>();
  stage.addChild(layout);
  const auto avatar = make<Avatar>(layout);
  const auto player = [](const QString& address) {
    return make<PlayerVO>(Value::object({{"id", "1"}, {"avatarURL", address}}));
  };
  const QString address = server.webAddress() + "assets/combo_ico.png";
  const auto hasWidth = [&](double width) {
    // The picture arrives some steps after the request, so its width is polled until it matches or
    // the limit of 5000 runs out.
    return run.stepUntil([&] { return layout->avatarContainer->width() == width; }, 5000);
  };
  // A guest who connects with Facebook gets another picture.
  avatar->setPlayer(player({}));
  avatar->setPlayer(player(address));
  EXPECT_TRUE(hasWidth(layout->avatarBg->width()));
  avatar->ustawWielkosci(60, 60);
  // Player and address are unchanged, so a width of 60 shows that resetPlayer applies the new
  // size.
  avatar->resetPlayer(player(address));
  EXPECT_TRUE(hasWidth(60));
}

TEST_F(ControlsTest, ARisingTextReportsEachStepOnce) {
  const auto text = make<PopUpAnimation>();
  QStringList heard;
  for (const char* type : {"displayed", "complete"})
    text->addEventListener(type, callback([&heard, type] { heard += type; }));
  text->setY(300);
  // The second showing adds no events, so the list ends with one of each. The text is back at 300
  // after both.
  for (int i = 0; i < 2; ++i) {
    stage.addChild(text);
    run.step(2500);
    EXPECT_EQ(text->y(), 300);
    stage.removeChild(text);
  }
  EXPECT_THAT(heard, ElementsAre("displayed", "complete"));
  const auto stopped = make<PopUpAnimation>();
  // Would empty the list if it ran, so the final size of 2 proves that stop() also holds back the
  // event.
  stopped->addEventListener("displayed", callback([&] { heard.clear(); }));
  stage.addChild(stopped);
  run.step(100);
  stopped->stop();
  run.step(2500);
  EXPECT_EQ(stopped->alpha(), 1);
  EXPECT_EQ(heard.size(), 2);
}

TEST_F(ControlsTest, ASpriteTurnsAboutItsMiddle) {
  const auto sprite = make<CSprite>("wheel", box(100, 40));
  sprite->setRotation(90);
  stage.addChild(sprite);
  // width() ignores the turn, while the bounds on the stage show it: 100 x 40 becomes 40 x 100
  // about the same middle, (50, 20).
  EXPECT_EQ(sprite->width(), 100);
  const QRectF shown = sprite->getBounds(&stage);
  EXPECT_NEAR(shown.width(), 40, 0.01);
  EXPECT_EQ(shown.center(), QPointF(50, 20));
  EXPECT_THROW(sprite->addChild(box(1, 1)), platform::Error);
}

TEST_F(ControlsTest, TooltipsShowAtThePointerUntilATap) {
  using devlib::controls::tooltip::ToolTip;
  const Ref<ToolTip> layer = ToolTip::getInstance();
  stage.addChild(layer);
  const auto view = make<StringTooltip>();
  layer->registerView(view, [](const Value& data) { return data.isText(); });
  stage.pointerMove({300, 200});
  layer->show("A hint");
  // The hint waits first: it is hidden at 250 and fully opaque by 450.
  run.step(250);
  EXPECT_FALSE(layer->visible());
  run.step(200);
  EXPECT_EQ(layer->alpha(), 1);
  EXPECT_EQ(view->x(), 300);
  tap({10, 10});
  EXPECT_FALSE(layer->visible());
  // An empty text shows nothing, even long after that delay.
  layer->show("");
  run.step(1000);
  EXPECT_FALSE(layer->visible());
}
