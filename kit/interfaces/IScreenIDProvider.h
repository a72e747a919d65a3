/*
 * Lets code ask for the current screen's id through an interface.
 */
#pragma once

#include <QString>

namespace kit::interfaces {

class IScreenIDProvider {
 public:
  virtual ~IScreenIDProvider() = default;
  virtual QString currentScreenID() const = 0;
};

}  // namespace kit::interfaces
