#include "client/gameTable/view/HelpView.h"

namespace der2::gameTable {

void HelpView::open() {}
void HelpView::close() {}
void HelpView::onGameEnd() {}

}  // namespace der2::gameTable
