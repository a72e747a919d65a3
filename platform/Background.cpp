/*
 * Runs jobs off the main thread in two pools: one keeps their order and can report back, the other
 * spreads them over several threads. A `then` waits in `waiting_` under a number; the job's thread
 * posts back only that number, and `finish` looks it up.
 */
#include "platform/Background.h"

#include <QHash>
#include <QObject>
#include <QThread>
#include <QThreadPool>

#include "platform/PerRun.h"
#include "platform/Uncaught.h"

namespace platform {

namespace {

class Worker : public QObject {
 public:
  // A single thread is what keeps the jobs in order.
  Worker() { thread_.setMaxThreadCount(1); }
  ~Worker() override {
    // Drops the jobs that have not started, then waits for the running one, which still uses
    // `this`.
    thread_.clear();
    thread_.waitForDone();
  }

  bool isBusy() const { return !waiting_.isEmpty(); }
  void add(const std::function<void()>& job, const std::function<void()>& then) {
    if (!then) return thread_.start(job);
    // `then` may refer to an `Object`, so it never leaves the main thread.
    waiting_.insert(++last_, then);
    thread_.start([this, job, number = last_] {
      job();
      QMetaObject::invokeMethod(
          this, [this, number] { finish(number); }, Qt::QueuedConnection);
    });
  }

 private:
  // `take` removes the entry first, so `isBusy` no longer counts a `then` while it runs.
  void finish(int number) { guarded(waiting_.take(number)); }

  QHash<int, std::function<void()>> waiting_;
  int last_ = 0;
  QThreadPool thread_;
};

PerRun<Worker> worker;

struct Helpers {
  // One core is the main thread's.
  Helpers() { threads.setMaxThreadCount(std::max(QThread::idealThreadCount() - 1, 1)); }
  ~Helpers() { threads.clear(); }

  QThreadPool threads;
};

PerRun<Helpers> helpers;

}  // namespace

void inBackground(const std::function<void()>& job, const std::function<void()>& then) {
  worker->add(job, then);
}

bool isBusyInBackground() { return worker->isBusy(); }

void aside(const std::function<void()>& job) { helpers->threads.start(job); }

}  // namespace platform
