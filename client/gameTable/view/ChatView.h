#pragma once

#include "client/common/Names.h"
#include "client/gameTable/view/ChatAssets.h"
#include "client/gameTable/view/MessageComposer.h"
#include "devlibs/devlib/controls/scrollbar/ScrollBar.h"
#include "devlibs/devlib/display/ViewController.h"
#include "platform/Clock.h"

namespace der2::gameTable {

class ChatEvent : public platform::Event {
 public:
  inline static const QString SEND = QStringLiteral("send");

  explicit ChatEvent(const QString& message) : Event(SEND), message(message) {}
  Ref<platform::Event> clone() const override { return make<ChatEvent>(message); }

  const QString message;
};

// The chat log of the table, opened by its button. Sends "send" for each line of the player.
class ChatView : public devlib::display::ViewController<ChatAssets> {
 public:
  explicit ChatView(const Ref<ChatAssets>& view);

  // One line of markup.
  void addMessage(const QString& line);
  void clear();
  // Closes the log; the button stays.
  void hide();
  // Puts the focus on the player's input, with the cursor at its end.
  void updateFocus();

 protected:
  void setUp() override;
  void tearDown() override;

 private:
  ChatInputAssets& panel() const { return *view().input; }
  void open();
  void onKey(const platform::KeyEvent& event);
  void recall(const QString& line);
  void submit();
  void blink();

  QStringList lines_;
  MessageComposer composer_;
  Ref<devlib::controls::scrollbar::ScrollBar> scrollBar_;
  platform::TimerHandle blinking_ = 0;
  int blinks_ = 0;
};

}  // namespace der2::gameTable
