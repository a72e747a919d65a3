#pragma once

#include "client/ftue/Conditions.h"

namespace der2::ftue {

// How a balloon looks, where it stands, and what closes it.
struct BaloonDisplayProps {
  QString localisationId;
  // Design pixels on the table's screen.
  double x = 0;
  double y = 0;
  // The sides that have a pointer: any of "T", "B", "L" and "R".
  QString alignPointer;
  // Keeps the arrows that guide the player in his first game hidden after the balloon has closed.
  bool lockArrows = false;
  // The balloon closes when this event, such as "click", happens to this element.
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
  // A balloon of high priority waits while another one is shown. While `FtueProxy` is frozen, it
  // waits for `clearHighPriorityQueue`. Any other balloon is skipped in both cases, but a later
  // event may show it.
  const bool highPriority;
  const PreviousBaloonDisplayCondition prevBaloonsDisplays;
};

}  // namespace der2::ftue
