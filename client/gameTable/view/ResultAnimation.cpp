#include "client/gameTable/view/ResultAnimation.h"

namespace der2::gameTable {

ResultAnimation::ResultAnimation(const Ref<platform::Container>&, const QList<Seat>&) {}
void ResultAnimation::play() { dispatchEvent(COMPLETE); }
void ResultAnimation::dispose() {}

}  // namespace der2::gameTable
