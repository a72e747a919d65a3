#pragma once

#include <functional>
#include <string>
#include <utility>

namespace bench {

// What is measured, and what it is compared with. The functions own all that they use.
struct Case {
  std::function<void()> work;
  // If empty, a fixed piece of arithmetic that takes some 50 microseconds.
  std::function<void()> reference = {};
};

// Adds a case to the table. `make` is called in a new `Runtime` with a stepped clock:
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

// Starts the client kit with the game's own settings, for cases that need it.
void startKit();

}  // namespace bench
