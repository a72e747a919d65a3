#include "client/gameTable/view/ChatView.h"

namespace der2::gameTable {

void ChatView::addMessage(const QString&) {}
void ChatView::clear() {}
void ChatView::hide() {}

}  // namespace der2::gameTable
