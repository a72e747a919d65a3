// Feeds every reader of outside input with damaged examples. If a reader crashes, hangs or throws
// anything but an `Error`, the input is saved to a file, and the program fails.

#include <unistd.h>

#include <QElapsedTimer>
#include <QFile>
#include <QGuiApplication>
#include <QTemporaryDir>
#include <csignal>
#include <cstdio>
#include <random>

#include "Readers.h"
#include "platform/Error.h"
#include "platform/Runtime.h"
#include "tools/Count.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/common_interface_defs.h>

// Without this, the input of an uncaught exception or a failed assertion would be lost.
extern "C" const char* __asan_default_options() { return "handle_abort=1"; }
#endif

namespace {

constexpr unsigned kLongest = 20;  // seconds for one input

// Global, as is `input`, because the signal handler and the sanitizer's callback get no arguments
// of their own and must still know what was being read.
const char* readerName = "";
QByteArray input;

// Also called by the sanitizer when the program crashes.
void saveInput() {
  const QByteArray path = QByteArray("fuzz-") + readerName + ".input";
  if (FILE* file = std::fopen(path.constData(), "wb")) {
    std::fwrite(input.constData(), 1, static_cast<std::size_t>(input.size()), file);
    std::fclose(file);
  }
  std::fprintf(stderr, "%s: the input is in %s\n", readerName, path.constData());
}

// Makes inputs that are wrong in a few places but still close to valid, so that they get past a
// reader's first checks. All choices come from one seeded generator.
class Damage {
 public:
  explicit Damage(unsigned seed) : random_(seed) {}

  QByteArray of(const std::vector<QByteArray>& examples) {
    QByteArray data = examples[upTo(examples.size())];
    // One to six changes, each made to the result of the one before.
    for (std::size_t i = 0, count = 1 + upTo(6); i < count; ++i) change(data, examples);
    return data;
  }

 private:
  // A number from 0 to `count` - 1. For a count of 0 it gives 0 instead of dividing by zero.
  std::size_t upTo(std::size_t count) { return count ? random_() % count : 0; }

  void change(QByteArray& data, const std::vector<QByteArray>& examples) {
    static const std::vector<QByteArray> kNasty = {"-1",
                                                   "99999999999",
                                                   "1e999",
                                                   "NaN",
                                                   QByteArray(1, '\0'),
                                                   "\xff\xff\xff\xff",
                                                   "\xed\xa0\x80",
                                                   "..",
                                                   "/",
                                                   "<",
                                                   "&#",
                                                   "\"",
                                                   "{",
                                                   QByteArray(300, '['),
                                                   QByteArray(300, '<')};
    // May equal the size, so that pieces can also be added at the end. Changing a byte has to
    // exclude that position, as the first case does.
    const auto at = static_cast<qsizetype>(upTo(static_cast<std::size_t>(data.size()) + 1));
    const auto length = static_cast<qsizetype>(upTo(20));
    switch (upTo(6)) {
      case 0:
        if (at < data.size()) data[at] = static_cast<char>(random_());
        break;
      case 1:
        data.remove(at, length);
        // Removes up to 19 bytes, or fewer at the end: from 10 bytes, with `at` 8 and `length` 5,
        // only the last two go.
        break;
      case 2:
        // Repeats a piece right in front of itself.
        data.insert(at, data.mid(at, length));
        break;
      case 3:
        data.truncate(at);
        // With `at` 0 nothing is left, so readers must also cope with empty input.
        break;
      case 4:
        data.insert(at, kNasty[upTo(kNasty.size())]);
        break;
      default:
        // Puts a whole example into the middle of another, which gives nested or doubled
        // documents.
        data.insert(at, examples[upTo(examples.size())]);
    }
  }

  std::mt19937 random_;
};

// Returns how many inputs the reader got.
int feed(const Reader& reader, double seconds, Damage& damage) {
  readerName = reader.name;
  int count = 0;
  QElapsedTimer time;
  // The time is checked only between inputs, so the last one may run past the end.
  for (time.start(); static_cast<double>(time.elapsed()) < 1000 * seconds; ++count) {
    input = damage.of(reader.examples);
    // Replaces the alarm of the input before, so each input gets the full time.
    alarm(kLongest);
    try {
      reader.read(input);
    } catch (const platform::Error&) {
    }
  }
  // Otherwise the alarm of the last input could still go off after the reader has finished.
  alarm(0);
  return count;
}

}  // namespace

int main(int argc, char** argv) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  const QGuiApplication application(argc, argv);
  const int seconds = countAsked(1, 5, "tools/fuzz [SECONDS PER READER] [SEED]");
  const unsigned seed =
      argc > 2 ? static_cast<unsigned>(std::atol(argv[2])) : std::random_device()();
  const QTemporaryDir storage;
  platform::Runtime::Options options;
  options.storage = storage.path();
  options.steppedClock = true;
  // Readers find it through `Runtime::current()`, so it must live as long as they are fed. Its
  // storage folder is declared earlier and therefore outlives it.
  const platform::Runtime runtime(options);
#if __has_feature(address_sanitizer)
  __sanitizer_set_death_callback(saveInput);
#endif
  // The reader is still stuck in the middle of its work here, so the program leaves by `_exit`,
  // without running destructors or exit handlers.
  std::signal(SIGALRM, [](int) {
    std::fprintf(stderr, "%s takes more than %u seconds\n", readerName, kLongest);
    saveInput();
    _exit(1);
  });

  // Printed before the first input, so that it is known even after a crash. Given as the second
  // argument, it starts the same series of random choices.
  std::printf("seed %u\n", seed);
  Damage damage(seed);
  try {
    for (const Reader& reader : allReaders()) {
      const int count = feed(reader, seconds, damage);
      std::printf("%-8s %8d inputs\n", reader.name, count);
      std::fflush(stdout);
    }
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s: %s\n", readerName, error.what());
    saveInput();
    return 1;
  }
  return 0;
}
