#pragma once

#include <functional>
#include <string>
#include <utility>

namespace bench {

// What is measured, and what it is compared with. Everything that both use lives in the functions.
struct Case {
  std::function<void()> work;
  // Without one of its own: a fixed piece of arithmetic, some 40 microseconds long.
  std::function<void()> reference = {};
};

// Enters a case into the table, in a run of its own with a stepped clock:
//
//   const bench::Entry kMoves("200 moving pictures", 1.5, [] {
//     const auto scene = std::make_shared<Scene>(200);
//     return bench::Case{[scene] { scene->frame(); }, [scene] { scene->paintBare(); }};
//   });
//
// A case that takes more than `limit` times as long as its reference fails the run; 0: no limit.
class Entry {
 public:
  Entry(const char* name, double limit, const std::function<Case()>& make);
};

// For cases that need it; with the game's own settings.
void startKit();

}  // namespace bench
