/*
 * Shows a message in a speech bubble, shortened until it fits. The fit is found by trial: each
 * candidate is written to the text field and measured there. The text is then centred in the
 * height of the bubble.
 */
#include "client/gameTable/view/ChatMessageAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "client/gameElements/ShortText.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "platform/Text.h"

namespace der2::gameTable {

ChatMessageAssets::ChatMessageAssets(bool mirrored)
    : text_(assets::GlobalAssets::getNewTextField(19, 132, 72, "center", -6)) {
  const auto bubble = kit::guiModule::textures::AssetsManager::getImg(
      "chatbox 1s/chatbox-green-copy-2", assets::EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS);
  if (mirrored) {
    // A scale of -1 flips the picture about its left edge, so it would cover -150 to 0 if it were
    // 150 wide. The shift by its width brings it back to 0 to 150.
    bubble->setX(bubble->width());
    bubble->setScaleX(-1);
  }
  text_->setMultiline(true);
  text_->setWordWrap(true);
  text_->setX(s(mirrored ? 14 : 27));
  add(bubble, text_);
  setHandCursor(true);
  setVisible(false);
}

void ChatMessageAssets::setMessage(const QString& message) {
  setVisible(!message.isEmpty());
  // An empty message returns before `message_` changes. If the same message follows, the bubble
  // reappears with its old text and nothing is measured again.
  if (message.isEmpty() || std::exchange(message_, message) == message) return;
  gameElements::showShortened(platform::plainText(message), [this](const QString& markup) {
    core::Localization::setText(text_, markup);
    // In scripts with tall letters only two lines fit.
    return text_->lineCount() <= 3 && text_->textHeight() <= s(66);
  });
  // Child 0 is the bubble, which the constructor adds first.
  text_->setY((childAt(0)->height() - text_->textHeight()) / 2 - s(2));
}

}  // namespace der2::gameTable
