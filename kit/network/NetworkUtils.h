#pragma once

#include <QString>

namespace kit::network {

class NetworkUtils {
 public:
  // The address of the first network interface; empty where there is none. All zeros, as the
  // machine's line to itself has it, tells no device from another and counts as none.
  static QString getHardwareID();
  // Whether a wireless, mobile or local line is active.
  static bool isOnline();
};

}  // namespace kit::network
