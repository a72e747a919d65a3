#pragma once

#include "platform/PerRun.h"

namespace kit::brisloTutorialModule {

// The only object of a class in a run, made on first use.
template <class T>
T& single() {
  static platform::PerRun<platform::Ref<T>> instance;
  if (!*instance) *instance = platform::make<T>();
  return **instance;
}

}  // namespace kit::brisloTutorialModule
