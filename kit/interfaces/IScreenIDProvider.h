#pragma once

#include <QString>

namespace kit::interfaces {

// Whatever can tell which screen is shown.
class IScreenIDProvider {
 public:
  virtual ~IScreenIDProvider() = default;
  virtual QString currentScreenID() const = 0;
};

}  // namespace kit::interfaces
