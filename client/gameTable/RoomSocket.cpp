#include "client/gameTable/RoomSocket.h"

namespace der2::gameTable {

namespace {
// Together less than the half minute after which a player wants to know.
constexpr double kQuiet = 20000;
constexpr double kAnswer = 8000;
}  // namespace

RoomSocket::RoomSocket() {
  for (const QString& sign : {rest::IncomingMessageEvent::NAME, ALIVE})
    addEventListener(sign, callback(this, &RoomSocket::listen));
}

void RoomSocket::connect(const QString& url, const QString& mode) {
  GameServerSocket::connect(url, mode);
  listen();
}

void RoomSocket::close() {
  platform::cancel(std::exchange(patience_, 0));
  GameServerSocket::close();
}

void RoomSocket::listen() {
  platform::cancel(patience_);
  patience_ = platform::after(kQuiet, callback(this, &RoomSocket::askForSign));
}

void RoomSocket::askForSign() {
  if (!connected()) return giveUp();
  ping();
  patience_ = platform::after(kAnswer, callback(this, &RoomSocket::giveUp));
}

void RoomSocket::giveUp() {
  const bool wasOpen = connected();
  sayNoFarewell();
  close();
  // A line that never opened closes without a word.
  if (!wasOpen) dispatchEvent(DISCONNECTED);
}

}  // namespace der2::gameTable
