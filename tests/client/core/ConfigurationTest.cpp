/*
 * Checks how launch parameters, the server's configuration, texts and player options are read,
 * combined and sent back. Tests that need the server register a proxy, which puts its request in a
 * waiting list; answer() and fail() then settle a request by name, so they must follow the call
 * that causes it. Sessions and configurations are set up before the code that reads them, and JSON
 * is written with single quotes to keep it legible inside C++ strings.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "CoreRun.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Env.h"
#include "client/core/Localization.h"
#include "client/core/OptionsProxy.h"
#include "platform/TextField.h"

using der2::common::LaunchVars;
using der2::core::Env;
using der2::core::Localization;
using der2::core::OptionsProxy;
using platform::make;
using testing::ElementsAre;

namespace {

class ConfigurationTest : public CoreRun {
 protected:
  // Makes one entry of the configuration's variable list; callers add the commas and brackets.
  // Nothing is escaped, so an apostrophe in either argument would end the string early.
  static QString variable(const QString& id, const QString& value) {
    return "{'id': '" + id + "', 'value': '" + value + "'}";
  }
};

}  // namespace

TEST_F(ConfigurationTest, LaunchParametersAreReadAsCopies) {
  LaunchVars::setNewValue("usdExchange", 0.5);
  // launchVars() hands out a copy, so this change is lost and "static/" is still read below. Only
  // setNewValue() reaches the stored parameters, and its number comes back as text.
  LaunchVars::launchVars().set("staticDir", "mine/");
  EXPECT_EQ(LaunchVars::get("usdExchange").toText(), "0.5");
  EXPECT_TRUE(LaunchVars::get("usdExchange").isText());
  EXPECT_EQ(LaunchVars::get("staticDir").toText(), "static/");
  EXPECT_TRUE(LaunchVars::get("locale").isAbsent());
}

TEST_F(ConfigurationTest, TheServersAreLocalByDefault) {
  // A server set in the developer's environment would replace the local addresses expected here.
  qunsetenv("DER2_SERVER");
  EXPECT_EQ(LaunchVars::get("lobbyWSServer").toText(), "ws://127.0.0.1:8800/websocket");
  EXPECT_EQ(addConfiguration()->getServerPath(), "http://127.0.0.1:8080/");
}

TEST_F(ConfigurationTest, ServerPathsStayInTheStaticDirectory) {
  LaunchVars::setNewValue("staticDir", "assets/");
  LaunchVars::setNewValue("staticCdnDir", "https://cdn/");
  struct Case {
    const char* path;
    const char* version;
    bool fromCdn;
    const char* result;
  };
  // Both "{static}" and a leading "static" give way to the configured directory, or to the CDN's
  // if asked for. The version follows as "?&v=", or as "&v=" if the path has a query already, and
  // an empty one adds nothing. A full address stays as it is, while a path that climbs out with
  // ".." becomes empty.
  for (const Case& c : std::initializer_list<Case>{
           {"{static}/img/a.png", "1.2.3", false, "assets/img/a.png?&v=1.2.3"},
           {"static/a.png?x=1", "1", false, "assets/a.png?x=1&v=1"},
           {"{static}/a.png", "", true, "https://cdn/a.png"},
           {"https://x/a.png", "", false, "https://x/a.png"},
           {"", "1", false, ""},
           {"{static}/../settings.xml", "1", false, ""}}) {
    EXPECT_EQ(Env::STATIC_PATH(c.path, c.version, c.fromCdn), c.result);
  }
}

TEST_F(ConfigurationTest, LocalesAndFilesFollowTheServersList) {
  const auto session = addSession();
  const auto configuration = addConfiguration();
  EXPECT_EQ(configuration->findBestLocaleCode("la_VA"), "la_VA");
  // An unknown code falls back to en_GB. A known locale may still lack a language of its own:
  // la_VA is accepted above, but gets "english" below.
  EXPECT_EQ(configuration->findBestLocaleCode("xx"), "en_GB");
  EXPECT_EQ(configuration->avaiableOptionsLocales().size(), 1);
  EXPECT_EQ(configuration->getLang("pl_PL"), "polish");
  EXPECT_EQ(configuration->getLang("la_VA"), "english");
  session->setLanguage(configuration->getLang("en_GB"));
  EXPECT_EQ(configuration->getLocalizedAssetsFilePath("text.css"),
            "static/loc/english/text.css?&v=..");
  EXPECT_EQ(configuration->getLocalizedAssetsFilePath("a.bundle?x=1"),
            "static/loc/english/a.bundle?x=1&v=..");
}

TEST_F(ConfigurationTest, TheServerSetsTheStartingChips) {
  const QString start = variable("chipsOnStart", "3000");
  const QString bonus = variable("facebookConnectBonusChips", "500");
  struct Case {
    bool isGuest;
    QString variables;
    int chips;
  };
  // Guests get the starting chips alone, 2000 if the server names no amount. Others get the
  // connection bonus on top: 3000 + 500 = 3500, or 3000 + 1000 = 4000 if the bonus is not set.
  for (const Case& c : {Case{true, "", 2000}, Case{true, start + ',' + bonus, 3000},
                        Case{false, start + ',' + bonus, 3500}, Case{false, start, 4000}}) {
    addSession(c.isGuest);
    EXPECT_EQ(addConfiguration('[' + c.variables + ']')->getStartingChipsAmount(), c.chips);
  }
}

TEST_F(ConfigurationTest, AMissingConfigurationIsReported) {
  // Registering the proxy is enough to send the request that fails next.
  core->registerProxy(make<der2::core::Configuration>(LaunchVars::launchVars()));
  fail("getFlashConfig_V2", "ioError");
  EXPECT_THAT(loadingScreen.told, ElementsAre(der2::core::StartupErrors::NO_ANSWER));
}

TEST_F(ConfigurationTest, TextsFillTheirPlaceholdersOnce) {
  // The value of "again" is its own placeholder. If filled-in text were searched once more,
  // replacing it would never end.
  const auto configuration = addConfiguration('[' + variable("maxGifts", "5") + ',' +
                                              variable("again", "{flashconfig:again}") + ']');
  const Localization texts(json("{'gifts': '{flashconfig:maxGifts} or {flashconfig:maxGifts}',"
                                " 'again': '<{flashconfig:again}{flashconfig:none}>',"
                                " 'size': 'size=12 and size=14', 'empty': null}"),
                           "en_GB", "english", configuration.get());
  // A placeholder without a variable becomes empty, as "none" does in "again". A text that is
  // missing or null shows its key between colons.
  EXPECT_EQ(texts.getText("gifts"), "5 or 5");
  EXPECT_EQ(texts.getText("again"), "<{flashconfig:again}>");
  EXPECT_EQ(texts.getText("size"), "noUse=12 and noUse=14");
  EXPECT_EQ(texts.getText("Foo"), ":Foo:");
  EXPECT_EQ(texts.getText("empty"), ":empty:");
  EXPECT_EQ(
      Localization::replace("Hello [name], {name} and [NAME] [other]", json("{'name': 'Ann'}")),
      "Hello Ann, Ann and Ann [other]");
  // A key written exactly like the placeholder fills each occurrence. One that differs in case
  // fills only the first, as the "amount" case below shows.
  EXPECT_EQ(Localization::replace("[AMOUNT] of [AMOUNT]", json("{'AMOUNT': 2}")), "2 of 2");
  // Names come from players, so a character that would reverse the reading direction is dropped. A
  // name with Hebrew letters is kept, but wrapped in isolating marks so that the number after it
  // stays in place.
  EXPECT_EQ(Localization::replace("[nick] thanks", json("{'nick': '\\u202Enna'}")), "nna thanks");
  EXPECT_EQ(Localization::replace("[nick]: 5 chips", json("{'nick': 'Dana דנה'}")),
            "\u2068Dana דנה\u2069: 5 chips");
  EXPECT_EQ(Localization::replace("[AMOUNT] of [AMOUNT]", json("{'amount': 2}")), "2 of [AMOUNT]");
  // The inserted name looks like a placeholder and a tag. It must neither take the value meant for
  // [CHIPS] nor act as markup.
  EXPECT_EQ(Localization::replace("[nick] won [CHIPS]", json("{'nick': '[CHIPS]<b>', 'chips': 5}")),
            "[CHIPS]&lt;b&gt; won 5");
  EXPECT_EQ(texts.getText("Alert_NotAvailable"), "Sorry, this isn't available here.");
}

TEST_F(ConfigurationTest, ATextFieldGetsItsTextAndStyle) {
  const auto field = make<platform::TextField>();
  int changes = 0;
  field->addEventListener("change", platform::callback([&] { ++changes; }));
  EXPECT_FALSE(Localization::isRegistered(field.get()));
  Localization::setText(field, "a &lt; b", Localization::FONT_FAT);
  EXPECT_EQ(field->text().trimmed(), "a < b");
  EXPECT_TRUE(field->htmlText().contains("fat"));
  // A null text clears the field and counts as a change too, which makes two in all.
  Localization::setText(field, QString());
  EXPECT_EQ(field->text(), "");
  EXPECT_EQ(changes, 2);
  EXPECT_TRUE(Localization::isRegistered(field.get()));
}

TEST_F(ConfigurationTest, AnOptionChangedBeforeLoadingKeepsTheOthers) {
  const auto options = make<OptionsProxy>();
  core->registerProxy(options);
  int updates = 0;
  onNotification("optionsUpdated", [&](const platform::Value&) { ++updates; });
  // The server's options are not known yet, so this asks for them instead of sending a set that
  // would overwrite the rest.
  options->setMusic(false);
  EXPECT_THAT(waiting(), ElementsAre("getOptions"));
  fail("getOptions", "ioError");
  options->setQuickPlay(true);
  // The two local changes win over this answer: music stays off and quickPlay on, while autoPass
  // and sound are taken from the server. Only then is the full set sent.
  answer("getOptions", "{'options': {'autoPass': true, 'sound': true, 'music': true}}");
  ASSERT_THAT(waiting(), ElementsAre("setOptions"));
  EXPECT_EQ(
      platform::json::write(requests[0]->params()),
      R"({"autoPass":true,"sound":true,"music":false,"quickPlay":true,"sendingGifts":false})");
  updates = 0;
  // No change is pending now, so the server's value for sound is accepted. This answer and the
  // change after it make the two updates counted below.
  answer("setOptions", "{'options': {'autoPass': true, 'sound': false}}");
  EXPECT_FALSE(options->sound());
  options->setSound(true);
  EXPECT_THAT(waiting(), ElementsAre("setOptions"));
  EXPECT_EQ(updates, 2);
}

TEST_F(ConfigurationTest, TheLatestOptionsAreResentUntilSaved) {
  addSession();
  const auto options = make<OptionsProxy>();
  core->registerProxy(options);
  answer("getOptions", "{'options': {'sound': true, 'music': true}}");
  options->setMusic(false);
  options->setSound(false);
  // Sound was switched off while the first request was under way, so this answer is out of date
  // for it. The local value stays and is sent in a new request.
  answer("setOptions", "{'options': {'sound': true, 'music': false}}");
  EXPECT_FALSE(options->sound());
  // Each fault is paired with the notification after which the options are sent again; until then,
  // nothing is waiting.
  const std::pair<const char*, const char*> chances[] = {{"ioError", "restConnected"},
                                                         {"Busy", "menuCubesLoaded"}};
  EXPECT_FALSE(requests[0]->canHandleError("Busy"));
  for (const auto& [fault, chance] : chances) {
    fail("setOptions", fault);
    EXPECT_TRUE(requests.isEmpty());
    core->sendNotification(chance);
    ASSERT_THAT(waiting(), ElementsAre("setOptions"));
    EXPECT_FALSE(requests[0]->params()["sound"].toFlag());
    EXPECT_FALSE(requests[0]->params()["music"].toFlag());
    EXPECT_TRUE(requests[0]->canHandleError("Busy")) << "the player is told of the error only once";
    // The pause keeps this failure apart from the next. Without it, the limit tested at the end
    // would stop the resending.
    run.step(60'000);
  }
  fail("setOptions", "ioError");
  core->sendNotification("restConnected");
  // This failure follows the last resend with no time between, so the next reconnection must not
  // send the options again.
  fail("setOptions", "ioError");
  core->sendNotification("restConnected");
  EXPECT_TRUE(requests.isEmpty()) << "other requests get through if the server hangs up each time";
}
