/*
 * Keeps a list of items and draws a panel of columns from it. The `add` methods only append to the
 * list; `redraw`, which `show`, `hide` and a pressed switch call, removes the children and builds
 * the panel anew, so an added item appears with the next `redraw`. The text areas are kept in
 * their items and used again, so what was typed in them survives.
 */
#include "platform/services/DebugPanel.h"

#include "platform/Stage.h"
#include "platform/TextField.h"

namespace platform {

namespace {

constexpr double kColumn = 220;
constexpr double kRow = 30;
constexpr std::uint32_t kPanel = 0x202830;
constexpr std::uint32_t kButton = 0x3a4a5a;
constexpr std::uint32_t kOn = 0x3f8f4f;

Ref<TextField> label(const QString& text, double width, bool title = false) {
  const Ref<TextField> field = make<TextField>();
  field->setDefaultFormat({{}, title ? 17 : 14, title ? 0xffd070 : 0xffffff, title, {}, {}});
  field->setText(text);
  field->setWidth(width);
  field->setHeight(kRow);
  field->setTakesPointer(false);
  return field;
}

}  // namespace

// One type for all kinds: `pressed` serves buttons and switches, `target` and `flag` only
// switches, `text` only text areas. The weak `target` does not keep the object alive.
struct DebugPanel::Item {
  enum class Kind { Column, Group, Button, Switch, Text } kind;
  QString label;
  Callback pressed = {};
  Weak<Object> target = {};
  Ref<TextField> text = {};
  QString flag = {};
};

DebugPanel::DebugPanel(const Ref<Container>& place, const QString& title, int hotKey)
    : title_(title), hotKey_(hotKey) {
  place->addChild(Ref<DebugPanel>(this));
  addEventListener("addedToStage", callback(this, &DebugPanel::listen));
  // If `place` is on the stage already, the panel joined it in `addChild`, before the listener
  // above was there.
  if (isOnStage()) listen();
  redraw();
}

void DebugPanel::listen() {
  stage()->addEventListener("keyDown", callback(this, &DebugPanel::key));
}

void DebugPanel::key(const KeyEvent& event) {
  // The listener stays with the stage when the panel leaves it, so the panel checks where it is.
  // While a text field has the focus, the key counts as typing.
  const bool types = isOnStage() && dynamic_cast<TextField*>(stage()->focus());
  if (event.keyCode() == hotKey_ && isOnStage() && !types) toggle();
}

void DebugPanel::toggle() { shown_ ? hide() : show(); }

void DebugPanel::addColumn(const QString& title) {
  items_ += std::make_shared<Item>(Item{Item::Kind::Column, title});
}
void DebugPanel::addGroup(const QString& title) {
  items_ += std::make_shared<Item>(Item{Item::Kind::Group, title});
}
void DebugPanel::addButton(const QString& name, const Callback& pressed) {
  items_ += std::make_shared<Item>(Item{Item::Kind::Button, name, pressed});
}

void DebugPanel::addSwitch(const Ref<Object>& target, const QString& flag, const QString& name,
                           const Callback& changed) {
  if (!target->hasNumber(flag)) return;
  const Callback toggle = callback(this, [this, object = Weak<Object>(target), flag, changed] {
    if (!object) return;
    // 0 becomes 1, and any other number, such as 5, becomes 0.
    object->setNumber(flag, object->number(flag) == 0);
    // Runs before `redraw`, so that the panel shows what it has changed.
    changed();
    redraw();
  });
  const auto item = std::make_shared<Item>(Item{Item::Kind::Switch, name, toggle, target});
  item->flag = flag;
  items_ += item;
}

void DebugPanel::addTextArea(const QString& name, const QString& text) {
  const Ref<TextField> field = make<TextField>();
  field->setDefaultFormat({{}, 14, 0, {}, {}, {}});
  field->setMultiline(true);
  field->setWordWrap(true);
  field->setInput(true);
  field->setBackground(true);
  field->setWidth(400);
  field->setHeight(300);
  field->setText(text);
  items_ += std::make_shared<Item>(Item{Item::Kind::Text, name, {}, {}, field});
}

// The first text area of that name counts; without one the result is a null string.
QString DebugPanel::textOf(const QString& name) const {
  for (const std::shared_ptr<Item>& item : items_) {
    if (item->text && item->label == name) return item->text->text();
  }
  return {};
}

void DebugPanel::show() {
  shown_ = true;
  redraw();
}

void DebugPanel::hide() {
  shown_ = false;
  redraw();
}

Ref<Container> DebugPanel::button(const QString& name, std::uint32_t colour, double width,
                                  const Callback& pressed) {
  const Ref<Container> body = make<Container>();
  body->graphics().fill(colour);
  body->graphics().roundRect(0, 0, width, kRow - 4, 8);
  const Ref<TextField> text = label(name, width - 10);
  text->setX(8);
  text->setY(3);
  body->addChild(text);
  body->addEventListener("click", pressed);
  return body;
}

void DebugPanel::redraw() {
  removeChildren();
  graphics().clear();
  addChild(button(title_, kButton, kColumn - 10, callback(this, &DebugPanel::toggle)));
  if (!shown_) return;
  double x = 8;
  double y = kRow;
  double bottom = y;
  double width = kColumn;
  const auto put = [&](const Ref<DisplayObject>& object, double height) {
    object->setX(x);
    object->setY(y);
    addChild(object);
    y += height;
    bottom = std::max(bottom, y);
  };
  bool first = true;
  for (const std::shared_ptr<Item>& item : items_) {
    switch (item->kind) {
      case Item::Kind::Column:
        // A later column moves right by the width of the one before: from 8 to 228, or to 428 if
        // that one held a text area.
        if (!std::exchange(first, false)) x += width;
        y = kRow;
        width = kColumn;
        [[fallthrough]];
      case Item::Kind::Group:
        first = false;
        put(label(item->label, kColumn - 20, true), kRow);
        break;
      case Item::Kind::Button:
        put(button(item->label, kButton, kColumn - 20, item->pressed), kRow);
        break;
      case Item::Kind::Switch: {
        // A switch whose target is gone shows as off.
        const bool on = item->target && item->target->number(item->flag) != 0;
        const Ref<Container> body =
            button(item->label, on ? kOn : kButton, kColumn - 20, item->pressed);
        body->graphics().fill(on ? 0xffffff : kPanel);
        // The mark is 14 wide in a button of 200 by 26, which leaves 8 to its right and 6 above
        // and below.
        body->graphics().roundRect(kColumn - 42, 6, 14, 14, 6);
        put(body, kRow);
        break;
      }
      case Item::Kind::Text:
        // A text area is 400 by 300, so this leaves 20 beside it and the 310 below leaves 10 under
        // it.
        width = 420;
        put(item->text, 310);
        break;
    }
  }
  // The size is known only now. One column with its title and two buttons ends at 120, which gives
  // a background of 228 by 128.
  graphics().fill(kPanel, 0.95);
  graphics().roundRect(0, 0, x + width, bottom + 8, 12);
}

}  // namespace platform
