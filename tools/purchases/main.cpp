// Buys in the real game, each time with some trouble. Fails if a payment is lost or booked twice.

#include <QElapsedTimer>
#include <QGuiApplication>
#include <QRandomGenerator>
#include <array>
#include <cstdio>

#include "platform/Error.h"
#include "tools/Count.h"
#include "tools/purchases/Customer.h"

namespace {

using Blow = Trouble::Blow;

constexpr char kUsage[] =
    "purchases                    each trouble once\n"
    "       purchases NUMBER [SEED]      NUMBER purchases, each with a random trouble and moment";

// The order is name, store, fault, blow. What is left out keeps its default, so the first entry is
// a purchase without trouble.
constexpr std::array kTroubles{
    Trouble{"none"},
    Trouble{"the player cancels", "cancelled"},
    Trouble{"the store fails", "fails"},
    Trouble{"the store is silent", "silent"},
    Trouble{"the store answers twice", "twice"},
    Trouble{"the store takes its time", "pending"},
    Trouble{"the order fails", "succeeds", "lobby:placeGoogleOrder=1*cut"},
    Trouble{"cut off before the booking", "succeeds", "lobby:confirmGoogleOrder=1*cut"},
    Trouble{"cut off after the booking", "succeeds", "lobby:confirmGoogleOrder=1*lost"},
    Trouble{"the server is silent", "succeeds", "lobby:confirmGoogleOrder=1*silence"},
    Trouble{"the server refuses", "succeeds", "lobby:confirmGoogleOrder=1*error:BadRequest"},
    Trouble{"the game is killed", "succeeds", "", Blow::GameKilled},
    Trouble{"the game is killed while the store is silent", "silent", "", Blow::GameKilled},
    Trouble{"the server is killed", "succeeds", "", Blow::ServerKilled},
    Trouble{"the packages are loaded again", "succeeds", "", Blow::Reload},
    Trouble{"the player buys it twice", "succeeds", "", Blow::BuysSame},
    Trouble{"the player buys it again while it is pending", "pending", "", Blow::BuysSame},
    Trouble{"the player also buys something else", "succeeds", "", Blow::BuysOther},
    Trouble{"the player buys something else while the store is silent", "silent", "",
            Blow::BuysOther},
};

// Used as an upper bound that is itself excluded: random moments run from 0 to 13.
constexpr int kMessages = 14;  // messages of a whole purchase
constexpr int kAtOnce = 10;    // purchases between two looks at the balance
constexpr double kShort = 6;   // seconds until a pending payment has gone through
constexpr double kLong = 65;   // seconds until a silent connection was given up and replaced

struct Purchase {
  Trouble trouble;
  int package;
  int moment;
  double seconds;
};

QList<Purchase> eachTrouble() {
  QList<Purchase> purchases;
  // The packages go round from 11 to 16, so the seventh trouble gets 11 again. exchange() hands
  // out the current number and stores the next.
  int package = 11;
  for (const Trouble& trouble : kTroubles)
    purchases += {trouble, std::exchange(package, package == 16 ? 11 : package + 1), 3, kShort};
  return purchases;
}

QList<Purchase> anyTroubles(int number, quint32 seed) {
  // The same number and seed give the same purchases, so a failed run can be repeated.
  QRandomGenerator generator(seed);
  const auto random = [&](std::size_t below) { return generator.bounded(static_cast<int>(below)); };
  const std::array packages{11, 12, 13, 14, 15, 16, 21, 22, 23, 24, 25, 26, 27, 28};
  QList<Purchase> purchases;
  for (int i = 0; i < number; ++i) {
    const Trouble& trouble = kTroubles[random(kTroubles.size())];
    const int package = packages[random(packages.size())];
    // Braces evaluate from left to right, so the moment is drawn before the seconds. Another order
    // of the draws would change what a seed stands for. random(10) gives 0 about once in ten
    // times, and only then is the long time used.
    purchases += {trouble, package, random(kMessages), random(10) ? kShort : kLong};
  }
  return purchases;
}

}  // namespace

int main(int argc, char** argv) {
  // Must be set before the application object is made, because Qt chooses its platform there. The
  // run then needs no screen, and SDL no sound device.
  qputenv("QT_QPA_PLATFORM", "offscreen");
  qputenv("SDL_AUDIODRIVER", "dummy");
  const QGuiApplication application(argc, argv);
  const int number = countAsked(1, 0, kUsage);
  // Without a number, or with 0, each trouble comes once. The seed is 1 if none is given, and 0 if
  // it can't be read as a number.
  const QList<Purchase> purchases =
      number ? anyTroubles(number, QCoreApplication::arguments().value(2, "1").toUInt())
             : eachTrouble();
  QElapsedTimer time;
  time.start();
  // One customer makes all the purchases, so something still pending from one can reach into the
  // next.
  Customer customer;
  for (int i = 0; i < purchases.size(); ++i) {
    const auto& [trouble, package, moment, seconds] = purchases[i];
    // Printed before the purchase starts, so the last line shows how far a failed run came.
    std::fprintf(stderr, "%d: %s, package %d, %d messages\n", i + 1, trouble.name, package, moment);
    try {
      customer.buy(QString::number(package), trouble, moment, seconds);
      // The 19 troubles are checked after the tenth and the last. An error from a check can
      // therefore stem from any purchase since the previous check, not just from the one printed
      // last.
      if (i % kAtOnce == kAtOnce - 1 || i == purchases.size() - 1) customer.check();
    } catch (const platform::Error& error) {
      std::fprintf(stderr, "%s\n", qUtf8Printable(error.message()));
      return 1;
    }
  }
  std::printf("%d purchases: all well, %.1f s\n", static_cast<int>(purchases.size()),
              time.elapsed() / 1000.0);
  return 0;
}
