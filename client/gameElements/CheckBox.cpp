/*
 * Keeps the selected state of check boxes and radio buttons and shows it by frames of their views.
 * Pointer listeners show a hover or pressed frame for a while, and `showState` goes back to the
 * frame of the stored state. A check box flips itself, while a radio button only reports its click
 * and leaves it to the group to move the selection.
 */
#include "client/gameElements/CheckBox.h"

#include "client/common/Names.h"

namespace der2::gameElements {

namespace {
void selectFrame(platform::DisplayObject* view, int frame) {
  // A view without frames keeps its look, but state and events work as usual.
  if (auto* frames = dynamic_cast<platform::FrameView*>(view)) frames->selectFrame(frame);
}
}  // namespace

CheckBox::CheckBox(const Ref<platform::DisplayObject>& view) : DisplayObjectWrapper(view) {
  view->addEventListener("pointerOver", callback(this, [this] { show(HOVER_FRAME); }));
  view->addEventListener("pointerOut", callback(this, [this] { showState(); }));
  view->addEventListener("mouseDown", callback(this, [this] { show(DOWN_FRAME); }));
  view->addEventListener("mouseUp", callback(this, &CheckBox::onRelease));
  view->setHandCursor(true);
  show(NOT_SELECTED_FRAME);
}

void CheckBox::show(int frame) { selectFrame(viewComponent(), frame); }

void CheckBox::setSelected(bool selected) {
  selected_ = selected;
  showState();
}

void CheckBox::addLabel(const Ref<platform::DisplayObject>& label) {
  label->addEventListener("click", callback(this, &CheckBox::onRelease));
  label->setTakesPointer(true);
  label->setHandCursor(true);
}

void CheckBox::onRelease() {
  // The state changes before the event, so listeners already read the new value.
  setSelected(!selected_);
  dispatchEvent("change");
}

// The first frame is left to `setUp`, because a virtual call in this constructor would not reach a
// subclass's frame numbers.
RadioButton::RadioButton(const Ref<platform::DisplayObject>& view) : DisplayObjectWrapper(view) {
  view->setHandCursor(true);
  if (auto* container = as<platform::Container>(view.get())) {
    container->setChildrenTakePointer(false);
  }
  view->addEventListener("pointerOver", callback(this, [this] { show(hoverFrame()); }));
  view->addEventListener("pointerOut", callback(this, [this] { showState(); }));
  view->addEventListener("mouseDown", callback(this, [this] { show(downFrame()); }));
  view->addEventListener("click", callback(this, [this] { dispatchEvent("select"); }));
}

void RadioButton::show(int frame) { selectFrame(viewComponent(), frame); }

void RadioButton::setSelected(bool selected) {
  selected_ = selected;
  showState();
}

void RadioButtonGroup::makeCurrent(const Ref<RadioButton>& button) {
  // Deselecting comes first, so that choosing the current button again leaves it selected.
  if (current_) current_->setSelected(false);
  current_ = button;
  button->setSelected(true);
}

void RadioButtonGroup::addButton(const Ref<RadioButton>& button) {
  // Taken before the button is appended, the size is its index: the first button gets 0.
  // `selectById` relies on this.
  button->id = static_cast<unsigned>(buttons_.size());
  button->addEventListener("select", callback(this, &RadioButtonGroup::onSelect));
  buttons_ += button;
  if (!current_) makeCurrent(button);
}

void RadioButtonGroup::onSelect(platform::Event& event) {
  makeCurrent(Ref<RadioButton>(event.targetAs<RadioButton>()));
  dispatchEvent("change");
}

void RadioButtonGroup::selectById(unsigned id) { makeCurrent(buttons_.at(id)); }

void RadioButtonGroup::destroy() {
  for (const auto& button : std::exchange(buttons_, {})) {
    button->removeEventListener("select", callback(this, &RadioButtonGroup::onSelect));
  }
}

}  // namespace der2::gameElements
