/*
 * Runs one HttpLoader at a time under a timer and replaces it when it fails or takes too long.
 * Both cases pass through `giveUp` to `attempt`, which starts the next loader or calls
 * `exhausted`. Completion stops the timer and thereby the chain.
 */
#include "kit/network/URLTimeoutLoader.h"

namespace kit::network {

using platform::callback;
using platform::Event;

URLTimeoutLoader::URLTimeoutLoader(const QString& address, int timeout, int attempts)
    : address_(address), timeout_(timeout), retriesLeft_(attempts) {}

// An empty address keeps the present one. The attempts left are not refilled by a new load.
void URLTimeoutLoader::load(const QString& address, const platform::Callback& exhausted) {
  if (!address.isEmpty()) address_ = address;
  exhausted_ = exhausted;
  if (address_.isEmpty()) throw platform::Error("Cant load with an empty URLRequest");
  if (timeout_ <= 0) throw platform::Error("Timeout must be greater than 0");
  attempt();
}

void URLTimeoutLoader::interrupt() {
  platform::cancel(std::exchange(timer_, 0));
  if (const auto loader = std::exchange(loader_, nullptr)) loader->close();
}

void URLTimeoutLoader::attempt() {
  // Closes the previous loader and its timer, so two attempts never run side by side.
  interrupt();
  if (retriesLeft_ == 0) {
    if (const auto exhausted = std::exchange(exhausted_, {})) exhausted();
    return;
  }
  // With 3, the count falls to 2, 1 and 0 over three attempts, and the fourth call ends above. A
  // negative count is left as it is and never ends.
  if (retriesLeft_ > 0) --retriesLeft_;
  loader_ = platform::make<platform::HttpLoader>();
  for (const char* type : {"open", "status", "progress"}) {
    loader_->addEventListener(type, callback(this, &URLTimeoutLoader::pass));
  }
  loader_->addEventListener("complete", callback(this, &URLTimeoutLoader::complete));
  loader_->addEventListener("ioError", callback(this, &URLTimeoutLoader::fail));
  // The timer also keeps this object alive during the attempt.
  timer_ = platform::after(timeout_, callback(this, &URLTimeoutLoader::giveUp));
  print("Loading::\"" + address_.section(u'?', 0, 0) + '"');
  loader_->load(address_);
}

void URLTimeoutLoader::pass(Event& event) { dispatchEvent(event.clone()); }

void URLTimeoutLoader::complete(Event& event) {
  // `loader_` is kept, so that listeners can read the response from it.
  platform::cancel(std::exchange(timer_, 0));
  pass(event);
}

void URLTimeoutLoader::fail(Event& event) {
  // Passed on before `giveUp`, which drops the loader of this event.
  pass(event);
  giveUp();
}

void URLTimeoutLoader::giveUp() {
  print("Error Loading url \"" + address_.section(u'?', 0, 0) + '"');
  attempt();
}

void URLTimeoutLoader::print(const QString& text) const {
  if (printout_) printout_("[URLTimeoutLoader] >>" + text);
}

}  // namespace kit::network
