/*
 * Keeps the hint as the field's real text: gaining focus clears it and losing focus puts it back
 * if nothing was typed. Enter is caught on the stage, but only while the field has the focus.
 */
#include "client/gameElements/SmartInput.h"

#include "client/common/Names.h"
#include "platform/Stage.h"

namespace der2::gameElements {

SmartInput::SmartInput(const Ref<platform::TextField>& textfield, const QString& defaultText)
    : ViewController(textfield), hint_(defaultText) {
  setDefault();
}

void SmartInput::setUp() {
  textfield()->addEventListener("focusIn", callback(this, &SmartInput::onFocusIn));
  textfield()->addEventListener("focusOut", callback(this, &SmartInput::onFocusOut));
  textfield()->addEventListener("change", callback(this, &SmartInput::passOn));
}

void SmartInput::tearDown() {
  textfield()->removeEventListener("focusIn", callback(this, &SmartInput::onFocusIn));
  textfield()->removeEventListener("focusOut", callback(this, &SmartInput::onFocusOut));
  textfield()->removeEventListener("change", callback(this, &SmartInput::passOn));
  // Ends a focus that is still held, since the listener for "focusOut" is already gone.
  onFocusOut();
}

void SmartInput::onFocusIn() {
  // Text is compared by content, so a typed text equal to the hint is cleared too.
  if (text() == hint_) setEmpty();
  typedOn_ = stage();
  typedOn_->addEventListener("keyDown", callback(this, &SmartInput::onKey));
}

void SmartInput::onFocusOut() {
  if (text().isEmpty()) setDefault();
  // Uses the remembered stage, and does nothing if the field had no focus.
  if (typedOn_) typedOn_->removeEventListener("keyDown", callback(this, &SmartInput::onKey));
  typedOn_ = nullptr;
}

void SmartInput::onKey(const platform::KeyEvent& event) {
  if (event.keyCode() == platform::keys::kEnter) dispatchEvent(SUBMIT);
}

}  // namespace der2::gameElements
