/*
 * Plays as one guest against a server, over a lasting connection to the lobby and another to the
 * room of the current table. After registering, the guest reports that he is free; `enter` then
 * gets him a room from the lobby, and `leave` takes him out again. In the room he answers each
 * turn with a random choice among the offered plays. Meanwhile he keeps his own count of chips
 * from the messages and compares it with each balance that the server names. Refused requests,
 * wrong offers and differing sums go to `reports_.failed`.
 */
#include "tools/games/Guest.h"

#include "platform/Json.h"

using platform::Value;

namespace {

QStringList idsOf(const Value& cards) {
  QStringList ids;
  for (const Value& card : cards.items()) ids.append(card.toText());
  return ids;
}

}  // namespace

// The number also seeds the random choices, so a guest with the same number draws the same series.
Guest::Guest(int number, const QString& lobby, Reports reports)
    : random_(static_cast<quint32>(number)), reports_(std::move(reports)) {
  const QString device = QString("device-%1").arg(number);
  const auto lost = [this] { reports_.failed("A connection has been closed"); };
  connect(&lobby_, &QWebSocket::connected, this, [this, device] {
    ask("registerPlayerNew", Value::object({{"guestId", device}, {"locale", "en_US"}}));
  });
  connect(&lobby_, &QWebSocket::textMessageReceived, this,
          [this](const QString& text) { hearLobby(platform::json::parse(text)); });
  connect(&lobby_, &QWebSocket::disconnected, this, lost);
  connect(&room_, &QWebSocket::disconnected, this, [this, lost] {
    // The room may close only after an agreed departure. The flag is cleared at once, so that it
    // can't excuse a lost connection in the next room. The guest counts as free only when the
    // lobby's answer to the request below has confirmed his balance.
    if (!std::exchange(leaving_, false)) return lost();
    ask("getCubes_V2", Value::object());
  });
  connect(&room_, &QWebSocket::connected, this, [this] { tellRoom("testConnection"); });
  connect(&room_, &QWebSocket::textMessageReceived, this,
          [this](const QString& text) { hearRoom(platform::json::parse(text)); });
  lobby_.open(QUrl(lobby));
}

Guest::~Guest() {
  // The sockets report their end when they are destroyed, and half of this object is gone by then.
  lobby_.disconnect(this);
  room_.disconnect(this);
}

void Guest::ask(const char* method, const Value& parameters) {
  parameters.set("template", method);
  // The method's name doubles as the request's number, which is how `hearLobby` tells what an
  // answer belongs to. Two open requests of the same method couldn't be told apart.
  parameters.set("requestId", method);
  parameters.set("userId", id_);
  parameters.set("sessionId", session_);
  lobby_.sendTextMessage(platform::json::write(parameters));
}

void Guest::hearLobby(const Value& answer) {
  const QString method = answer["requestId"].toText();
  const Value& result = answer["result"];
  // On failure, `result` holds the reason instead of the data, so nothing below may read it.
  if (!answer["success"].toFlag()) return reports_.failed(method + ": " + result.toText());
  if (method == "registerPlayerNew") {
    id_ = result["userId"].toText();
    session_ = result["sessionId"].toText();
    reports_.left();
  } else if (method == "enterCube") {
    enterRoom(result);
  } else if (method == "getCubes_V2") {
    hearBalance(result["player"]["chips"].toInt());
    reports_.left();
  }
}

void Guest::enter(int tableId) {
  ask("enterCube", Value::object({{"cubeId", "2"}, {"tableId", tableId}}));
}

void Guest::enterRoom(const Value& room) {
  // Kept until the room has answered the connection test, because only then does `hearRoom` send
  // them with the request to join.
  joinParameters_ = room["grs_params"];
  joinParameters_.set("roomId", room["roomId"]);
  room_.open(QUrl("ws://" + room["gameRoomServer"].toText() + "/websocket"));
}

// First asks without accepting a price. If the room refuses, `hearRoom` asks again and accepts.
void Guest::leave() { tellRoom("leaveRoom", Value::object({{"acceptConditions", false}})); }

void Guest::tellRoom(const char* name, const Value& fields) {
  fields.set("template", name);
  fields.set("userId", id_);
  fields.set("sessionId", session_);
  room_.sendTextMessage(platform::json::write(fields));
}

