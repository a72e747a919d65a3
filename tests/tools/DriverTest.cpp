/*
 * Runs the driver's text steps against small stages that each test builds, and checks both their
 * effect and the wording of their errors. The fixture's drive parses and runs one step after
 * another and returns the message of the first Error, so an empty string means that all went well.
 * What shall change while a step waits is scheduled with after beforehand, because the step itself
 * moves the clock on. Taps on the fixture's buttons leave their text in heard.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "localserver/Server.h"
#include "platform/Error.h"
#include "platform/Json.h"
#include "platform/Shape.h"
#include "platform/TextField.h"
#include "platform/mvc/Facade.h"
#include "tests/platform/TestRun.h"
#include "tools/driver/Steps.h"

using namespace platform;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class DriverTest : public TestRun {
 protected:
  // A plate with a text, which is logged when the plate is tapped.
  Ref<Container> button(const QString& text, double x, double y) {
    const Ref<Container> body = make<Container>();
    body->graphics().fill(0x2f8f4e);
    body->graphics().rect(0, 0, 100, 40);
    const Ref<TextField> label = make<TextField>();
    label->setText(text);
    // The label lets the pointer through, so a tap on the text meets the plate, which has the
    // listener.
    label->setTakesPointer(false);
    body->addChild(label);
    body->setX(x);
    body->setY(y);
    body->addEventListener("click", callback([this, text] { heard += text; }));
    return body;
  }

  // Runs the steps, and returns the error that ended them, if any.
  QString drive(const QStringList& steps) {
    try {
      // Each step is parsed just before it runs, so a mistake in a later step shows after the
      // earlier ones have had their effect.
      for (const QString& text : steps) driver::parseStep(1, text).run(driver);
    } catch (const Error& error) {
      return error.message();
    }
    return {};
  }

  // Refers to the base class's run, which is built before this member and destroyed after it.
  driver::Driver driver{run};
  QStringList heard;
};

}  // namespace

TEST_F(DriverTest, TapsOnlyWhatIsVisibleAndReachable) {
  stage.addChild(button("Join", 0, 0));
  stage.addChild(button("Join", 0, 100));
  const Ref<Container> hidden = button("Hidden", 0, 200);
  hidden->setVisible(false);
  stage.addChild(hidden);
  // Texts match in any case and by a part: both "JOIN" and "jo" find "Join". The #2 asks for the
  // second match.
  EXPECT_EQ(drive({"tap text \"JOIN\" #2", "tap text jo"}), QString());
  EXPECT_THAT(heard, ElementsAre("Join", "Join"));
  // A hidden button is neither found nor listed among the texts on the screen.
  EXPECT_THAT(drive({"tap text Hidden"}).toStdString(),
              HasSubstr("is not on the screen; the screen shows \"Join\", \"Join\""));

  const Ref<Container> dialog = make<Container>();
  // Half transparent, so the buttons can still be seen, but it takes the pointer over the whole
  // area.
  dialog->graphics().fill(0, 0.5);
  dialog->graphics().rect(0, 0, 1200, 800);
  stage.addChild(dialog);
  EXPECT_THAT(drive({"tap text Join"}).toStdString(), HasSubstr("lies under"));
  // The driver tries for 10 seconds to reach an object, so a dialog that goes after 3 does not
  // make the step fail.
  after(3000, callback([&] { stage.removeChild(dialog); }));
  EXPECT_EQ(drive({"tap text Join"}), QString());
}

TEST_F(DriverTest, FindsObjectsByCaptionAndId) {
  const Ref<Container> window = make<Container>();
  const Ref<Shape> mask = make<Shape>();
  mask->graphics().fill(0);
  // The mask ends at 50 and the second button begins at 60, so that one counts as gone although it
  // is on the stage and visible by its own flag.
  mask->graphics().rect(0, 0, 200, 50);
  const Ref<Container> first = button("", 0, 0);
  first->setCaption("Gold");
  const Ref<Container> second = button("Below", 0, 60);
  second->setId("row2");
  for (const Ref<DisplayObject>& child : QList<Ref<DisplayObject>>{first, second, mask}) {
    window->addChild(child);
  }
  window->setMask(mask);
  stage.addChild(window);
  EXPECT_EQ(drive({"wait text Gold", "gone id row2"}), QString());
  // Now it covers 5 to 45, inside the mask, and lies above the first button because it was added
  // later.
  second->setY(5);
  EXPECT_EQ(drive({"tap id row2"}), QString());
  EXPECT_THAT(heard, ElementsAre("Below"));
}

TEST_F(DriverTest, WaitsForNotificationsSinceTheLastAction) {
  const Ref<Facade> core = Facade::getInstance("Main/Main0");
  const Ref<Container> play = button("Play", 0, 0);
  play->addEventListener("click", callback([&] { core->sendNotification("gameStarted"); }));
  stage.addChild(play);
  EXPECT_EQ(drive({"tap text Play", "wait notification gameStarted"}), QString());
  // Passing time is an action of its own, so the notification from the tap before it no longer
  // counts.
  EXPECT_THAT(drive({"pass 1", "wait notification gameStarted within 2"}).toStdString(),
              HasSubstr("was not sent"));
}

TEST_F(DriverTest, SendsNotificationsWithABody) {
  // Copies the body it receives into the test's variable, which must exist for as long as the
  // mediator can be called.
  class Receiver : public Mediator {
   public:
    explicit Receiver(Value& body) : body_(body) { respond("showWindow", &Receiver::onShow); }

   private:
    void onShow(const Value& body) { body_ = body; }
    Value& body_;
  };
  Value body;
  const Ref<Facade> core = Facade::getInstance("Main/Main0");
  // Registered late on purpose: the step has to repeat its notification until somebody handles it.
  after(3000, callback([&] { core->registerMediator(make<Receiver>(body)); }));
  // The # inside the quotes belongs to the text and does not begin a remark.
  EXPECT_EQ(drive({R"(send showWindow to Main {"title": "No. #1", "prices": [1, 2]})",
                   "wait notification showWindow"}),
            QString());
  EXPECT_EQ(json::write(body), R"({"title":"No. #1","prices":[1,2]})");
  // A missing core is reported at once, while a name that no core handles is reported after the
  // driver's patience has run out.
  EXPECT_THAT(drive({"send showWindow to Lobby"}).toStdString(), HasSubstr("no core Lobby"));
  EXPECT_THAT(drive({"send showWindw to Main"}).toStdString(), HasSubstr("no core handles"));
}

TEST_F(DriverTest, DragsAndTypes) {
  const Ref<Container> card = button("Card", 0, 0);
  card->addEventListener("mouseDown", callback([&] { card->startDrag(); }));
  card->addEventListener("mouseUp", callback([&] { card->stopDrag(); }));
  const Ref<TextField> input = make<TextField>();
  input->setInput(true);
  input->setY(300);
  input->setBackground(true);
  // The step "tap id chat" finds the field by this name; the test above used setId for the same
  // kind of step.
  input->setName("chat");
  stage.addChild(card);
  stage.addChild(input);
  EXPECT_EQ(drive({"drag text Card by 300 200 over 0.5", "tap id chat", "type \"Hi there\""}),
            QString());
  EXPECT_EQ(QPointF(card->x(), card->y()), QPointF(300, 200));
  EXPECT_EQ(input->text(), "Hi there");
}

TEST_F(DriverTest, FindsTextsThatDoNotFit) {
  // The field's place is relative to its plate, and an empty fault means that the text must pass.
  struct Case {
    const char* text;
    QRectF field;  // on a plate of 200 x 60
    const char* fault;
  };
  // The field at 100 with a width of 160 ends at 260, beyond the plate's 200. The one at -10
  // begins left of the plate and of the screen, and the screen is what must be named.
  const Case cases[] = {
      {"Play", {20, 10, 160, 40}, ""},
      {"Play now with all of them", {20, 5, 160, 50}, ""},
      {"現在就和朋友一起玩鋤大弟吧", {20, 5, 100, 50}, ""},
      {"Play now with all of your friends", {20, 10, 160, 20}, "higher than its field"},
      {"Incomprehensibilities", {20, 10, 60, 50}, "broken inside a word"},
      {"Play now with friends", {100, 10, 160, 40}, "off its plate"},
      {"Play", {-10, 10, 160, 40}, "off the screen"}};
  for (const Case& each : cases) {
    const Ref<Container> plate = box(200, 60);
    const Ref<TextField> field = make<TextField>();
    field->setWordWrap(true);
    field->setWidth(each.field.width());
    field->setHeight(each.field.height());
    field->moveTo(each.field.x(), each.field.y());
    field->setText(each.text);
    plate->addChild(field);
    stage.addChild(plate);
    const std::string found = drive({"texts fit"}).toStdString();
    EXPECT_THAT(found, HasSubstr(each.fault)) << each.text;
    // Needed beside the line above, since every string contains the empty one: a case without a
    // fault must give no message at all.
    EXPECT_EQ(found.empty(), !*each.fault) << found;
    // Each case must see its own plate alone, or an earlier fault would be reported again.
    stage.removeChild(plate);
  }
}

TEST_F(DriverTest, FindsALineThroughAText) {
  const Ref<Container> plate = box(200, 60);
  const Ref<platform::Shape> line = make<platform::Shape>();
  line->graphics().fill(0xffd95e);
  line->graphics().rect(0, 0, 200, 2);
  const Ref<TextField> field = make<TextField>();
  field->setText("Play now");
  field->moveTo(20, 10);
  plate->addChild(line);
  plate->addChild(field);
  stage.addChild(plate);
  // The letters' box is relative to the field, so it is moved by the field's place to be
  // comparable with the line on the plate.
  const QRectF letters = field->lines().first().letters.translated(20, 10);
  // Two pixels below the letters the line touches nothing; through their middle, further down, it
  // must be reported.
  line->setY(qRound(letters.bottom()) + 2);
  EXPECT_EQ(drive({"texts fit"}), QString());
  line->setY(qRound(letters.center().y()));
  EXPECT_THAT(drive({"texts fit"}).toStdString(), HasSubstr("\"Play now\" at"));
}

TEST_F(DriverTest, AllowsTextsToOverlapBriefly) {
  const Ref<Container> still = button("Leave", 0, 0);
  const Ref<Container> swinging = make<Container>();
  const Ref<TextField> word = make<TextField>();
  word->setText("PLAY");
  swinging->addChild(word);
  stage.addChild(still);
  stage.addChild(swinging);
  EXPECT_THAT(drive({"texts fit"}).toStdString(), HasSubstr("\"PLAY\" at"));
  // Both texts begin at the same place. Overlap is forgiven for half a second, so parting after
  // 200 milliseconds is in time, while the check before this one saw no change and failed.
  after(200, callback([&] { swinging->setX(300); }));
  EXPECT_EQ(drive({"texts fit"}), QString());
}

TEST(StepsTest, RejectInvalidCommands) {
  for (const char* text : {"jump", "tap", "tap text", "tap text \"open", "pass soon", "press F13",
                           "wait at 3 4", "shot a.png b.png", "drag id a", "tap id a #0",
                           "send a Main", "send a to Main {1", "store explodes", "play text a"}) {
    EXPECT_THROW(driver::parseStep(1, text), Error) << text;
  }
  // A remark gives a step with nothing to run, so callers have to test run before they call it.
  EXPECT_FALSE(driver::parseStep(1, "  # only a remark").run);
}

TEST_F(DriverTest, ControlsTheLocalServer) {
  localserver::Server server;
  // Must be set before the first server step. It holds for the whole process, so it outlasts this
  // test.
  qputenv("DER2_SERVER", server.address().toUtf8());
  EXPECT_EQ(drive({"server faults lobby:ping=1*cut"}), QString());
  EXPECT_TRUE(server.faults().take("lobby", "ping"));
  // The misspelt key has to come back in the error, which shows that the server's own answer is
  // passed on.
  EXPECT_THAT(drive({"server players {\"chps\":1}"}).toStdString(), HasSubstr("chps"));
}
