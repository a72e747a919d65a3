/*
 * Checks how MainView layers the parts of MainAssets and which of them are visible in the lobby
 * and at a table. The fixture names a simple header in StartupRows, puts the assets on the stage
 * and registers the view. The tests then send notifications to the Main core and compare the order
 * of children, their visibility, the header's mode and the session's playing flag.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "MainRun.h"
#include "client/common/StartupRows.h"
#include "client/core/Configuration.h"
#include "client/main/MainView.h"
#include "client/main/MaintenanceScreen.h"
#include "client/rest/LobbyServerResponse.h"

using namespace der2::main;
using platform::make;
using platform::Ref;

namespace {

// Remembers the last mode it was given. The mode stays empty until a setter has run, which shows
// that nothing was switched yet.
class Header : public platform::Container, public der2::common::HeaderModes {
 public:
  void setGameMode() override { mode = "game"; }
  void setLobbyMode() override { mode = "lobby"; }
  QString mode;
};

// Adds nothing to its base; StartupRows takes a header's type together with that of its mediator.
class HeaderMediator : public platform::Mediator {
 public:
  explicit HeaderMediator(const Ref<Header>& header) : Mediator("HeaderMediator", header) {}
};

class MainViewTest : public MainRun {
 protected:
  void SetUp() override {
    MainRun::SetUp();
    core->registerProxy(make<der2::core::Configuration>(der2::common::IMVCActor::launchVars()));
    // This has to come before the assets and the view are made, so that assets->header is the
    // Header above, as the cast in the second test needs.
    der2::common::StartupRows::get().header.is<Header, HeaderMediator>();
    const auto place = make<platform::Container>();
    stage.addChild(place);
    assets = make<MainAssets>();
    place->addChild(assets);
    main->registerMediator(make<MainView>(assets));
  }

  Ref<MainAssets> assets;
};

}  // namespace

TEST_F(MainViewTest, TheTablesBackgroundLiesBetweenLobbyAndHeader) {
  const auto background = make<platform::Container>();
  main->sendNotification("registerTableBackground", background);
  // A higher index lies further in front, so the background covers the lobby but stays beneath the
  // header and the table.
  const QList<Ref<platform::DisplayObject>> expected{
      assets->background, assets->lobby,         background,
      assets->header,     assets->playersOnline, assets->gameTable};
  ASSERT_EQ(assets->childCount(), expected.size());
  for (int i = 0; i < expected.size(); ++i) EXPECT_EQ(assets->childAt(i), expected[i]) << i;
}

TEST_F(MainViewTest, OnlyTheLobbyOrTheTableIsVisible) {
  // Gives the mode and one digit each for lobby, table and players online: "game 010" is game mode
  // with the table alone visible.
  const auto shown = [this] {
    return platform::as<Header>(assets->header)->mode + QString(" %1%2%3")
                                                            .arg(assets->lobby->visible())
                                                            .arg(assets->gameTable->visible())
                                                            .arg(assets->playersOnline->visible());
  };
  const auto send = [this](const char* name, const platform::Value& body = {}) {
    main->sendNotification(name, body);
  };
  send("playersOnlineUpdated", "1234");
  // Without a body the notification switches nothing: the mode is still empty and the lobby still
  // visible.
  send("showGameTable");
  EXPECT_EQ(shown(), " 101");
  send("showGameTable", platform::Value::object());
  // A count that arrives during the game must not bring its display back, hence the last 0 below.
  send("playersOnlineUpdated", 1235);
  EXPECT_EQ(shown(), "game 010");
  EXPECT_TRUE(session->playing);

  // Maintenance that is reported during a game shows when the table is left.
  MaintenanceScreen& maintenance = *MaintenanceScreen::getInstance();
  maintenance.init(Ref<platform::Container>(&stage));
  der2::rest::LobbyServerResponse::MAINTENANCE_MODE_HANDLER()(1);
  EXPECT_FALSE(maintenance.isMaintenanceOn());
  send("hideGameTable");
  EXPECT_TRUE(maintenance.isMaintenanceOn());
  EXPECT_EQ(shown(), "lobby 101");
  EXPECT_FALSE(session->playing);
}
