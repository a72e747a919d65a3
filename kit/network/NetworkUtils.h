#pragma once

#include <QString>

namespace kit::network {

class NetworkUtils {
 public:
  // The hardware address of the first network interface. Empty if there is none, or if it is all
  // zeros as for the loopback interface.
  static QString getHardwareID();
  // Whether a wireless, mobile or local connection is active.
  static bool isOnline();
};

}  // namespace kit::network
