#pragma once

#include <QObject>
#include <functional>
#include <map>

namespace localserver {

// The time and the timers of the lobby and the rooms. Tests can advance it by hand.
class Clock {
 public:
  using Call = std::function<void()>;

  virtual ~Clock() = default;
  // Milliseconds since 1970.
  virtual qint64 now() const = 0;
  // Calls `call` once after the delay, never from within `after`. Each owner has one pending call:
  // a new one replaces it, and an owner must call `forget` before it ends.
  virtual void after(const void* owner, int milliseconds, Call call) = 0;
  virtual void forget(const void* owner) = 0;
};

class SystemClock : public Clock {
 public:
  qint64 now() const override;
  void after(const void* owner, int milliseconds, Call call) override;
  void forget(const void* owner) override;

 private:
  struct Waiting {
    std::unique_ptr<QObject> link;
    Call call;
  };
  std::map<const void*, Waiting> waiting_;
};

class SteppedClock : public Clock {
 public:
  qint64 now() const override { return now_; }
  void after(const void* owner, int milliseconds, Call call) override;
  void forget(const void* owner) override { waiting_.erase(owner); }

  // Advances the time and makes all calls that fall due, in their order.
  void step(qint64 milliseconds);

 private:
  struct Waiting {
    qint64 due;
    qint64 order;
    Call call;
  };
  std::map<const void*, Waiting> waiting_;
  qint64 now_ = 1'450'000'000'000;
  qint64 order_ = 0;
};

}  // namespace localserver
