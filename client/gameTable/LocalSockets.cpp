/*
 * Stands in for the game server with two connectors that send nothing out. One merely reports
 * being connected or disconnected shortly after it was asked to. The other replays a log:
 * connect() loads it, parse() turns its incoming lines into a queue of timed messages, and
 * deliver() passes on one message and schedules the next. The keys and the status text work only
 * after setStage().
 */
#include "client/gameTable/LocalSockets.h"

#include <QRegularExpression>
#include <algorithm>

#include "devlibs/logger/Logger.h"
#include "platform/Json.h"
#include "platform/Numbers.h"

namespace der2::gameTable {

namespace {
constexpr double kAnswer = 100;  // milliseconds until "connected" and "disconnected"
constexpr int kSpeed = 500;
constexpr int kFastest = 50;
constexpr double kStatusTime = 500;
}  // namespace

Ref<logger::LoggerChannel> ManualSocket::log() const {
  return logger::Logger::getChannel("manual_socket");
}

// connected() is true at once, but the event follows 100 ms later, so the caller can still add
// listeners after this call.
void ManualSocket::connect(const QString&, const QString&) {
  connected_ = true;
  platform::after(kAnswer, callback(this, [this] { dispatchEvent(CONNECTED); }));
}

void ManualSocket::close() {
  // A second close, or one before connect(), sends no event.
  if (!std::exchange(connected_, false)) return;
  platform::after(kAnswer, callback(this, [this] { dispatchEvent(DISCONNECTED); }));
}

// A speed of 0 or less selects the default of 500 ms.
ReplaySocket::ReplaySocket(const QString& logUrl, int startLine, int endLine, int speed)
    : logUrl_(logUrl),
      startLine_(startLine),
      endLine_(endLine),
      speed_(speed > 0 ? speed : kSpeed) {}

ReplaySocket::~ReplaySocket() {
  platform::cancel(next_);
  platform::cancel(hiding_);
  if (status_ && stage_) stage_->removeChild(status_);
}

Ref<logger::LoggerChannel> ReplaySocket::log() const {
  return logger::Logger::getChannel("replay");
}

void ReplaySocket::setStage(const Ref<platform::Stage>& stage) {
  stage_ = stage;
  stage->addEventListener("keyDown", callback(this, &ReplaySocket::onKey));
}

void ReplaySocket::connect(const QString&, const QString&) {
  loader_ = make<platform::HttpLoader>();
  loader_->addEventListener("complete", callback(this, &ReplaySocket::parse));
  loader_->load(logUrl_);
}

void ReplaySocket::close() {
  platform::cancel(std::exchange(next_, 0));
  platform::after(kAnswer, callback(this, [this] { dispatchEvent(DISCONNECTED); }));
}

void ReplaySocket::parse() {
  QStringList lines = loader_->data().split(u'\n');
  if (startLine_ > 0) {
    const qsizetype last = endLine_ > 0 ? endLine_ : lines.size();
    // Start 10 and end 20 skip 9 lines and take 11, so both ends are included. An end of 0 reads
    // to the last line.
    lines = lines.mid(startLine_ - 1, last - startLine_ + 1);
  }
  // Only incoming messages (`in <<`) match. Other text, such as a date, may stand before the
  // hours.
  static const QRegularExpression form(
      QStringLiteral(
          R"(^\[websocket\] \[[^\]]*?(\d+):(\d+):(\d+)\.(\d+)\] \[[^\]]*\] in << (.*)$)"),
      QRegularExpression::CaseInsensitiveOption);
  for (const QString& line : std::as_const(lines)) {
    const QRegularExpressionMatch match = form.match(line.trimmed());
    if (!match.hasMatch()) continue;
    // The time 01:02:03.456 becomes ((1 * 60 + 2) * 60 + 3) * 1000 + 456 = 3723456 ms.
    const auto part = [&](int index) { return match.captured(index).toLongLong(); };
    try {
      // The logs have apostrophes in place of backslashes.
      messages_.append({((part(1) * 60 + part(2)) * 60 + part(3)) * 1000 + part(4),
                        platform::json::parse(match.captured(5).replace(u'\'', u'\\'))});
    } catch (const platform::Error& error) {
      // A body that can't be parsed costs only its own line; the replay goes on with the rest.
      log()->warning(error.message());
    }
  }
  // Messages of the same millisecond keep their order from the log, and no gap computed in
  // deliver() is negative.
  std::ranges::stable_sort(messages_, {}, &Message::time);
  paused_ = false;
  dispatchEvent(CONNECTED);
  schedule(kAnswer);
}

void ReplaySocket::schedule(double milliseconds) {
  platform::cancel(next_);
  next_ = platform::after(milliseconds, callback(this, &ReplaySocket::deliver));
}

void ReplaySocket::deliver() {
  next_ = 0;
  if (messages_.isEmpty()) return;
  const Message message = messages_.takeFirst();
  if (!paused_ && !messages_.isEmpty()) {
    // At speed 500, a gap of 3000 ms is cut to 500, while one of 120 ms stays. The timer is set
    // before the message is handled, so a handler that closes the connection can still cancel it.
    schedule(std::min<double>(speed_, messages_.first().time - message.time));
  }
  incommingMessage(message.body);
}

void ReplaySocket::setPaused(bool paused) {
  paused_ = paused;
  // The timer is dropped when resuming too, so the caller must then call deliver() to restart the
  // chain.
  platform::cancel(std::exchange(next_, 0));
  show(paused ? "pause" : "play");
}

// A timer already running keeps its delay. The text shows 1000 / speed, so 500 ms appear as 2.
void ReplaySocket::setSpeed(int speed) {
  speed_ = speed;
  show("speed: " + platform::toText(1000.0 / speed));
}

void ReplaySocket::onKey(const platform::KeyEvent& event) {
  using namespace platform::keys;
  // From 500, repeated presses give 250, 125, 62 and then the limit of 50.
  if (event.keyCode() == kUp) setSpeed(std::max(kFastest, speed_ / 2));
  if (event.keyCode() == kDown) setSpeed(speed_ * 2);
  if (event.keyCode() == kSpace) {
    setPaused(!paused_);
    if (!paused_) deliver();
  }
  if (event.keyCode() == kRight) {
    // Pausing drops the pending timer, so a press delivers no more than one message.
    if (!paused_) setPaused(true);
    deliver();
  }
}

void ReplaySocket::show(const QString& status) {
  if (!stage_) return;
  if (!status_) {
    status_ = make<platform::TextField>();
    status_->setDefaultFormat({"_sans", 50, 0xFFFFFF, {}, {}, {}});
    status_->setAutoSize("left");
    status_->setTakesPointer(false);
    status_->setFilters({platform::Glow{0, 1, 10, 10, 3}});
    stage_->addChild(status_);
  }
  status_->setHtmlText(status.toUpper());
  // The field takes its size from the text, so it can be centred only once the text is set.
  status_->setX((stage_->width() - status_->width()) / 2);
  status_->setY((stage_->height() - status_->height()) / 2);
  status_->setVisible(true);
  platform::cancel(hiding_);
  hiding_ = platform::after(kStatusTime, callback(this, [this] { status_->setVisible(false); }));
}

}  // namespace der2::gameTable
