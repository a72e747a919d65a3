/*
 * Builds the chat button and the panel it belongs to: the log with its two scroll arrows and,
 * below it, the send button and input field. The parts have no behaviour of their own here; they
 * are public so that a controller can attach it. Vertical positions below the log follow from the
 * height of its picture.
 */
#include "client/gameTable/view/ChatAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"

namespace der2::gameTable {

using assets::GlobalAssets;
using gameElements::TitledGuiButton;
using kit::guiModule::gui::GuiBitmap;

namespace {

constexpr int kFontSize = 19;

const QString& atlas() { return assets::EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS; }

Ref<GuiBitmap> button(const char* picture) {
  const auto result = make<GuiBitmap>(picture, atlas());
  result->setHandCursor(true);
  return result;
}

}  // namespace

ChatInputAssets::ChatInputAssets()
    : upArrow(button("chatlog/chatlogimage1")),
      downArrow(button("chatlog/chatlogimage2")),
      textF(GlobalAssets::getNewTextField(kFontSize, 255, 136)),
      send(make<TitledGuiButton>("chatbox/chatbox", atlas(), TitledGuiButton::Label::centred(20))),
      inputF(GlobalAssets::getNewTextField(kFontSize, 190, 40)) {
  const auto log = make<GuiBitmap>("chatlog/chatlogBG", atlas());
  // Centres the arrows, using the width of the upper one for both: a log 280 wide and an arrow 40
  // wide give 120.
  const double middle = (log->width() - upArrow->width()) / 2;
  upArrow->moveTo(middle, -s(10));
  downArrow->moveTo(middle, log->height() - downArrow->height() - s(2));
  textF->moveTo(s(10), s(7));
  textF->setMultiline(true);
  textF->setWordWrap(true);
  // Changes only the font; size, alignment and the rest of the field's format are carried over.
  platform::TextFormat format = textF->defaultFormat();
  format.font = assets::EmbeddedAssets::KOZGOPRO_REGULAR;
  textF->setDefaultFormat(format);
  textF->setEmbeddedFonts(true);
  send->moveTo(0, log->height() + s(50));
  // Reads the position of `send`, which must therefore be placed first.
  inputF->moveTo(s(7), send->y() + s(7));
  inputF->setInput(true);
  send->setVisible(false);
  inputF->setVisible(false);
  // Later children lie on top, so the log's background has to come first or it would cover the
  // text and the arrows.
  add(log, textF, upArrow, downArrow, send, inputF);
}

ChatAssets::ChatAssets() : toogle(button("chat/chatbtn1")), input(make<ChatInputAssets>()) {
  // The button does not close the log, so the log opens where it covers nothing.
  input->moveTo(s(-360), s(-295));
  add(toogle, input);
}

}  // namespace der2::gameTable
