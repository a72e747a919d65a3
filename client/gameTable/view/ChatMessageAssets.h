#pragma once

#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"
#include "platform/Container.h"

namespace der2::gameTable {

// A speech bubble of three lines. What is longer ends in "..."; the log has the whole of it.
class ChatMessageAssets : public platform::Container {
 public:
  // Its tail is at the left or, mirrored, at the right.
  explicit ChatMessageAssets(bool mirrored);
  // Markup; hidden without any.
  void setMessage(const QString& message);

 private:
  const Ref<gameElements::GuiTextField> text_;
  QString message_;
};

}  // namespace der2::gameTable
