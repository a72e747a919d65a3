#pragma once

#include <QTemporaryDir>
#include <array>
#include <memory>
#include <optional>

#include "tools/driver/OwnServer.h"
#include "tools/driver/Steps.h"

// What goes wrong for a while: the server has faults or restarts, or else there is no network.
struct Trouble {
  enum class Restart { None, Remembers, Forgets };

  const char* name;
  std::array<const char*, 2> faults;
  Restart restart = Restart::None;
};

constexpr std::array kTroubles{
    Trouble{"offline", {}},
    Trouble{"lost", {"lobby:*=1*lost", "room:*=1*lost"}},
    Trouble{"silent", {"lobby:*=silence", "room:*=silence"}},
    Trouble{"maintenance",
            {R"(lobby:*=with:{"result":{"maintenanceMode":true}})", "http:maintenance.php=raw:ON"}},
    Trouble{"restarted", {}, Trouble::Restart::Remembers},
    Trouble{"wiped", {}, Trouble::Restart::Forgets},
};

// A player who follows the steps, on a device and with a server of his own.
class Day {
 public:
  explicit Day(bool hasPhone);
  // Plays the steps, with the trouble from step `at` on. Throws an `Error` if the player gets no
  // explanation or no way back to the lobby, or loses something.
  void play(const std::vector<driver::Step>& steps, std::size_t at, const Trouble& trouble);

 private:
  platform::Runtime& start();
  void setOnline(bool online);
  void begin(const Trouble& trouble);
  void suffer(const std::vector<driver::Step>& steps, std::size_t at);
  // Closes whatever is in the way to the lobby.
  void goHome();
  void checkPurse();
  void checkButtons();
  // Whether the screen says what is wrong.
  bool tells() const;
  // Whether another turn of a game has come.
  bool playsOn();
  void follow(const QStringList& steps);

  const bool hasPhone_;
  const simulated::Phone phone_;
  driver::OwnServer server_;
  const QTemporaryDir device_;
  bool isOnline_ = true;
  double waitsSince_ = 0;
  int turn_ = 0;
  // The player was told what is wrong, or needs no explanation.
  bool isTold_ = false;
  std::unique_ptr<platform::Runtime> game_;
  std::optional<driver::Driver> player_;
};
