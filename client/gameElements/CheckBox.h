#pragma once

#include "client/common/Names.h"
#include "devlibs/devlib/display/DisplayObjectWrapper.h"
#include "platform/FrameView.h"

namespace der2::gameElements {

// Toggles at each release over its view. Sends "change" only when the player toggles it.
class CheckBox : public devlib::display::DisplayObjectWrapper {
 public:
  explicit CheckBox(const Ref<platform::DisplayObject>& view);

  bool selected() const { return selected_; }
  void setSelected(bool selected);
  // Taps on the label toggle the box too.
  void addLabel(const Ref<platform::DisplayObject>& label);

  int HOVER_FRAME = 1;
  int DOWN_FRAME = 2;
  int SELECTED_FRAME = 3;
  int NOT_SELECTED_FRAME = 4;

 private:
  void show(int frame);
  void showState() { show(selected_ ? SELECTED_FRAME : NOT_SELECTED_FRAME); }
  void onRelease();

  bool selected_ = false;
};

// A button of a `RadioButtonGroup`. A click only sends "select"; the group then selects the button.
class RadioButton : public devlib::display::DisplayObjectWrapper {
 public:
  explicit RadioButton(const Ref<platform::DisplayObject>& view);

  void setSelected(bool selected);
  unsigned id = 0;

 protected:
  void setUp() override { showState(); }
  virtual int selectedFrame() const { return 1; }
  virtual int downFrame() const { return 2; }
  virtual int hoverFrame() const { return 3; }
  virtual int deselectedFrame() const { return 4; }

 private:
  void show(int frame);
  void showState() { show(selected_ ? selectedFrame() : deselectedFrame()); }

  bool selected_ = false;
};

// Keeps one of its buttons selected, initially the first. Sends "change" at each click.
class RadioButtonGroup : public platform::EventDispatcher {
 public:
  void addButton(const Ref<RadioButton>& button);
  const Ref<RadioButton>& currentButton() const { return current_; }
  void selectById(unsigned id);
  void destroy();

 private:
  void onSelect(platform::Event& event);
  void makeCurrent(const Ref<RadioButton>& button);

  QList<Ref<RadioButton>> buttons_;
  Ref<RadioButton> current_;
};

}  // namespace der2::gameElements
