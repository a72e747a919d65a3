#include "client/gameTable/RoomSocket.h"

namespace der2::gameTable {

namespace {
// When to ping the room, in milliseconds. Each ping wakes up a phone's radio. So a room that
// answers gets none, and a quiet room gets the first one soon and the others a little later.
constexpr double kAnswer = 1000;      // after a message to the room
constexpr double kQuiet = 6000;       // after a message from the room
constexpr double kLongQuiet = 10000;  // after the answer to a ping
constexpr double kPatience = 2000;    // from a ping until the table shows that it waits
// From the room's last sign. Shorter than the half minute that a player is willing to wait, but
// much longer than `kLongQuiet`, so that a connection may stand still for a while.
constexpr double kLongestSilence = 28000;
}  // namespace

RoomSocket::RoomSocket() {
  for (const QString& sign : {CONNECTED, rest::IncomingMessageEvent::NAME, ALIVE})
    addEventListener(sign, callback(this, &RoomSocket::listen));
}

void RoomSocket::close() {
  stopListening();
  GameServerSocket::close();
}

void RoomSocket::internalSendMessage(const Value& message) {
  GameServerSocket::internalSendMessage(message);
  if (!std::exchange(owesSign_, true)) askAfter(kAnswer);
}

void RoomSocket::listen(const platform::Event& sign) {
  stopListening();
  askAfter(sign.type() == ALIVE ? kLongQuiet : kQuiet);
  end_ = platform::giveUpAfter(kLongestSilence, callback(this, &RoomSocket::giveUp));
}

void RoomSocket::stopListening() {
  platform::cancel(next_);
  platform::cancel(end_);
  owesSign_ = false;
  setSilent(false);
}

void RoomSocket::askAfter(double milliseconds) {
  platform::cancel(next_);
  next_ = platform::after(milliseconds, callback(this, &RoomSocket::askForSign));
}

void RoomSocket::askForSign() {
  owesSign_ = true;
  ping();
  next_ = platform::after(kPatience, callback(this, [this] { setSilent(true); }));
}

void RoomSocket::setSilent(bool silent) {
  if (std::exchange(isSilent_, silent) != silent) dispatchEvent(SILENCE_CHANGED);
}

void RoomSocket::giveUp() {
  sayNoFarewell();
  close();
}

}  // namespace der2::gameTable
