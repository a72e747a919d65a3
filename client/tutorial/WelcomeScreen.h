#pragma once

#include "client/common/AbstractMediator.h"

namespace der2::tutorial {

// A picture that greets the player, for scripts. A tap closes it; sends "close".
class WelcomeScreen : public common::AbstractMediator {
 public:
  inline static const QString NAME = QStringLiteral("WelcomeScreen");

  explicit WelcomeScreen(const Ref<platform::Container>& parent)
      : AbstractMediator(NAME), parent_(parent) {}

  // Throws when there is no such picture.
  void show();
  void close();

 private:
  const Weak<platform::Container> parent_;
};

}  // namespace der2::tutorial
