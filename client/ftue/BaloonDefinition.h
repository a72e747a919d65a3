#pragma once

#include "client/ftue/Conditions.h"

namespace der2::ftue {

// How a balloon looks, where it stands, and what closes it.
struct BaloonDisplayProps {
  QString localisationId;
  // Design pixels on the table's screen.
  double x = 0;
  double y = 0;
  // The sides that point: any of "T", "B", "L" and "R".
  QString alignPointer;
  // The arrows of the first game stay hidden after it.
  bool lockArrows = false;
  // The element that the balloon explains, and what the player does with it, such as "click".
  QString guiElementId;
  QString guiElementEventType;
};

// A hint that the player sees once.
struct BaloonDefinition : platform::Object {
  BaloonDefinition(const QString& id, const Ref<BaloonDisplayCondition>& condition,
                   const BaloonDisplayProps& displayProps, bool highPriority = false,
                   const PreviousBaloonDisplayCondition& prevBaloonsDisplays = {})
      : id(id),
        condition(condition),
        displayProps(displayProps),
        highPriority(highPriority),
        prevBaloonsDisplays(prevBaloonsDisplays) {}

  const QString id;
  const Ref<BaloonDisplayCondition> condition;
  const BaloonDisplayProps displayProps;
  // Comes behind one that is on the screen, and waits for a game instead of being dropped.
  const bool highPriority;
  const PreviousBaloonDisplayCondition prevBaloonsDisplays;
};

}  // namespace der2::ftue
