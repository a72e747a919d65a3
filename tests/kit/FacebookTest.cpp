/*
 * Checks login, graph calls, invitations and dialogs against a simulated phone. The fixture
 * supplies the web pages itself, so a test can read the address of the newest page or send it
 * elsewhere. Successes and failures are gathered as text in one list, whose length shows whether a
 * request was answered once, twice or not at all.
 */
#include <gmock/gmock.h>

#include "KitRun.h"
#include "app/simulated/Phone.h"
#include "kit/facebookAPI/DialogWindow.h"
#include "kit/facebookAPI/FacebookConnection.h"
#include "kit/facebookAPI/FacebookSettings.h"
#include "platform/Secrets.h"

using kit::facebookAPI::DialogWindow;
using kit::facebookAPI::FacebookConnection;
using platform::callback;
using platform::make;
using platform::Value;

namespace {

class FacebookTest : public KitRun {
 protected:
  void SetUp() override {
    KitRun::SetUp();
    phone.plugInto(run.services());
    // Set after the phone is plugged in, so that this factory is the one that stays. Only the
    // newest page is kept.
    run.services().createWebView = [this] {
      page = make<simulated::ScriptedWebView>(phone.network);
      return page;
    };
    kit::facebookAPI::FacebookSettings::SITE() = "social.example";
  }
  platform::Callback keep() {
    return callback([this](const Value& result, const Value& failure) {
      answers += result.isNone() ? "failed: " + failure.toText() : result.toText();
    });
  }

  simulated::Phone phone;
  platform::Ref<simulated::ScriptedWebView> page;
  QStringList answers;
};

}  // namespace

TEST_F(FacebookTest, UnansweredCallsFailOnceAfterTenSeconds) {
  const auto connection = make<FacebookConnection>();
  // The network gives no answer from here on, so only the connection's own time limit can end the
  // calls.
  phone.network->outcome = "silent";
  connection->api("/me", keep());
  connection->getAllFriends(keep());
  run.step(9000);
  EXPECT_TRUE(answers.isEmpty());
  run.step(60000);
  // One failure for each call; the long wait would bring out a second answer to either.
  EXPECT_EQ(answers.size(), 2);
}

TEST_F(FacebookTest, EachProfileLogsInAndKnowsTheUser) {
  for (const char* profile : {"mobile", "web", "desktop", "proxy"}) {
    answers.clear();
    const auto connection = make<FacebookConnection>(profile);
    connection->init("app", keep(), keep());
    run.step(100);
    // The same callback is passed twice, so one entry means that just one of the two ran.
    EXPECT_EQ(answers.size(), 1) << profile;
    ASSERT_TRUE(connection->userDesc()) << profile;
    EXPECT_EQ(connection->userDesc()->picture->getRoundedImage(100)->height(), 100) << profile;
  }
}

TEST_F(FacebookTest, ADialogEndsOnlyOnAResultPageOrError) {
  const struct {
    const char* address;
    const char* answer;
  } cases[]{{"https://social.example/success?to%5B0%5D=7#_=_", "[object]"},
            {"http://social.example/failure?error_reason=denied", "failed: denied"},
            {"https://social.example/successful", nullptr},
            {"https://social.example.evil/success", nullptr}};
  // The first two addresses are result pages, even with a fragment or plain http. The last two
  // only begin like the success page or the site's name, so comparing beginnings would wrongly
  // accept them.
  for (const auto& each : cases) {
    answers.clear();
    phone.network->outcome = "silent";
    make<DialogWindow>(keep())->open("/apprequests", "app", Value::object({{"to", "7"}}));
    page->go(each.address);
    run.step(1000);
    // A null answer becomes a null string, which equals the empty list joined: the dialog is still
    // waiting.
    EXPECT_EQ(answers.join(u'|'), QString(each.answer)) << each.address;
    // Ends a dialog that is still waiting and is ignored by one that has answered, so both kinds
    // finish with one answer.
    page->dispatchEvent("ioError");
    EXPECT_EQ(answers.size(), 1) << each.address;
  }
}

TEST_F(FacebookTest, InvitesTheNamedFriendsOrAllNonPlayers) {
  const auto connection = make<FacebookConnection>();
  connection->invite("Hello", "Come", keep(), {"7", "8"});
  // The ids are joined with a comma, which is encoded as %2C.
  EXPECT_TRUE(page->location().contains("to=7%2C8"));
  run.step(100);
  EXPECT_EQ(answers, QStringList("[object]"));
  connection->invite("Hello", "Come");
  // Without ids the dialog gets the encoded filter ["app_non_users"] in place of a list of
  // receivers.
  EXPECT_TRUE(page->location().contains("filters=%5B%22app_non_users%22%5D"));
  EXPECT_FALSE(page->location().contains("to="));
}

TEST(Secrets, TokensInAddressesAreMasked) {
  EXPECT_EQ(platform::withoutToken("/me?access_token=abc&fields=id"),
            "/me?access_token=***&fields=id");
}
