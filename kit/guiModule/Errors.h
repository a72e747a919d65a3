/*
 * Defines two exceptions for the framework, each of which adds a numeric id, 0 by default, to the
 * message that the platform's error type carries.
 */
#pragma once

#include "platform/Error.h"

namespace kit::guiModule {

class SingletonInstanciationError : public platform::Error {
 public:
  explicit SingletonInstanciationError(
      const QString& message = "Cannot instantiate singleton class", int errorId = 0)
      : Error(message), errorId(errorId) {}
  const int errorId;
};

class BrisloError : public platform::Error {
 public:
  explicit BrisloError(const QString& message = {}, int errorId = 0)
      : Error(message), errorId(errorId) {}
  const int errorId;
};

}  // namespace kit::guiModule
