#pragma once

#include "client/gameElements/LocalizedAnimation.h"

namespace der2::gameTable {

// Plays animations one after the other. Sends "idle" when none is left.
class AnimationsQueue : public platform::EventDispatcher {
 public:
  inline static const QString IDLE = QStringLiteral("idle");
  using Animation = Ref<gameElements::IAnimation>;

  void addAnimation(const Animation& animation);
  // Stops the current animation, drops the others and sends "idle", even if there was none.
  void clear();

 private:
  void playNext();

  Animation current_;
  QList<Animation> waiting_;
};

}  // namespace der2::gameTable
