#pragma once

#include "kit/animator/Animator.h"
#include "kit/guiModule/gui/Interfaces.h"
#include "platform/Bitmap.h"
#include "platform/Clock.h"
#include "platform/Container.h"

namespace kit::brisloTutorialModule {

// An arrow that stands beside an object, points at it and jumps. Put it on the tutorial layer, then
// call `calcLocation`. It jumps until `destroy`.
class JumpingArrow : public platform::Container,
                     public guiModule::gui::IDestroyable,
                     public animator::IAdvanceable {
 public:
  // The side of the object on which it stands.
  inline static const QString TOP = QStringLiteral("TOP");
  inline static const QString BOTTOM = QStringLiteral("BOTTOM");
  inline static const QString LEFT = QStringLiteral("LEFT");
  inline static const QString RIGHT = QStringLiteral("RIGHT");

  // With 0 seconds it stays until `destroy`.
  explicit JumpingArrow(const platform::Ref<platform::DisplayObject>& object, double timeInSec = 0,
                        const QString& alignment = TOP, bool doubleSize = false,
                        const QString& text = {});

  // Converts a lesson's word for an arrow, such as "ArrowTop", to a side. Throws for other words.
  static QString parseLocation(const QString& location);
  void calcLocation();
  bool advance() override;
  void destroy() override;

 private:
  bool isUpright() const { return side_ == TOP || side_ == BOTTOM; }

  platform::Weak<platform::DisplayObject> object_;
  const QString side_;
  // The arrow with its label.
  platform::Ref<platform::Bitmap> picture_;
  QPointF rest_;
  int direction_ = -1;
  platform::TimerHandle end_ = 0;
};

}  // namespace kit::brisloTutorialModule
