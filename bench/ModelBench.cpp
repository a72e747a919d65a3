// The cost of a message from the game room, from its text to the model's last notification.

#include "bench/Bench.h"
#include "client/common/Session.h"
#include "client/gameTable/GameTableProxy.h"
#include "platform/Json.h"
#include "platform/Runtime.h"

using namespace der2;
using platform::make;

namespace {

const char* const kOpening[] = {
    R"({"template":"players","total":2,"players":[{"id":"1001"},{"id":"b1"}]})",
    R"({"template":"gameStart"})",
};

// The longest of the frequent messages: a turn with every set that a good hand offers.
QString turn() {
  QString sets;
  for (int i = 0; i < 30; ++i) sets += R"(["c3","d3","h3","s7","c7"],)";
  sets.chop(1);
  return R"({"template":"turn","turn":7,"player":"1001","duration":15,"combinations":{)"
         R"("single":[["c3"],["d3"],["h3"],["s7"],["c7"]],"fullHouse":[)" +
         sets + "]}}";
}

const bench::Entry kTurn("a turn's message, from the socket into the model", 2, [] {
  const auto core = platform::Facade::getInstance("Core/Core0");
  const auto session =
      make<common::Session>(make<common::SocialParameters>("", "", "", "", ""), true);
  core->registerProxy(session);
  session->setUserId("1001");
  session->sessionStorage()->setProperty("grs_manual", "true");
  const auto table = make<gameTable::GameTableProxy>(&platform::Runtime::current().stage());
  platform::Facade::getInstance("GameTable/GameTable0")->registerProxy(table);
  table->joinRoom(make<gameTable::GameRoomVO>("127.0.0.1"));
  platform::Runtime::current().step(200);
  const auto hear = [table](const QString& frame) {
    table->gameServerConnector()->incommingMessage(platform::json::parse(frame));
  };
  for (const char* frame : kOpening) hear(frame);
  return bench::Case{[hear, frame = turn()] { hear(frame); }};
});

}  // namespace
