#pragma once

#include "platform/Clock.h"
#include "platform/net/HttpLoader.h"

namespace kit::network {

// Loads a URL in several attempts. If one fails or times out, the next begins at once. Forwards all
// events of the current attempt. Stays alive until the load has ended.
class URLTimeoutLoader : public platform::EventDispatcher {
 public:
  using Printout = std::function<void(const QString&)>;

  // `timeout` is in milliseconds. With -1 `attempts`, it never gives up.
  explicit URLTimeoutLoader(const QString& address, int timeout = 1000, int attempts = -1);

  // `exhausted` is called once no attempt is left.
  void load(const QString& address = {}, const platform::Callback& exhausted = {});
  void interrupt();
  int retriesLeft() const { return retriesLeft_; }
  // The current attempt, with the response once it is complete.
  const platform::Ref<platform::HttpLoader>& loader() const { return loader_; }
  // `printout` receives a line for each attempt and each failure, without the URL's query.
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
