#pragma once

#include "client/common/Names.h"
#include "devlibs/devlib/display/ViewController.h"
#include "kit/guiModule/gui/GuiElement.h"

namespace der2::gameTable {

class ChatEvent : public platform::Event {
 public:
  inline static const QString SEND = QStringLiteral("send");

  explicit ChatEvent(const QString& message) : Event(SEND), message(message) {}
  Ref<platform::Event> clone() const override { return make<ChatEvent>(message); }

  const QString message;
};

class ChatAssets : public kit::guiModule::gui::GuiElement {};

// The log of what is said at the table, behind its button. Sends "send".
class ChatView : public devlib::display::ViewController<ChatAssets> {
 public:
  explicit ChatView(const Ref<ChatAssets>& view) : ViewController(view) {}

  // One line of markup.
  void addMessage(const QString& line);
  void clear();
  // Closes the log; the button stays.
  void hide();
};

}  // namespace der2::gameTable
