#pragma once

#include "kit/guiModule/screens/IStrTransition.h"

namespace kit::guiModule::screens {

struct TransitionsTypes {
  inline static const QString FADE = QStringLiteral("FADE");
  inline static const QString SWEEP_DOWN = QStringLiteral("SWEEP_DOWN");
  inline static const QString SWEEP_LEFT = QStringLiteral("SWEEP_LEFT");
  inline static const QString SWEEP_RIGHT = QStringLiteral("SWEEP_RIGHT");
  inline static const QString SWEEP_UP = QStringLiteral("SWEEP_UP");
  // Not for the GPU layer.
  inline static const QString SKEW = QStringLiteral("SKEW");
  inline static const QString BOUNCE_DOWN = QStringLiteral("BOUNCE_DOWN");
  inline static const QString BOUNCE_LEFT = QStringLiteral("BOUNCE_LEFT");
  inline static const QString BOUNCE_RIGHT = QStringLiteral("BOUNCE_RIGHT");
  // Both mean no transition.
  inline static const QString NONE = QStringLiteral("NONE");
  inline static const QString FLIP_LEFT = QStringLiteral("FLIP_LEFT");
};

// Returns a new transition for a name, and an `ITransition` unchanged; null for everything else.
class ITransitionFactory {
 public:
  static platform::Ref<ITransition> transition(const platform::Value& nameOrTransition);
  // For the GPU layer; "SKEW" throws.
  static platform::Ref<IStrTransition> transition3D(const platform::Value& nameOrTransition);
};

}  // namespace kit::guiModule::screens
