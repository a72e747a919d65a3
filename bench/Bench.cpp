// Measures every case against its reference, and prints a table.
//
//   bench [PART OF A NAME]

#include "bench/Bench.h"

#include <QGuiApplication>
#include <QTemporaryDir>
#include <algorithm>
#include <cstdio>
#include <ctime>
#include <string_view>
#include <vector>

#include "kit/rireveVuredInitiator/Brislo.h"
#include "platform/Runtime.h"

namespace bench {

namespace {

struct Named {
  const char* name;
  double limit;
  std::function<Case()> make;
};

std::vector<Named>& cases() {
  static std::vector<Named> all;
  return all;
}

// The processor time of all threads: time on the clock would depend on how many cores are free.
double microseconds(const std::function<void()>& work, int times) {
  const std::clock_t start = std::clock();
  for (int i = 0; i < times; ++i) work();
  return 1e6 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC / times;
}

// How often to repeat, so that one measurement lasts long enough for the system's clock.
int repetitions(const std::function<void()>& work) {
  constexpr double kLeast = 2000;
  work();  // the first call fills the caches
  int times = 1;
  while (microseconds(work, times) * times < kLeast) times *= 2;
  return times;
}

double median(std::vector<double> values) {
  std::sort(values.begin(), values.end());
  return values[values.size() / 2];
}

void standardWork() {
  volatile unsigned sum = 0;
  for (unsigned i = 0; i < 50000; ++i) sum = sum * 31 + i;
}

// Work and reference take turns, and the median of the pairs' ratios counts: other load on the
// machine affects both alike.
bool measure(const Named& entry) {
  constexpr int kPairs = 41;
  const QTemporaryDir storage;
  platform::Runtime::Options options;
  options.storage = storage.path();
  options.log = storage.filePath("log");
  options.steppedClock = true;
  const platform::Runtime runtime(options);
  const Case made = entry.make();
  const std::function<void()> reference = made.reference ? made.reference : standardWork;
  const int times = repetitions(made.work);
  const int referenceTimes = repetitions(reference);
  std::vector<double> taken;
  std::vector<double> ratios;
  for (int i = 0; i < kPairs; ++i) {
    const double other = microseconds(reference, referenceTimes);
    taken.push_back(microseconds(made.work, times));
    ratios.push_back(taken.back() / other);
  }
  const double ratio = median(ratios);
  const bool holds = entry.limit <= 0 || ratio <= entry.limit;
  std::printf("%-52s %12.2f %10.3f", entry.name, median(taken), ratio);
  if (entry.limit > 0) std::printf(" %8.2f%s", entry.limit, holds ? "" : "  too slow");
  std::printf("\n");
  std::fflush(stdout);
  return holds;
}

}  // namespace

Entry::Entry(const char* name, double limit, const std::function<Case()>& make) {
  cases().push_back({name, limit, make});
}

void startKit() {
  platform::Runtime& run = platform::Runtime::current();
  bool ready = false;
  kit::rireveVuredInitiator::Brislo::init(&run.stage(), "settings.xml",
                                          platform::callback([&] { ready = true; }), "CUSTOM",
                                          {"BrisloGuiModule"});
  run.stepUntil([&] { return ready; });
}

}  // namespace bench

int main(int argc, char** argv) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  qputenv("SDL_AUDIODRIVER", "dummy");
  const QGuiApplication application(argc, argv);
  const std::string_view part = argc > 1 ? argv[1] : "";
  std::printf("%-52s %12s %10s %8s\n", "", "microseconds", "ratio", "limit");
  bool allHold = true;
  for (const bench::Named& entry : bench::cases()) {
    if (std::string_view(entry.name).find(part) == std::string_view::npos) continue;
    allHold = bench::measure(entry) && allHold;
  }
  return allHold ? 0 : 1;
}
