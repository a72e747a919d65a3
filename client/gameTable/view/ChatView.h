#pragma once

#include "devlibs/devlib/display/DisplayObjectWrapper.h"
#include "kit/guiModule/gui/GuiElement.h"

namespace der2::gameTable {

class ChatEvent : public platform::Event {
 public:
  inline static const QString SEND = QStringLiteral("send");

  explicit ChatEvent(const QString& message) : Event(SEND), message(message) {}
  platform::Ref<platform::Event> clone() const override {
    return platform::make<ChatEvent>(message);
  }

  const QString message;
};

class ChatAssets : public kit::guiModule::gui::GuiElement {};

// The log of what is said at the table, behind its button. Sends "send".
class ChatView : public devlib::display::DisplayObjectWrapper {
 public:
  explicit ChatView(const platform::Ref<ChatAssets>& view) : DisplayObjectWrapper(view) {}

  // One line of markup.
  void addMessage(const QString& line);
  void clear();
  // Closes the log; the button stays.
  void hide();
};

}  // namespace der2::gameTable
