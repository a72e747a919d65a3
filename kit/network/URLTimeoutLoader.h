#pragma once

#include "platform/Clock.h"
#include "platform/net/HttpLoader.h"

namespace kit::network {

// Loads an address in several attempts. One that fails, or outlasts the time-out, is followed by
// the next at once. Every event of the running attempt is sent on from here. It lives until its
// load has ended.
class URLTimeoutLoader : public platform::EventDispatcher {
 public:
  using Printout = std::function<void(const QString&)>;

  // The time-out in milliseconds; -1 attempts have no end.
  explicit URLTimeoutLoader(const QString& address, int timeout = 1000, int attempts = -1);

  // `exhausted` is called once no attempt is left.
  void load(const QString& address = {}, const platform::Callback& exhausted = {});
  void interrupt();
  int retriesLeft() const { return retriesLeft_; }
  // The running attempt, with the body once that is complete.
  const platform::Ref<platform::HttpLoader>& loader() const { return loader_; }
  // Gets a line for each attempt and each failure, without the address's query.
  void setPrintout(const Printout& printout) { printout_ = printout; }

 private:
  void attempt();
  void pass(platform::Event& event);
  void complete(platform::Event& event);
  void fail(platform::Event& event);
  void giveUp();
  void print(const QString& text) const;

  QString address_;
  int timeout_;
  int retriesLeft_;
  platform::Callback exhausted_;
  Printout printout_;
  platform::Ref<platform::HttpLoader> loader_;
  platform::TimerHandle timer_ = 0;
};

}  // namespace kit::network