void Guest::hearRoom(const Value& message) {
  const QString name = message["template"].toText();
  if (name == "testConnection") {
    tellRoom("JOINROOM", joinParameters_);
  } else if (name == "definitions") {
    referee_.setOrder(message["cards"]);
    ante_ = message["tableDefinition"]["ante"].toInt();
  } else if (name == "players") {
    for (const Value& player : message["players"].items()) {
      // Takes over the room's figure as the start of the guest's own count; it isn't compared with
      // the old one.
      if (player["id"].toText() == id_) chips_ = player["chips"].toInt();
    }
  } else if (name == "gameStart") {
    firstPlay_ = true;
    table_.clear();
    // The ante is paid at the start, and the scores later contain the antes. With an ante of 100,
    // a guest who scores 400 is 300 up, and one who scores 0 is 100 down.
    chips_ -= ante_;
  } else if (name == "cards") {
    hand_ = idsOf(message["cards"]);
  } else if (name == "turn") {
    hearTurn(message);
  } else if (name == "play") {
    table_ = idsOf(message["cards"]);
    // Anyone's play ends the opening, not only the guest's own.
    firstPlay_ = false;
  } else if (name == "clearTable") {
    table_.clear();
  } else if (name == "MakeAction" && !message["errors"].isNone()) {
    reports_.failed("An offered play is refused: " + message["errors"].toText());
  } else if (name == "onPlayerLevelUp") {
    while (level_ < message["level"].toInt()) levelChips_ += 100 * ++level_;
  } else if (name == "scores") {
    hearScores(message["scores"]);
  } else if (name == "onPlayerChipsChange") {
    // Compared before the chips for new levels are added, as this balance doesn't contain them
    // yet. A rise from level 2 to 4 has collected 300 + 400 = 700, which the next balance must
    // include.
    hearBalance(message["newValue"].toInt());
    // The chips for a new level come next, in a message of their own.
    chips_ += std::exchange(levelChips_, 0);
  } else if (name == "phaseEnd") {
    reports_.finishedGame();
  } else if (name == "kicked") {
    reports_.failed("Sent away: " + message["message"].toText());
  } else if (name == "leaveRoom") {
    // Leaving has a price if the next game has begun: accepts it.
    leaving_ = message["success"].toFlag();
    if (!leaving_) return tellRoom("leaveRoom", Value::object({{"acceptConditions", true}}));
    // The price of leaving must be taken off before the room closes, because the closing makes the
    // guest ask the lobby for his balance.
    chips_ -= message["chipsCredit"].toInt();
    room_.close();
  }
}

void Guest::hearTurn(const Value& turn) {
  if (turn["player"].toText() != id_) return;
  const Value& offers = turn["combinations"];
  // The offers are checked against the guest's own record of his hand and the table. Until the
  // first play of a game, the referee is also given the card c3.
  const QString problem =
      referee_.check(offers, hand_, table_, firstPlay_ ? QString("c3") : QString());
  if (!problem.isEmpty()) return reports_.failed(problem);
  QList<Value> sets;
  // Puts the sets of all kinds into one list, so that each set is equally likely to be played.
  for (const QString& kind : offers.keys()) sets.append(offers[kind].items());
  const bool mayPass = turn["canPass"].isAbsent() || turn["canPass"].toFlag();
  const Value action = Value::object({{"turn", turn["turn"]}});
  // Passes if nothing is offered, and otherwise in one of five turns on average, if passing is
  // allowed. A missing `canPass` counts as allowed.
  if (sets.isEmpty() || (mayPass && random_.bounded(5) == 0)) {
    action.set("action", "pass");
  } else {
    action.set("action", "play");
    action.set("cards", sets[random_.bounded(sets.size())].toText());
  }
  tellRoom("MakeAction", action);
}

void Guest::hearScores(const Value& scores) {
  int sum = 0;
  for (const Value& score : scores.items()) {
    sum += score["chips"].toInt();
    if (score["player"].toText() == id_) chips_ += score["chips"].toInt();
  }
  // The scores share out exactly what was paid in: with an ante of 50 and four players they must
  // add up to 200.
  if (sum != ante_ * scores.size()) {
    reports_.failed(QString("The results add up to %1 chips, not to the antes").arg(sum));
  }
}

void Guest::hearBalance(int chips) {
  // Only compares: `chips_` keeps the guest's own count even when the server names another.
  if (chips != chips_) {
    reports_.failed(QString("The balance is %1 instead of %2").arg(chips).arg(chips_));
  }
}
