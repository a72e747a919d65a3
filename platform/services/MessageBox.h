#pragma once

#include <QStringList>

#include "platform/Container.h"
#include "platform/InputEvents.h"

namespace platform {

// A message with buttons on top of everything else, for systems without such dialogs. Calls back
// with the index of the button, on a later turn. The back key presses the last button.
class MessageBox : public Container {
 public:
  MessageBox(const QString& text, const QStringList& buttons, const Callback& answered);
  // Presses the last button.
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
