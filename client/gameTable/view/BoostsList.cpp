#include "client/gameTable/view/BoostsList.h"

namespace der2::gameTable {

void BoostsList::setBoosts(const QList<Ref<Boost>>&) {}
bool BoostsList::showArrow(const QString&) { return false; }

void DoubleStakeButton::setEnabled(bool enabled) { viewComponent()->setTakesPointer(enabled); }

void DoubleStakeButton::setVisible(bool visible) {
  DisplayObjectWrapper::setVisible(visible);
  setEnabled(false);
}

}  // namespace der2::gameTable
