#pragma once

#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"
#include "platform/Container.h"

namespace der2::gameTable {

// A speech bubble of up to three lines. Longer messages end in "..."; the log has the full text.
class ChatMessageAssets : public platform::Container {
 public:
  // Its tail is at the left or, mirrored, at the right.
  explicit ChatMessageAssets(bool mirrored);
  // Takes markup. An empty message hides the bubble.
  void setMessage(const QString& message);

 private:
  const Ref<gameElements::GuiTextField> text_;
  QString message_;
};

}  // namespace der2::gameTable
