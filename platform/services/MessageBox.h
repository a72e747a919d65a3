#pragma once

#include <QStringList>

#include "platform/Container.h"
#include "platform/InputEvents.h"

namespace platform {

// A plain text with buttons over everything else, for devices whose system offers none. Calls back
// with the number of the button, on a later turn. The back key is its last button.
class MessageBox : public Container {
 public:
  MessageBox(const QString& text, const QStringList& buttons, const Callback& answered);
  // As by the last button.
  void dismiss() { answer(last_); }

 private:
  Ref<Container> button(const QString& label, int number);
  void stayOnTop(const Event& event);
  void onKey(KeyEvent& event);
  void answer(int number);

  Callback answered_;
  int last_;
};

}  // namespace platform
