#pragma once

#include "client/common/AbstractMediator.h"

namespace der2::tutorial {

// A welcome picture for scripts. It closes on a tap and sends "close".
class WelcomeScreen : public common::AbstractMediator {
 public:
  inline static const QString NAME = QStringLiteral("WelcomeScreen");

  explicit WelcomeScreen(const Ref<platform::Container>& parent)
      : AbstractMediator(NAME), parent_(parent) {}

  // Throws if the picture is missing.
  void show();
  void close();

 private:
  const Weak<platform::Container> parent_;
};

}  // namespace der2::tutorial
