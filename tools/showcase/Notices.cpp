#include "Pages.h"

namespace showcase {

namespace {

// A screen with nothing but a panel.
Ref<GuiBasicScreen> notice(const QString& id, const QString& type, const QString& transition,
                           const QString& place, const QString& text,
                           const QList<Panel::Button>& buttons) {
  const auto screen = make<GuiBasicScreen>(id, type, transition);
  const auto panel = make<Panel>(text, buttons);
  screen->addChild(panel);
  panel->setAlign(place);
  return screen;
}

// The screen manager closes a message only when the next one comes.
void closeMessage() {
  const auto message = ScreenManager::Instance().getScreenByID("message");
  if (message->parent()) message->parent()->removeChild(message);
}

}  // namespace

bool closeNotices() {
  ScreenManager& manager = ScreenManager::Instance();
  const QString current = manager.currentScreenID();
  if (current != "popup" && current != "message") return false;
  closeMessage();
  manager.clearPopup();
  // Otherwise going back would lead to the notices.
  manager.clearHistory();
  return true;
}

Ref<GuiBasicScreen> popup() {
  return notice(
      "popup", ScreenType::POPUP, "BOUNCE_DOWN", GuiElementAlignmentMethods::STAGE_MIDDLE_CENTER,
      "A popup stands over its page",
      {{"more", "More", callback([] { ScreenManager::Instance().gotoScreen("message"); })},
       {"close", "Close", callback(&closeNotices)}});
}

Ref<GuiBasicScreen> message() {
  return notice("message", ScreenType::MESSAGE, "FADE",
                GuiElementAlignmentMethods::STAGE_TOP_CENTER, "A message stands above popups",
                {{"understood", "OK", callback(&closeMessage)}});
}

}  // namespace showcase
